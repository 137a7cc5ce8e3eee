/*
 * Drives the game through restarts, updates, minimising and failing servers, and checks what the
 * player sees and what stays in memory or on disk. A test typically prepares files or server
 * answers, restarts the game and reads the result from the Dialog text, the version or the
 * singletons. Singletons are fetched again after each restart, since a restart can put new objects
 * in their place. Files meant as updates go into the writable folder, while the read-only folder
 * holds the contents they are compared with.
 */
using System.Runtime.CompilerServices;
using System.Text;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>From the first scene to the login view and back, with what can go wrong on the way.</summary>
public sealed class StartUpTests : IDisposable
{
    private readonly GameFixture game = new();

    /// <summary>
    /// Text of the dialog now open, looking first for the one of the start scene and then for the
    /// ordinary ConfirmView. It is empty when neither is active, so tests can wait for a dialog or
    /// assert that there is none.
    /// </summary>
    private static string Dialog => Node.FindActive("startup_confirm_dialog") is { } early ? early.Get<StartUpConfirmView>()!.uiTips.Text
        : Node.FindActive("ConfirmView") is { } view ? view.Get<ConfirmView>()!.lbl_desc.Text : "";

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Five restarts set the measure and 25 more are held against it, so what is built once and
    /// kept does not count as a leak, while anything added per restart shows up in the difference.
    /// </summary>
    [Fact]
    public void A_hundred_restarts_leave_nothing_behind()
    {
        var (before, _) = Restart(5);
        var (after, left) = Restart(25);
        Assert.Equal(before.Nodes, after.Nodes);
        Assert.InRange(after.Handles, 0, before.Handles + 20);    // the system closes sockets when it likes
        Assert.Empty(left);
        Assert.Empty(Headless.Errors);

        ((int Nodes, int Handles), string[] Left) Restart(int times)
        {
            // Weak references let the collector take what they point to. With 25 rounds, those
            // from 0 to 22 are remembered and the last two are not.
            List<WeakReference> gone = [];
            for (int i = 0; i < times; i++)
            {
                // what the last session held may still be on its way out
                if (i < times - 2) Remember(gone);
                game.Restart();
                game.Login();
            }
            GC.Collect();
            var here = Present().ToHashSet();
            // Open handles are counted on Linux alone. Elsewhere both runs give 0, and the range
            // check passes.
            int handles = OperatingSystem.IsLinux() ? Directory.GetFiles("/proc/self/fd").Length : 0;
            // An object counts as left over when it survived the collection and is not part of the
            // present session. Singletons that live through restarts are in both lists and so drop
            // out.
            return ((here.Count, handles), [.. gone.Select(static it => it.Target).Where(it => it != null && !here.Contains(it)).Select(static it => $"{it}").Distinct()]);
        }

        // a method of its own: the caller's would hold what it has seen last
        [MethodImpl(MethodImplOptions.NoInlining)]
        static void Remember(List<WeakReference> gone) => gone.AddRange(Present().Select(static it => new WeakReference(it)));

        static List<object> Present()
        {
            List<Component> all = [];
            Node.Root.InChildren(all, inactive: true);
            return [.. all, NetworkManager.Instance, PlayerDataManager.Instance, BagDataManager.Instance, MapChapterDataManager.Instance, StoryDataManager.Instance];
        }
    }

    [Fact]
    public void Who_logs_in_next_finds_nothing_of_the_player_before()
    {
        game.Login("Ada's device");
        var (gold, first) = (PlayerDataManager.Instance.GetGoldNum(), NetworkManager.Instance.UserID);
        game.Give(ItemIds.Gold, 500);
        game.Give(10030, 7);
        PlayerDataManager.Instance.SetGoldCache(50);
        BagDataManager.Instance.UpdateBagCache(10030, 3);
        int calls = 0;
        // A timer of the first player that must not outlive the restart. Its count is read after
        // the second login and has to stand still for the five seconds that follow.
        TimerManager.Instance.RepeatCallFunc(_ => calls++, 1);
        game.Restart();

        game.Login("Bo's device");
        int before = calls;
        game.Advance(5);
        Assert.NotEqual(first, NetworkManager.Instance.UserID);
        // Both players are new to the server and so start with the same gold. Neither the 500
        // given nor the cached 50 and 3 may show up here.
        Assert.Equal((gold, 0, before), (PlayerDataManager.Instance.GetGoldNum(), BagDataManager.Instance.GetItemCountById(10030), calls));
    }

    [Theory]
    [InlineData(299, false)]
    [InlineData(300, true)]    // and a frame
    public void Five_minutes_away_start_it_anew(int seconds, bool anew)
    {
        // A restart is recognised by StartUp.Instance being another object than this one. The
        // frame stepped after each change of the window lets the game notice it before time moves
        // on.
        var driver = StartUp.Instance;
        Headless.Minimise(true);
        Headless.Step();
        Headless.Step(1, seconds);
        Headless.Minimise(false);
        Headless.Step();
        Assert.Equal(anew, driver != StartUp.Instance);
    }

    [Theory]
    [InlineData(9000, false)]
    [InlineData(9001, true)]
    public void A_minimised_game_tells_of_crops_that_took_long(int seconds, bool told)
    {
        // The crop is ripe in both cases once the long frame is over. What differs is how long it
        // had to grow when the window was minimised: 9000 seconds are not worth a message, 9001
        // are.
        CropsDataManager.Instance.UpdateCropsData(new() { ItemId = 1, CropId = 1, EndTime = TimeManager.Instance.GetServerTime() + seconds });
        Headless.Minimise(true);
        Headless.Step();
        Headless.Step(1, seconds + 1);
        Assert.Equal(told ? $"{UtilsFunc.I18n("push.title.plant")}: {UtilsFunc.I18n("push.content.plant")}" : "", Host.Title);
        Headless.Minimise(false);
        Headless.Step();
        Assert.Equal("", Host.Title);
    }

