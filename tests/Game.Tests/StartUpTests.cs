using System.Text;
using QuayMeadow.Engine;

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

    private static void Put(string path, string text) => FileManager.WriteAllBytes(FileManager.Instance.GetWriteablePath() + path, Encoding.UTF8.GetBytes(text));
}
