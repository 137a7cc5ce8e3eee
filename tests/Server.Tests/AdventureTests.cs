/*
 * Climbs the adventure's levels: items raise the score, and gifts are taken by their index within
 * the current level. State reads score, level and the number of gifts taken, and Takes and Refuses
 * assert whether a gift is handed out.
 */
using Player;

namespace QuayMeadow.Server.Tests;

public sealed class AdventureTests : ServerTest
{
    [Fact]
    public async Task Goals_give_points_once_and_gifts_lead_from_level_to_level()
    {
        Assert.Equal((0, 1, 0), await State());
        await Wren.Gets(TestContent.Wheat, 9);
        // Nine wheat are too few for the first gift. With 27 the score is 30.
        await Refuses(0);
        await Wren.Gets(TestContent.Wheat, 9);
        await Wren.Gets(TestContent.Wheat, 9);
        Assert.Equal((30, 1, 0), await State());

        int gems = Wren.Record.GemNum;
        await Takes(0);
        Assert.Equal((30, 1, 1), await State());
        // Gift 0 has been taken already, and 2 and -1 lie outside the level's two gifts.
        await Refuses(0, 2, -1);
        Assert.Equal(gems + 5, Wren.Record.GemNum);

        // the last gift of a level leads to the next one, where the same places hold others
        await Takes(1);
        Assert.Equal((30, 2, 0), await State());
        await Takes(0);
        await Refuses(1);
        await Wren.Gets(TestContent.Bread, 100);
        await Takes(1);
        // No level follows the second, so its last gift leaves the level at 2 with both gifts
        // counted as taken.
        Assert.Equal((45, 2, 2), await State());
        await Refuses(0, 1);
        Assert.Equal((gems + 10, 2), (Wren.Record.GemNum, Wren.InBag(TestContent.Keepsake)));
    }

    private async Task<(int Score, int Level, int Claimed)> State()
    {
        var adventure = (await Wren.Post("adventure_info")).Get<Adventure>("adventure")!;
        // A level without taken gifts may come without a list, which counts as 0.
        return (adventure.Score, adventure.Level, adventure.Rewards?.Length ?? 0);
    }

    private async Task Takes(int gift) => Assert.Equal(200, (await Wren.Post("adventure_reward", new { reward_index = gift })).Code);

    private async Task Refuses(params int[] gifts)
    {
        foreach (int gift in gifts)
            Assert.NotEqual(200, (await Wren.Post("adventure_reward", new { reward_index = gift })).Code);
    }
}
