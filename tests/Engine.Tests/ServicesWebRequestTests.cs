/*
 * Sends WebRequest to a small TCP server inside the test and checks what arrives there and what
 * comes back. A test starts Answer, which accepts one connection and replies with raw text, then
 * sends the request and awaits Finish. Finish waits for the background work and lets Time.Advance
 * deliver the result, so Status, Error and Text are read only after it.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace QuayMeadow.Engine.Tests;

public sealed class ServicesWebRequestTests : IDisposable
{
    /// <summary>
    /// Port 0 lets the system choose a free one. The real number is known only after Start, which
    /// is why the constructor builds the address afterwards.
    /// </summary>
    private readonly TcpListener listener = new(IPAddress.Loopback, 0);
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly string url;

    public ServicesWebRequestTests()
    {
        listener.Start();
        url = $"http://{listener.LocalEndpoint}/";
    }

    public void Dispose()
    {
        listener.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task A_form_arrives_in_its_order_and_the_answer_comes_back()
    {
        var server = Answer("HTTP/1.1 200 OK\r\nClient-Ip: 10.0.0.7\r\nContent-Length: 6\r\n\r\nschön");
        var request = new WebRequest(url)
        {
            Form = new() { { "ids", 3 }, { "name", "Käse & Brot=1" }, { "ids", -8 }, { "note", null } },
            Headers = { ["Client-Ip"] = "10.0.0.9" },
        }.Send();
        Assert.True(Background.InFlight > 0);
        await Finish(request);

        var asked = await server;
        Assert.StartsWith("POST / ", asked);
        Assert.Contains("Client-Ip: 10.0.0.9\r\n", asked);
        // A repeated key stays twice and in its place, a null value is sent as an empty one, and
        // the values are form-encoded.
        Assert.EndsWith("\r\n\r\nids=3&name=K%C3%A4se+%26+Brot%3D1&ids=-8&note=", asked);
        // "schön" has five letters but 6 bytes in UTF-8, and Received counts bytes. The header is
        // found whatever its case.
        Assert.Equal((200, null, "schön", 6, "10.0.0.7"),
            (request.Status, request.Error, request.Text, request.Received, request.ResponseHeader("client-ip")));
    }

    [Theory]
    [InlineData("HTTP/1.1 403 Closed\r\nContent-Length: 4\r\n\r\nlate", 403, "403 Closed", "late")]
    [InlineData("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf", 200, "", "")]
    [InlineData("no web server", 0, "", "")]
    [InlineData(null, 0, "no answer for 0.2 s", "")]
    public async Task A_failure_is_told_and_leaves_the_old_file(string? answer, int status, string error, string text)
    {
        var file = Path.Combine(folder, "map");
        File.WriteAllText(file, "old");
        _ = Answer(answer);
        var request = new WebRequest(url) { SaveTo = file, TimeLimit = answer == null ? 0.2f : 15 }.Send();
        await Finish(request);

        Assert.Equal((status, text), (request.Status, request.Text));
        // Contains also fails on a null Error, so each case has to report one.
        Assert.Contains(error, request.Error);
        Assert.Equal("old", File.ReadAllText(file));
        // No half-written download is left beside the old file.
        Assert.Single(Directory.GetFiles(folder));
    }

    [Theory]
    [InlineData("http://127.0.0.1:1/")]
    [InlineData("not an address")]
    [InlineData("file:///etc/hostname")]
    [InlineData("")]
    public async Task An_address_that_nobody_answers_is_an_error_and_no_exception(string address)
    {
        // Send must not throw even for an address it cannot use. Such an error arrives through
        // Finish like any other result.
        var request = new WebRequest(address).Send();
        await Finish(request);
        Assert.Equal(0, request.Status);
        Assert.NotEmpty(request.Error!);
    }

    [Fact]
    public async Task A_download_goes_to_its_file()
    {
        var body = new string('x', 300_000);
        _ = Answer($"HTTP/1.1 200 OK\r\nContent-Length: {body.Length}\r\n\r\n{body}");
        var file = Path.Combine(folder, "bundle");
        var request = new WebRequest(url) { SaveTo = file }.Send();
        await Finish(request);

        Assert.Null(request.Error);
        Assert.Equal(body.Length, request.Received);
        // With SaveTo the body goes to the file and is not kept in memory as well.
        Assert.Empty(request.Bytes);
        Assert.Equal(body, File.ReadAllText(file));
        Assert.Single(Directory.GetFiles(folder));
    }

    private static async Task Finish(WebRequest request)
    {
        // however quick the server is, who asks is never answered before it has finished asking
        await Task.Run(static () => SpinWait.SpinUntil(static () => Background.InFlight == 0, 20_000));
        Assert.False(request.Done);
        // The result is handed over here and not on the background thread. Advancing by 0 is
        // enough, as no time has to pass.
        Time.Advance(0);
        Assert.True(request.Done);
    }

    /// <summary>Takes one request and answers it word by word, or never. Gives the request's text.</summary>
    private async Task<string> Answer(string? answer)
    {
        // Closed when the method returns. That is what cuts off the answer that promises 100 bytes
        // and sends "half".
        using var connection = await listener.AcceptTcpClientAsync();
        var stream = connection.GetStream();
        var asked = "";
        var buffer = new byte[4096];
        // A request may arrive in several reads, so they are joined until head and body are
        // complete.
        while (!IsWhole(asked))
            asked += Encoding.UTF8.GetString(buffer, 0, await stream.ReadAsync(buffer));
        if (answer != null)
            await stream.WriteAsync(Encoding.UTF8.GetBytes(answer));
        else
            await stream.CopyToAsync(Stream.Null);    // ends when the caller has lost its patience
        return asked;
    }

    /// <summary>
    /// Complete at the blank line if no length is given, otherwise when as many characters follow
    /// it as Content-Length says. Characters equal bytes here because the form is sent
    /// percent-encoded. The number is parsed only once the blank line is there, so never from half
    /// a header.
    /// </summary>
    private static bool IsWhole(string request)
    {
        var head = request.IndexOf("\r\n\r\n");
        var length = request.IndexOf("Content-Length: ");
        return head >= 0 && (length < 0 || request.Length - head - 4 == int.Parse(request[(length + 16)..request.IndexOf('\r', length)]));
    }
}
