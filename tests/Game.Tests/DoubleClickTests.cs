using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

public sealed class DoubleClickTests
{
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
}
