/*
 * Runs the client's update check against local servers and looks at which version and files are in
 * use afterwards. The constructor lays out an installed game of version 1.0.3 and publishes
 * 1.0.10. A test then changes what the servers give or what lies on disk, and calls Check, which
 * does a whole start and returns the version with the items text. Failed updates have to end with
 * the old version and a text key in Trouble.
 */
using System.Collections;
using QuayMeadow.Engine;
using QuayMeadow.Game.AssetBundles;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>A game that came with version 1.0.3 asks a server for something newer.</summary>
public sealed class UpdateTests : IDisposable
{
    /// <summary>
    /// Holds "game", the files that came with the installation, and "own", the files that were
    /// downloaded later.
    /// </summary>
    private readonly string folder = Directory.CreateTempSubdirectory("update").FullName;
    private readonly ResourceServer server = new(), testServer = new();
    /// <summary>
    /// Stays null unless a test needs other addresses; Check then uses the server's own config.
    /// </summary>
    private SourceServerUrlConfig? config;

    public UpdateTests()
    {
        Write("game/version_config", """{"version":"1.0.3"}""");
        Write("game/GDS/Item.dat", "old items");
        Write("game/GDS/Map.dat", "old maps");
        // Computed from the files in the folder, so the items and maps must be written before it.
        Write("game/update_file_list", FileList.OfUpdate(Path.Combine(folder, "game")));
        FileManager.Use(Path.Combine(folder, "game"), Path.Combine(folder, "own"));
        TableHost.ReadFile = static _ => [];    // every text shows its key
        Headless.Start(static () => new Node("start", Node.Root).Add(new Runner()));
        // 1.0.10 is newer than 1.0.3 only if the parts are compared as numbers. The maps have the
        // same contents as the installed ones, so they must not be fetched.
        server.Publish("1.0.10", ("GDS/Item.dat", "new items"), ("GDS/Map.dat", "old maps"), ("Lua/shop/main.lua", "return 1"));
    }

