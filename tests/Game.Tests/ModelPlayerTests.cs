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
}
