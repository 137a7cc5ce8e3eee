using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

public class LevelTests : ServerTest
{
    [Fact]
    public async Task Experience_raises_the_level_and_each_level_pays()
    {
        await Wren.Gets(ItemIds.Exp, 14);
        Assert.Equal(1, Wren.Record.Level);

        await Wren.Gets(ItemIds.Exp, 46);       // two levels at once

        var record = Wren.Record;
        Assert.Equal((3, 60, 400, 22, 80), (record.Level, record.Exp, record.GoldNum, record.GemNum, record.PowerNum));
        var gain = Assert.Single(record.ChangePlayers);      // the level's pay is no reward of the action
        Assert.Equal(("gm", ItemIds.Exp, 46), (record.Action, gain.ItemId, gain.ItemNum));
    }
}