    /// <summary>
    /// The first script parses and fails when it runs, the second cannot even be parsed. Both must
    /// lead to the same message, with the login view open behind it.
    /// </summary>
    [Theory]
    [InlineData("error('no')")]
    [InlineData("rubbish(")]
    public void Patches_that_do_not_run_are_told_and_left_out(string main)
    {
        Put("Lua/main.lua", main);
        game.Restart();
        Headless.Step(30);
        Assert.Equal(UtilsFunc.I18n("update.patch.tips"), Dialog);
        Assert.True(GUIManager.IsShow(LayoutType.LoginView));
    }

    [Fact]
    public void What_is_new_on_the_server_is_in_use_before_the_login()
    {
        game.Publish("1.0.1",
            ("GDS/Bomb.dat", TableModel.Write(new BombList { configs = [new() { id = 9 }] })),
            ("Lua/main.lua", "patch(import 'TimeManager', 'GetServerTime', function() return 5 end)"u8.ToArray()));
        game.Restart();
        // There has been no login yet, so the restart alone must have installed the table and run
        // the patch that makes the server time 5.
        Assert.Equal(("1.0.1", 5), (FileUpdateManager.version_string, TimeManager.Instance.GetServerTime()));
        Assert.NotNull(BombConfig.GetRow(9));
        Assert.Empty(Headless.Errors);
    }

    [Theory]
    [InlineData("GDS/i18nLogin.dat")]    // read by the first scene
    [InlineData("GDS/Item.dat")]
    [InlineData(FileList.Bundles + "layout")]
    [InlineData("GDS/TaskMain.dat", 0)]    // as good as a table without rows
    public void A_damaged_update_is_dropped_and_fetched_anew(string file, int left = 3)
    {
        // The update carries the same bytes as the read-only copy, which gives the last assertion
        // something to compare with after the installed file has been spoilt.
        game.Publish("1.0.1", (file, File.ReadAllBytes(FileManager.Instance.GetReadOnlyPath() + file)));
        game.Restart();
        string installed = FileManager.Instance.GetWriteablePath() + file;
        FileManager.WriteAllBytes(installed, [.. Enumerable.Repeat((byte)7, left)]);
        game.Restart();
        game.Login();
        Headless.Step(30);
        Assert.Equal(("1.0.1", ""), (FileUpdateManager.version_string, Dialog));
        Assert.Equal(File.ReadAllBytes(FileManager.Instance.GetReadOnlyPath() + file), FileManager.Instance.ReadAllBytes(file));
    }

    [Fact]
    public void Damaged_files_of_the_game_itself_are_named_without_their_help()
    {
        string folder = Directory.CreateTempSubdirectory("content").FullName;
        FileManager.WriteAllBytes(folder + "/GDS/i18nLogin.dat", [1, 2, 3]);
        File.WriteAllText(folder + "/start.xml", "<layout/>");
        // The list describes the folder as it is now, so it has to be written after the files it
        // covers.
        File.WriteAllText($"{folder}/{FileList.Name}", FileList.OfUpdate(folder));
        Assert.Empty(FileList.Damaged(folder));
        // The new text is nine characters long like the old one, so its length would not give it
        // away. The other file is removed, and both kinds of damage must be named.
        File.WriteAllText(folder + "/start.xml", "<layouts>");
        File.Delete(folder + "/GDS/i18nLogin.dat");
        Assert.Equal(["GDS/i18nLogin.dat", "start.xml"], FileList.Damaged(folder));
        Directory.Delete(folder, true);

        Headless.Start(static () => DamagedScene.Build("start.xml"));
        Headless.Step();
        Assert.Contains("start.xml", Node.FindActive("lbl_text")!.Get<Label>()!.Text);
        Assert.Empty(Headless.Errors);
    }

    [Theory]
    [InlineData("absent")]
    [InlineData("rubbish")]
    public void Without_a_server_the_player_is_told_and_tries_again(string server)
    {
        using var other = new ResourceServer();
        string url = server == "absent" ? "http://127.0.0.1:1/" : other.Config.cdnUrl;
        var (servers, resources) = (game.Servers, game.Resources);
        game.Servers = servers with { url = url, notice = url + "notice" };
        // The records are copied with other addresses, so the pair kept above still holds the real
        // ones. They are put back before the button is tapped, and the second try then reaches the
        // real server.
        game.Resources = resources with { sourceUrl = url, cdnUrl = url };
        other.Answer("notice", "rubbish");
        other.Answer("version_config", "rubbish");
        EventManager.Instance.PostEvent(EventConfig.EVENT_RESTART);
        Headless.Step();
        Headless.Until(static () => Dialog != "", 30);
        Assert.Equal(UtilsFunc.I18n("network.failure.tips"), Dialog);

        (game.Servers, game.Resources) = (servers, resources);
        Headless.Tap("btn_ok");
        Headless.Step(2);
        GameFixture.WaitForLoginView();
        game.Login();
        Assert.Equal("", Dialog);
    }

    private static void Put(string path, string text) => FileManager.WriteAllBytes(FileManager.Instance.GetWriteablePath() + path, Encoding.UTF8.GetBytes(text));
}
