using System.Net.Http.Headers;
using System.Net.Sockets;
using System.Text;

namespace QuayMeadow.Engine;

/// <summary>
/// One HTTP request: a POST if it has a <see cref="Form"/>, else a GET. <c>new WebRequest(url).Send()</c> returns at once;
/// the owner looks at <see cref="Done"/> once a frame, or lets a routine wait for it. Failures are told by
/// <see cref="Error"/>, never thrown.
/// </summary>
public sealed class WebRequest(string url) : IWaitable
{
    // a proxy set for this machine cannot reach a server that runs on it
    private static readonly Lazy<HttpClient> client = new(() => Client(useProxy: true));
    private static readonly Lazy<HttpClient> localClient = new(() => Client(useProxy: false));
    private static readonly TimeSpan connectLimit = TimeSpan.FromSeconds(15);
    private static int partFiles;

    private HttpResponseHeaders? responseHeaders;
    private long received;
    private Background? exchange;
    private long sentIn;

    public string Url => url;
    public Form? Form { get; init; }
    public Dictionary<string, string> Headers { get; init; } = [];

    /// <summary>A file that takes the body, for what should not sit in memory. It appears, or is replaced, only once it is complete.</summary>
    public string? SaveTo { get; init; }

    /// <summary>
    /// Seconds without a sign from the server after which the request is given up. A slow download that moves goes on.
    /// Infinity waits for as long as the line holds.
    /// </summary>
    public float TimeLimit { get; init; } = 15;

    /// <summary>From the next frame on at the earliest: who asks can always finish what it does before the answer comes.</summary>
    public bool Done => exchange is { Done: true } && Time.Frame != sentIn;

    /// <summary>Bytes of the body that have arrived so far.</summary>
    public long Received => Interlocked.Read(ref received);

    /// <summary>The HTTP status, 0 when no answer came.</summary>
    public int Status { get; private set; }

    /// <summary>Nobody on the way can have changed the answer.</summary>
    public bool CameSafely { get; private set; }

    /// <summary>What went wrong, an HTTP status from 400 on included; null after success.</summary>
    public string? Error { get; private set; }

    public byte[] Bytes { get; private set; } = [];
    public string Text => Encoding.UTF8.GetString(Bytes);

    /// <summary>Makes the <see cref="Result"/> of a good answer's body, on another thread: what takes long to read delays no frame.</summary>
    public Func<byte[], object?>? Read { get; init; }
    public object? Result { get; private set; }

    public string? ResponseHeader(string name) =>
        responseHeaders != null && responseHeaders.TryGetValues(name, out var values) ? values.First() : null;

    /// <summary>Whether what lies there comes as it is: encrypted, or from this machine.</summary>
    public static bool IsSafe(string url) => Uri.TryCreate(url, UriKind.Absolute, out var address) && IsSafe(address);

    public WebRequest Send()
    {
        sentIn = Time.Frame;
        exchange = Background.Run(Run);    // the first request of a process costs some 50 ms before its first wait
        return this;
    }

    private async Task Run()
    {
        using var patience = new CancellationTokenSource();
        try
        {
            await Exchange(patience);
        }
        catch (OperationCanceledException)
        {
            Error = $"no answer for {TimeLimit} s";
        }
        catch (Exception e)
        {
            Error = e.Message;
        }
    }

    private async Task Exchange(CancellationTokenSource patience)
    {
        var address = new Uri(url);
        using var message = new HttpRequestMessage(Form == null ? HttpMethod.Get : HttpMethod.Post, address);
        if (Form != null)
            message.Content = new FormUrlEncodedContent(Form);
        foreach (var (name, value) in Headers)
            message.Headers.Add(name, value);

        Hope(patience);
        var sender = address.IsLoopback ? localClient : client;
        using var response = await sender.Value.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, patience.Token);
        Status = (int)response.StatusCode;
        responseHeaders = response.Headers;
        // whoever can change the first answer can lead anywhere from there
        CameSafely = IsSafe(address) && IsSafe(response.RequestMessage!.RequestUri!);

        using var body = await response.Content.ReadAsStreamAsync(patience.Token);
        if (SaveTo != null && response.IsSuccessStatusCode)
        {
            await Save(body, SaveTo, patience);
        }
        else
        {
            using var memory = new MemoryStream();
            await Receive(body, memory, patience);
            Bytes = memory.ToArray();
        }
        if (response.IsSuccessStatusCode)
            Result = Read?.Invoke(Bytes);
        else
            Error = $"{Status} {response.ReasonPhrase}";
    }

    private async Task Save(Stream body, string path, CancellationTokenSource patience)
    {
        // numbered, because a restarted client may fetch the same file while its old request still runs
        var part = $"{path}.{Interlocked.Increment(ref partFiles)}.part";
        try
        {
            using (var file = File.Create(part))
                await Receive(body, file, patience);
            FileSwap.Move(part, path);
        }
        finally
        {
            File.Delete(part);
        }
    }

    private async Task Receive(Stream body, Stream target, CancellationTokenSource patience)
    {
        var buffer = new byte[32 * 1024];
        int count;
        while ((count = await body.ReadAsync(buffer, patience.Token)) > 0)
        {
            await target.WriteAsync(buffer.AsMemory(0, count), patience.Token);
            Interlocked.Add(ref received, count);
            Hope(patience);
        }
    }

    private static bool IsSafe(Uri address) => address.Scheme == Uri.UriSchemeHttps || address.IsLoopback;

    private void Hope(CancellationTokenSource patience)
    {
        if (float.IsFinite(TimeLimit))
            patience.CancelAfter(TimeSpan.FromSeconds(TimeLimit));
    }

    private static HttpClient Client(bool useProxy) =>
        new(new SocketsHttpHandler { UseCookies = false, UseProxy = useProxy, ConnectTimeout = connectLimit, ConnectCallback = Connect })
        {
            Timeout = Timeout.InfiniteTimeSpan,
        };

    /// <summary>Who waits without a limit hears when the line is dead.</summary>
    private static async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken patience)
    {
        var socket = TcpLine.Create(quiet: 15, pause: 5);
        try
        {
            await socket.ConnectAsync(context.DnsEndPoint, patience);
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
