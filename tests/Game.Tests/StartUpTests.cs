using System.Text;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>From the first scene to the login view and back, with what can go wrong on the way.</summary>
public sealed class StartUpTests : IDisposable
{
    private readonly GameFixture game = new();

    private static string Dialog => Node.FindActive("startup_confirm_dialog") is { } early ? early.Get<StartUpConfirmView>()!.uiTips.Text
        : Node.FindActive("ConfirmView") is { } view ? view.Get<ConfirmView>()!.lbl_desc.Text : "";

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_hundred_restarts_leave_nothing_behind()
    {
        var before = Restart(20);
        var after = Restart(100);
        Assert.Equal(before.Nodes, after.Nodes);
        Assert.InRange(after.Handles, 0, before.Handles + 20);    // the system closes sockets when it likes
        Assert.InRange(after.Memory, 0, before.Memory + 1_500_000);
        Assert.Empty(Headless.Errors);

        (int Nodes, int Handles, long Memory) Restart(int times)
        {
            for (int i = 0; i < times; i++)
            {
                game.Restart();
                game.Login();
            }
            List<Component> all = [];
            Node.Root.InChildren(all, inactive: true);
            return (all.Count, OperatingSystem.IsLinux() ? Directory.GetFiles("/proc/self/fd").Length : 0, Memory());
        }

        // pictures on their way are no growth
        static long Memory() => Enumerable.Range(0, 10).Min(static _ =>
        {
            Headless.Step();
            return GC.GetTotalMemory(true);
        });
    }

    [Theory]
    [InlineData(299, false)]
    [InlineData(300, true)]    // and a frame
    public void Five_minutes_away_start_it_anew(int seconds, bool anew)
    {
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
        CropsDataManager.Instance.UpdateCropsData(new() { ItemId = 1, CropId = 1, EndTime = TimeManager.Instance.GetServerTime() + seconds });
        Headless.Minimise(true);
        Headless.Step();
        Headless.Step(1, seconds + 1);
        Assert.Equal(told ? $"{UtilsFunc.I18n("push.title.plant")}: {UtilsFunc.I18n("push.content.plant")}" : "", Host.Title);
        Headless.Minimise(false);
        Headless.Step();
        Assert.Equal("", Host.Title);
    }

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
        Assert.Equal(("1.0.1", 5), (FileUpdateManager.version_string, TimeManager.Instance.GetServerTime()));
        Assert.NotNull(BombConfig.GetRow(9));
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
