using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

public sealed class RateViewTests : IDisposable
{
    private readonly GameFixture game = new GameFixture().Login();

    public void Dispose() => game.Dispose();

    /// <param name="answer">the button that is pressed when the goal is reached</param>
    /// <param name="back">the day on which it is asked again; 0 = never</param>
    [Theory]
    [InlineData("btn_not_now", 5)]
    [InlineData("btn_no_thanks", 0)]
    [InlineData("btn_rate_now", 0)]
    public void Only_who_wants_to_think_about_it_is_asked_again(string answer, int back)
    {
        GameFixture.EnterInPeace();
        ReachGoal();
        Headless.Until(IsAsked);
        Headless.Step(60);
        Headless.Tap(answer);
        Headless.Until(static () => !IsAsked());
        // nobody sells the game yet: its makers get a letter
        Assert.Equal(answer == "btn_rate_now", GUIManager.IsShow(LayoutType.ConfirmView));
        ReachGoal();
        Headless.Step(60);
        Assert.False(IsAsked());
        Assert.Equal(back, Enumerable.Range(1, 8).FirstOrDefault(static _ =>
        {
            RateView.CheckRate();
            Headless.Step(60);
            return IsAsked();
        }));
    }

    private static bool IsAsked() => GUIManager.IsShow(LayoutType.RateView);

    private static void ReachGoal() => TaskDataManager.Instance.UpdateTaskDatas(new()
    {
        MainTasks = { new() { Id = 1, ConfigId = 40107, MapId = 1, SubTaskIds = [2] } },
        SubTasks = { new() { Id = 2, ConfigId = RateView.Goal, IsFinish = true } },
        SubTaskIsFinishs = [2],
    });
}
