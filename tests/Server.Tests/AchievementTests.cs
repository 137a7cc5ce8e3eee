/*
 * Follows achievements from play to payment, both the general ones and the collection that belongs
 * to an event map. Items are given to Wren, a claim is tried too early, then in time, then once
 * more. Refusals before and after the successful claim show that a reward needs the goal and is
 * paid once.
 */
using Player;

namespace QuayMeadow.Server.Tests;

public sealed class AchievementTests : ServerTest
{
    private const int Gatherer = 1, Anything = 2;

    [Fact]
    public async Task A_stage_is_reached_by_play_and_pays_once()
    {
        var all = (await Wren.Login("Wren's device")).Get<AchievementList>("achievement_list")!;
        Assert.Equal([Gatherer, Anything], all.AchievementInfoes.Select(it => it.AchId));
        await Wren.Gets(TestContent.Wheat, 2);
        Assert.NotEqual(200, (await Claim()).Code);

        // what is not asked for is not told
        var changed = (await Wren.Post("gm", new { gm = $"give {TestContent.Wheat} 9" })).Get<AchievementList>("achievement_list")!.AchievementInfoes;
        // Both achievements count the wheat given earlier as well: 2 + 9 = 11.
        Assert.Equal([(Gatherer, 11), (Anything, 11)], changed.Select(it => (it.AchId, it.Progress)));
        int gems = Wren.Record.GemNum;
        var reply = await Claim();
        Assert.Equal((10, 1), (reply.Get<DropOut>("drop_out")!.Type, reply.Get<AchievementList>("achievement_list")!.AchievementInfoes.Single(it => it.AchId == Gatherer).ClaimedStage));
        Assert.Equal(gems + 5, Wren.Record.GemNum);
        Assert.NotEqual(200, (await Claim()).Code);
    }

    [Fact]
    public async Task An_event_is_over_when_everything_is_found()
    {
        // This egg comes before map 2 is entered and does not count, which is why the first claim
        // fails although Wren has had both items.
        await Wren.Gets(TestContent.Egg, 1);
        Assert.Equal(200, (await Wren.Post("enter_map", new { map_id = 2 })).Code);
        await Wren.Gets(TestContent.Milk, 3);
        await Wren.Gets(TestContent.Milk, 1);
        Assert.NotEqual(200, (await ClaimSet()).Code);
        await Wren.Gets(TestContent.Egg, 1);
        var set = Assert.Single((await ClaimSet()).Get<ActivityAchievementList>("activity_achievement_list")!.ActivityAchievementInfoes);
        // Milk was gained twice but is listed once, and the items stand in the order in which they
        // were found.
        Assert.Equal([TestContent.Milk, TestContent.Egg], set.GotItems!);
        Assert.Equal((true, 1), (set.ClaimedReward, Wren.InBag(TestContent.Keepsake)));
        Assert.NotEqual(200, (await ClaimSet()).Code);
    }

    private Task<Reply> Claim() => Wren.Post("claim_achievement_rewards", new { ach_id = Gatherer });
    private Task<Reply> ClaimSet() => Wren.Post("claim_activity_achievement_rewards", new { map_id = 2, act_id = 0 });
}
