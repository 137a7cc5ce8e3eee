using QuayMeadow.ContentBuilder;
using QuayMeadow.ModelPlayer;

namespace QuayMeadow.Game.Tests;

/// <summary>The real tables, played by the rules: whoever comes three times a day gets on, and is never told no.</summary>
public sealed class ModelPlayerTests
{
    [Fact]
    public void Three_days_lead_to_the_harbour_and_nothing_is_refused()
    {
        using var life = new Life(Checkout.BuildContent());
        var last = life.Play(3).Last();
        Assert.InRange(last.Purse.Level, 8, 12);
        Assert.True(last.Orders > 5, $"{last.Orders} orders");
        Assert.Empty(life.Refused);
    }

    /// <summary>Nobody is asked for what can no longer be done: the last task of four islands, and that of the cellar below the fair.</summary>
    [Theory]
    [InlineData(40204)]
    [InlineData(43110)]
    [InlineData(40407)]
    [InlineData(40507)]
    [InlineData(42012)]
    public void Who_does_everything_before_anybody_asks_for_it_still_comes_to_the_last_task(int task)
    {
        using var dawdler = new Dawdler(Checkout.BuildContent());
        Assert.Empty(dawdler.Reach(task));
    }

    [Fact]
    public void Who_cannot_stop_on_the_first_evening_does_not_run_out_of_everything()
    {
        using var life = new Life(Checkout.BuildContent());
        // what lies on the ground at the beginning lasts so long
        var later = life.PlayOn(90).Where(static it => it.Number > 50).ToList();
        // orders ask for what chance wants: mostly she fills six to ten
        Assert.True(later.Sum(static it => it.Energy) >= 120 && later.Sum(static it => it.Orders) >= 3,
            string.Join("; ", later.Select(static it => $"{it.Energy} energy and {it.Orders} orders until minute {it.Number}")));
        Assert.Empty(life.Refused);
    }
}
