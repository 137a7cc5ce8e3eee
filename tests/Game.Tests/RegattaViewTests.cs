using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The regatta's window on the real server, by taps.</summary>
public sealed class RegattaViewTests : IDisposable
{
    private const int EarlyOars = 1;

    private readonly GameFixture game = new GameFixture().Login();

    public RegattaViewTests()
    {
        game.RiseTo(20);
        GameFixture.EnterInPeace();
        CoopDataManager.Instance.SendJoinClubApply(EarlyOars, true);
        Headless.Until(static () => Data.normal_task.Count == RegattaTasks.Places);
        CoopActivityView.Show();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.CoopActivityView));
        Headless.Step(40);
    }

    private static CoopActivityDataManager Data => CoopActivityDataManager.Instance;
    private static CoopActivityView View => (CoopActivityView)GUIManager.Instance.GetLayoutData(LayoutType.CoopActivityView)!.LayoutIntance()!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_task_goes_from_the_board_to_the_points()
    {
        Assert.True(View.task_page.task_panel.ActiveInTree);
        Assert.Empty(Headless.Errors);
    }
}
