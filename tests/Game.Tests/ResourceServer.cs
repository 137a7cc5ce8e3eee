/*
 * Answers HTTP requests on the loopback address from a dictionary of paths and bytes, so that the
 * resource download can be tried against good and bad servers. Publish fills the dictionary with a
 * version, its files and a signed list, and Config tells the client the address and the public key
 * that fits the signatures. Serve runs in the background from the constructor on, notes each path
 * in Asked, and consults Moved and CutOff at each request, so a test can change them at any time.
 */
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Hands out one version of the resource files, and can do it badly.</summary>
internal sealed class ResourceServer : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free one, which is known only after Start; the address for
    /// Config is therefore built after it.
    /// </summary>
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly ECDsa key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
    private readonly Dictionary<string, byte[]> answers = [];

    public ResourceServer()
    {
        listener.Start();
        // Not awaited: the loop has no end of its own and stops when Dispose closes the listener
        // and the pending accept throws.
        _ = Serve();
        string url = $"http://{listener.LocalEndpoint}/";
        Config = new() { sourceUrl = url, cdnUrl = url, public_key = Convert.ToBase64String(key.ExportSubjectPublicKeyInfo()) };
    }

    public SourceServerUrlConfig Config { get; }

    public List<string> Asked { get; } = [];

    /// <summary>Paths that lie somewhere else now.</summary>
    public Dictionary<string, string> Moved { get; } = [];

    /// <summary>The answer that is cut off in its middle.</summary>
    public string? CutOff { get; set; }

    /// <param name="version">becomes the newest</param>
    /// <param name="files">path and text</param>
    public void Publish(string version, params (string Path, string Text)[] files)
    {
        Answer("version_config", $$"""{"version":"{{version}}"}""");
        foreach (var (path, text) in files) Answer($"{version}/{path}", text);
        // One line for each file: name, path, MD5 and length. A file "ui/a.txt" with the text
        // "abc" gives "a.txt ui/a.txt", its hash and 3.
        List($"{version}/{FileList.Name}", string.Concat(files.Select(it =>
            $"{Path.GetFileName(it.Path)} {it.Path} {FileManager.GetBytesMD5(Encoding.UTF8.GetBytes(it.Text))} {it.Text.Length}\n")));
    }

    public void List(string path, string text)
    {
        Answer(path, text);
        // The path goes into the signature along with the text, so a list is signed for one place.
        Answer(path + FileListSignature.Extension, FileListSignature.Sign(key, path, text));
    }

    /// <summary>Puts a list and its signature in another place too.</summary>
    public void Copy(string from, string to)
    {
        // Nothing is signed anew: the signature under the new path is still the one made with the
        // old path.
        answers[to] = answers[from];
        answers[to + FileListSignature.Extension] = answers[from + FileListSignature.Extension];
    }

    public void Answer(string path, string text) => answers[path] = Encoding.UTF8.GetBytes(text);

    public void Dispose()
    {
        listener.Dispose();
        key.Dispose();
    }

    private async Task Serve()
    {
        while (true)
        {
            using var client = await listener.AcceptTcpClientAsync();
            using var stream = client.GetStream();
            using var reader = new StreamReader(stream);
            // From "GET /1.0/a.txt HTTP/1.1" the second word without its slash is taken,
            // "1.0/a.txt", which is the form of the dictionary's keys.
            string path = (await reader.ReadLineAsync())!.Split(' ')[1][1..];
            while (await reader.ReadLineAsync() != "") { }
            Asked.Add(path);
            string head = answers.TryGetValue(path, out var body) ? "200 OK" : "404 Not Found";
            // A moved path is redirected even if it has an answer of its own.
            if (Moved.TryGetValue(path, out string? place)) head = $"302 Found\r\nLocation: {place}";
            body ??= [];
            await stream.WriteAsync(Encoding.UTF8.GetBytes($"HTTP/1.1 {head}\r\nContent-Length: {body.Length}\r\nConnection: close\r\n\r\n"));
            // The header has promised the full length, so a cut-off body of 10 bytes ends after 5
            // and the client sees the connection close too early.
            await stream.WriteAsync(path == CutOff ? body.AsMemory(0, body.Length / 2) : body);
        }
    }
}