    public void Dispose()
    {
        server.Dispose();
        testServer.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void A_newer_patch_fetches_what_differs_and_is_used_at_once()
    {
        Assert.Equal("1.0.10 new items", Check());
        Assert.Equal(["1.0.10/GDS/Item.dat", "1.0.10/Lua/shop/main.lua"], Fetched);
        Assert.False(Directory.Exists(Path.Combine(folder, "own/Tmp")));
        // The second start finds the version it already has and fetches no further files.
        Assert.Equal("1.0.10 new items", Check());
        Assert.Equal(2, Fetched.Count());
        // The cache is keyed by the bare file name, without its folder.
        Assert.Contains("main.lua", FileUpdateManager.file_list_info_cache);
    }

    [Theory]
    [InlineData("1.0.3", "1.0.3 old items")]
    [InlineData("1.0.9", "1.0.9 other items")]
    public void An_update_that_the_server_has_withdrawn_goes_here_too(string version, string expected)
    {
        // Installs 1.0.10 first, so that the version published next is a step back. 1.0.3 returns
        // to the installed files, while 1.0.9 brings files of its own.
        Check();
        server.Publish(version, ("GDS/Item.dat", version == "1.0.3" ? "old items" : "other items"));
        Assert.Equal(expected, Check());
        Assert.Equal((FileUpdateState.AlreadyUpdated, false), (FileUpdateManager.file_update_state, FileUpdateManager.is_test_server));
    }

    [Theory]
    [InlineData("1.0.3", FileUpdateState.AlreadyUpdated)]
    [InlineData("1.1.0", FileUpdateState.NeedUpdatePackage)]
    [InlineData("2.0.0", FileUpdateState.NeedUpdatePackage)]
    [InlineData("1.0.2", FileUpdateState.WaitForServerReady)]    // the test server has the same
    [InlineData("rubbish", FileUpdateState.AlreadyUpdated)]
    public void Other_versions_change_nothing(string version, FileUpdateState state)
    {
        server.Publish(version, ("GDS/Item.dat", "new items"));
        // Matters only for the 1.0.2 row: the server is behind the build, so the client turns to
        // the test server, finds it no further on, and has to wait.
        testServer.Publish("1.0.2");
        Assert.Equal("1.0.3 old items", Check());
        Assert.Equal((state, null), (FileUpdateManager.file_update_state, FileUpdateManager.Trouble));
        Assert.Empty(Fetched);
    }

    [Theory]
    [InlineData("1.0.3", "1.0.3 test items", FileUpdateState.AlreadyUpdated)]
    [InlineData("", "1.0.3 old items", FileUpdateState.GotoTestServer)]    // it does not answer
    public void A_build_ahead_of_the_server_takes_the_test_servers_files(string version, string expected, FileUpdateState state)
    {
        server.Publish("1.0.2");
        // The test server has the build's own version, yet its items differ and are taken. With an
        // empty version it publishes nothing, and the state stays at GotoTestServer.
        if (version != "") testServer.Publish(version, ("GDS/Item.dat", "test items"));
        Assert.Equal(expected, Check());
        Assert.Equal((state, true), (FileUpdateManager.file_update_state, FileUpdateManager.is_test_server));
    }

    [Theory]
    [InlineData("damaged")]
    [InlineData("cut off")]
    [InlineData("missing")]
    [InlineData("list not signed")]
    [InlineData("list of another version")]
    [InlineData("../settings.json")]
    [InlineData("/etc/passwd")]
    [InlineData("C:/x")]
    public void An_update_that_is_not_whole_leaves_the_old_version(string fault)
    {
        const string item = "1.0.10/GDS/Item.dat", list = "1.0.10/update_file_list";
        switch (fault)
        {
            // "bad items" is as long as "new items", so the size gives nothing away and only the
            // checksum can.
            case "damaged": server.Answer(item, "bad items"); break;
            case "cut off": server.CutOff = item; break;
            // The list names a file that the server does not have.
            case "missing": server.List(list, "gone.dat GDS/gone.dat 00000000000000000000000000000000 4\n"); break;
            case "list not signed": server.Answer(list, "Item.dat GDS/Item.dat 00000000000000000000000000000000 4\n"); break;
            // The list comes from 1.0.9 and is put in the place of the one for 1.0.10, so it does
            // not belong to the version that was asked for.
            case "list of another version":
                server.List("1.0.9/update_file_list", "Item.dat GDS/Item.dat 00000000000000000000000000000000 4\n");
                server.Copy("1.0.9/update_file_list", list);
                break;
            // The remaining rows are paths that would lead out of the download folder: upwards,
            // from the root, or to a drive.
            default: server.List(list, $"Item.dat {fault} 00000000000000000000000000000000 4\n"); break;
        }
        Assert.Equal("1.0.3 old items", Check());
        // The tables are empty, so Trouble holds the key of the text instead of a sentence.
        Assert.Equal("update.failed.tips", FileUpdateManager.Trouble);
    }

    [Theory]
    [InlineData("here", "1.0.10 new items")]
    [InlineData("far away", "1.0.3 old items")]
    [InlineData("list led away", "1.0.3 old items")]
    [InlineData("version led away", "1.0.3 old items")]
    public void A_server_that_signs_nothing_is_believed_where_nobody_can_change_its_words(string where, string expected)
    {
        const string list = "1.0.10/update_file_list";
        string away = server.Config.sourceUrl.Replace("127.0.0.1", "0.0.0.0");    // the same machine, but no address of this one alone
        if (where == "list led away") server.Moved[list] = away + "copy";
        if (where == "version led away") server.Moved["version_config"] = away + "copy";
        // The copy has valid contents, so a redirect is turned down for where it leads and not for
        // what it brings.
        server.Copy(list, "copy");
        if (where == "version led away") server.Answer("copy", """{"version":"1.0.10"}""");
        // Sets only the two addresses. Without signatures the update is taken from the loopback
        // address alone, and the signature file is not even asked for.
        config = new() { sourceUrl = where == "far away" ? away : server.Config.sourceUrl, cdnUrl = server.Config.cdnUrl };
        Assert.Equal(expected, Check());
        Assert.DoesNotContain(list + FileListSignature.Extension, server.Asked);
    }

    [Fact]
    public void What_has_come_is_not_fetched_again()
    {
        server.CutOff = "1.0.10/Lua/shop/main.lua";
        // The items had arrived before the Lua file broke off, but nothing is installed until
        // everything is there.
        Assert.Equal("1.0.3 old items", Check());
        server.CutOff = null;
        Assert.Equal("1.0.10 new items", Check());
        Assert.Single(Fetched, "1.0.10/GDS/Item.dat");
    }

    [Fact]
    public void A_full_disk_leaves_the_old_version()
    {
        if (!File.Exists("/dev/full")) return;    // a file that never has room; only Linux has it
        Directory.CreateDirectory(Path.Combine(folder, "own/Tmp"));
        // The download is written to this name, so the link sends it to a device on which each
        // write fails for lack of space.
        File.CreateSymbolicLink(Path.Combine(folder, "own/Tmp/Item.dat.new"), "/dev/full");
        Assert.Equal("1.0.3 old items", Check());
        // A full disk has a text of its own, different from the one for a failed download.
        Assert.Equal("update.disk.tips", FileUpdateManager.Trouble);
    }

    [Fact]
    public void An_installation_that_was_cut_off_is_finished_at_the_next_start()
    {
        // The state in the middle of an installation: the items are in place already and the maps
        // still lie in Tmp. Finishing must accept the missing Tmp file of the first and move the
        // second.
        Write("own/install_list", "Item.dat GDS/Item.dat 0 9\nMap.dat GDS/Map.dat 0 8\n");
        Write("own/GDS/Item.dat", "new items");
        Write("own/Tmp/Map.dat", "new maps");
        Write("own/update_file_list_tmp", "");
        // The new version takes effect only when the installation is finished, so until then it
        // waits under a temporary name.
        Write("own/version_config_tmp", """{"version":"1.0.10"}""");
        Assert.Equal("1.0.10 new items", Check());
        Assert.Equal("new maps", FileManager.Instance.ReadAllText("GDS/Map.dat"));
    }

    [Theory]
    [InlineData("""{"version":"1.0.2"}""")]
    [InlineData("")]
    [InlineData("rubbish")]
    public void A_newer_build_drops_older_downloads_but_keeps_the_maps(string version)
    {
        // The server has just the build's version, so no patch can bring the dropped files back.
        server.Publish("1.0.3");
        Write("own/version_config", version);
        Write("own/GDS/Item.dat", "older items");
        Write("own/SavedMap/scene_map_1", "older map");
        Write("own/update_file_list", "scene_map_1 SavedMap/scene_map_1 0 9\n");
        // Maps under own/map are kept apart from the patch files, so they outlive the clearing,
        // while scene_map_1 from the old list goes and reads as empty.
        Write("own/map/SavedMap/scene_map_5", "map");
        Assert.Equal("1.0.3 old items", Check());
        Assert.Equal(("", "map"), (FileManager.Instance.ReadAllText("SavedMap/scene_map_1"), FileManager.Instance.ReadAllText("SavedMap/scene_map_5")));
    }

    [Fact]
    public void A_bundle_that_comes_with_a_map_is_fetched_when_it_is_wanted()
    {
        // Cuts the local map folder off the front of the cache path, which leaves the path that
        // the server uses too.
        string path = $"{FileManager.Instance.GetBundleMapCachePath()[$"{folder}/own/map/".Length..]}mail";
        server.Answer($"1.0.10/map/{path}", "a bundle");
        server.List("1.0.10/" + FileList.MapName, $"mail {path} {FileManager.GetBytesMD5("a bundle"u8.ToArray())} 8\n");
        // Has to run first, because the map list is looked up under the version that this check
        // installs.
        Check();
        Run(MapFileUpdateManager.Instance.CheckUpdatedFileList());
        Run(AssetBundleManager.Fetch("mail")!);
        Assert.Equal("a bundle", File.ReadAllText($"{folder}/own/map/{path}"));
        // Null means that there is nothing left to fetch, as the bundle is now on disk.
        Assert.Null(AssetBundleManager.Fetch("mail"));
    }

    /// <summary>
    /// Gives each path once, however often it was asked for, and leaves out version files and
    /// lists.
    /// </summary>
    private IEnumerable<string> Fetched => server.Asked.Where(static it => it.Contains("/GDS/") || it.Contains("/Lua/")).Distinct();

    /// <summary>Does what every start does; gives the version and the items in use then.</summary>
    private string Check()
    {
        FileUpdateManager.Init(new() { googleplaySourceConfig = config ?? server.Config, testAndroidSourceConfig = testServer.Config });
        Run(FileUpdateManager.CheckFileUpdate());
        // Comes after the update, so that the cache describes the files that are in use now.
        FileUpdateManager.InitFileListInfoCache();
        return $"{FileUpdateManager.version_string} {FileManager.Instance.ReadAllText("GDS/Item.dat")}";
    }

    private static void Run(IEnumerator steps)
    {
        // The routine runs on the node that the constructor named "start", and frames are stepped
        // until it has ended.
        var routine = Node.FindActive("start")!.Get<Runner>()!.StartRoutine(steps);
        Headless.Until(() => !routine.Running, 60);
    }

    private void Write(string path, string text)
    {
        string file = Path.Combine(folder, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    private sealed class Runner : Component;
}
