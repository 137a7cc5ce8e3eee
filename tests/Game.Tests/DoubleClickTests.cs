using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

public sealed class DoubleClickTests
{
    private const int FirstLevels = 70106;

    /// <summary>Nothing is bought, sold, closed or skipped by the second click. How the first half hour goes for such a player: <see cref="StoryWalkTests"/>.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whoever_clicks_everything_twice_has_clicked_it_once(int seed)
    {
        using var game = new GameFixture(plenty: true);
        game.Login();
        GameFixture.Enter();
        game.LiftFog();
        foreach (int building in (int[])[20001, 20003, 20018, 20024, 20027, 20028, 20029, 20030, 20098, 21000, 21006]) game.Build(building);

        var hand = new DoubleClicks(seed);
        var player = new RestlessPlayer(game, seed, hand.Tap);
        for (int i = 0; i < 1500; i++) player.Act();
        hand.Report();
        Assert.Empty(Headless.Errors);
    }

    /// <summary>It comes under a finger that was busy elsewhere. Of two clicks the second may come when it could answer already.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_opens_by_itself_takes_no_press_at_first(bool is_talk)
    {
        using var game = new GameFixture();
        game.Login();
        GameFixture.Enter();
        var view = is_talk ? LayoutType.NPCTalkView : LayoutType.RateView;
        if (is_talk) StoryDataManager.Instance.TriggerStoryByID(FirstLevels, one_time_only: false, 0);
        else InTurn.Instance.Show(view);
        Headless.Until(() => GUIManager.IsShow(view));
        var line = Line;
        var beside = Host.ScreenSize / 8;
        Headless.Back();
        foreach (int frames in (int[])[12, 30, 18])     // the last one 1 second after it has come
        {
            Headless.Tap(beside);
            Headless.Step(frames);
        }
        Headless.Tap(beside);
        Headless.Step(30);
        Assert.Equal((true, line), (GUIManager.IsShow(view), Line));
        Headless.Tap(beside);
        Headless.Step(30);
        Assert.NotEqual((true, line), (GUIManager.IsShow(view), Line));
    }

    private static int? Line => StoryDataManager.Instance.GetCurrentStory()?.current_trigger_index;
}
