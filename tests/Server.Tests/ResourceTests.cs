/*
 * Checks what the server hands out for download: the newest version, the files of a version, and
 * the signed lists of those files. Versions come from the content folder, whose number stands in
 * version_config, and from folders under res in the data folder. The tests put files there with
 * Write and fetch them with Get, or open ResourceFiles directly where an HTTP client would get in
 * the way.
 */
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

public class ResourceTests : ServerTest
{
    private readonly HttpClient http = new();

    [Fact]
    public async Task A_folder_with_a_higher_version_is_the_newest()
    {
        Write(ContentFolder, "version_config", """{"version":"1.0.9"}""");
        Assert.Equal("""{"version":"1.0.9"}""", await Get("version_config"));

        Write(DataFolder, "res/1.0.10/Lua/main.lua", "return 1");
        // The numbers are compared as numbers: as text, 1.0.10 would sort before 1.0.9. The folder
        // ending in .new has a higher number still but is passed over, so a half-copied version
        // can lie there under such a name.
        Write(DataFolder, "res/1.0.11.new/Lua/main.lua", "half cop");
        Assert.Equal("""{"version":"1.0.10"}""", await Get("version_config"));
        Assert.Equal("return 1", await Get("1.0.10/Lua/main.lua"));
    }

    [Fact]
    public async Task The_lists_name_all_files_and_are_signed()
    {
        Write(DataFolder, "res/1.0.1/Lua/main.lua", "return 1");
        Write(DataFolder, "res/1.0.1/map/SavedMap/scene_map_5", "{}");

        const string path = "1.0.1/update_file_list", mapPath = "1.0.1/map/map_file_list";
        var (list, signature) = (await Get(path), await Get(path + ".sig"));

        Assert.Equal("main.lua Lua/main.lua 3bc8e173a68e60bfbbf5c803364978c9 8\n", list);
        // Paths in the map list are relative to the map folder, and the map file is absent from
        // the main list above. The last field is the size in bytes: 2 for "{}", 8 for "return 1".
        Assert.Equal("scene_map_5 SavedMap/scene_map_5 99914b932bd37a50b983c5e7c90ae93b 2\n", await Get(mapPath));
        Assert.True(FileListSignature.IsValid(Server.ResourceKey, path, list, signature));
        Assert.False(FileListSignature.IsValid(Server.ResourceKey, path, list.Replace(" 8", " 9"), signature));
        // The signature covers the path as well as the text, so a list cannot be passed off as
        // that of another version.
        Assert.False(FileListSignature.IsValid(Server.ResourceKey, "1.0.2/update_file_list", list, signature));
        Assert.False(FileListSignature.IsValid(Server.ResourceKey, path, list, "not base64"));
    }

    [Theory]
    [InlineData("1.0.1/../../server.db")]
    [InlineData("1.0.1//etc/passwd")]
    [InlineData("../server.db")]
    [InlineData("1.0.1/nothing")]
    [InlineData("9.9.9/update_file_list")]
    [InlineData("01.0.1/update_file_list")]    // one address for each list, which is kept
    public void Nothing_else_is_handed_out(string path)
    {
        // Version 1.0.1 exists, so its paths are not refused merely for want of the version.
        Write(DataFolder, "res/1.0.1/Lua/main.lua", "return 1");
        using var key = ECDsa.Create();
        // Open is called directly because Uri resolves ".." before a request is sent. From
        // res/1.0.1, two steps up lead to the server's own database.
        Assert.Null(new ResourceFiles(ContentFolder, Path.Combine(DataFolder, "res"), key).Open(path));
    }

    [Fact]
    public async Task Those_who_ask_for_a_large_file_and_do_not_read_it_cost_no_memory()
    {
        const int Size = 8_000_000, Askers = 30;
        string file = Path.Combine(DataFolder, "res/1.0.1/large");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, new byte[Size]);
        var url = new Uri(Server.ResourceUrl + "1.0.1/large");
        long before = GC.GetTotalMemory(forceFullCollection: true);
        List<TcpClient> askers = [];
        for (int i = 0; i < Askers; i++)
        {
            askers.Add(new TcpClient(url.Host, url.Port));
            await askers[i].GetStream().WriteAsync(Encoding.ASCII.GetBytes($"GET {url.AbsolutePath} HTTP/1.1\r\nHost: {url.Authority}\r\n\r\n"));
            // Reading the first 1000 bytes proves that the answer is under way before memory is
            // measured. The rest stays unread, and the sockets stay open until after the
            // measurement.
            await askers[i].GetStream().ReadExactlyAsync(new byte[1000]);
        }
        // Server and test share one process, so this counts the server's memory too. A copy for
        // each asker would take 240 MB, against the 24 MB allowed. Memory may also have shrunk,
        // hence the open lower end.
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - before, long.MinValue, Size * 3);
        askers.ForEach(static it => it.Dispose());
    }

    [Fact]
    public async Task The_content_may_lie_where_the_server_was_started()
    {
        Write(ContentFolder, "version_config", """{"version":"1.0.9"}""");
        Write(ContentFolder, "Lua/main.lua", "return 1");
        await Server.DisposeAsync();
        // The same content folder is given again, this time relative to the current directory.
        Server = await GameServer.Start(Options with { Content = Path.GetRelativePath(Directory.GetCurrentDirectory(), ContentFolder) });
        Assert.Equal("return 1", await Get("1.0.9/Lua/main.lua"));
    }

    private static void Write(string folder, string path, string text)
    {
        var file = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    /// <summary>
    /// The address is read at each call, so it stays right after a test has replaced Server.
    /// </summary>
    private Task<string> Get(string path) => http.GetStringAsync(Server.ResourceUrl + path);
}
