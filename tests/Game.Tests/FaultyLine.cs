using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Web;

namespace QuayMeadow.Game.Tests;

/// <summary>What happens to a request on its way.</summary>
public enum Fault { Lost, AnswerLost, Rubbish, Empty, Busy, Refused }

/// <summary>A way to the server on which the next actions go wrong, or on which somebody else answers.</summary>
internal sealed class FaultyLine : IDisposable
{
    private static readonly HttpClient http = new();
    private readonly HttpListener listener = new();
    private readonly string server;

    public FaultyLine(string server)
    {
        this.server = server;
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            Url = $"http://{free.LocalEndpoint}/";
        }
        listener.Prefixes.Add(Url);
        Open();
    }

    public string Url { get; }

    /// <summary>One for each action; after them all goes well.</summary>
    public Queue<Fault> Faults { get; } = [];

    /// <summary>What an action is answered with by a server that is not ours; null for what ours answers.</summary>
    public Func<string, string?> Others { get; set; } = static _ => null;

    /// <summary>Actions that have come here, each as often as it was posted.</summary>
    public ConcurrentQueue<string> Posted { get; } = [];

    /// <summary>The form of the last login.</summary>
    public string Login { get; private set; } = "";

    public void Dispose() => listener.Close();

    /// <summary>Nobody gets through until it is open again.</summary>
    public void Cut() => listener.Stop();

    public void Open()
    {
        listener.Start();
        _ = Serve();
    }

    private async Task Serve()
    {
        while (listener.IsListening)
        {
            var call = await listener.GetContextAsync();
            string form = await new StreamReader(call.Request.InputStream).ReadToEndAsync();
            string action = HttpUtility.ParseQueryString(form)["action"]!;
            // nobody waits for the answer to these
            Fault? fault = action != "login_step" && Faults.TryDequeue(out var next) ? next : null;
            // when a socket is silent, as on a busy machine, the client looks whether anybody is there
            if (call.Request.HttpMethod == "POST") Posted.Enqueue(action);
            if (action == "login") Login = form;
            byte[] answer = Others(action) is { } other ? Encoding.UTF8.GetBytes(other) : fault is null or Fault.AnswerLost ? await Pass(form) : fault switch
            {
                Fault.Rubbish => "<html>"u8.ToArray(),
                Fault.Refused => """{ "code": 400 }"""u8.ToArray(),
                _ => [],
            };
            if (fault is Fault.Lost or Fault.AnswerLost)
            {
                call.Response.ContentLength64 = 1;    // which never comes
                call.Response.Abort();
                continue;
            }
            if (fault == Fault.Busy) call.Response.StatusCode = 403;
            call.Response.Close(answer, false);
        }
    }

    private async Task<byte[]> Pass(string form)
    {
        using var body = new StringContent(form, null, "application/x-www-form-urlencoded");
        using var answer = await http.PostAsync(server, body);
        return await answer.Content.ReadAsByteArrayAsync();
    }
}
