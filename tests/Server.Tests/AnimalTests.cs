/*
 * Drives animals and a well through the server's actions against a clock that the tests move by
 * hand, so what happened unseen has to follow from the time passed and the meals left. A test sets
 * up its buildings, advances the clock and then posts a request as Wren, whose reply carries the
 * new state. Place yields the item id that Find, Collect and Award work with. Expected times are
 * compared with Server.Clock.Now, so nothing may advance the clock between a request and its
 * check.
 */
using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestContent;
using static QuayMeadow.Server.Tests.TestMap;

namespace QuayMeadow.Server.Tests;

/// <summary>A cycle takes 100 seconds and a meal, a life has four of them, a trough nine meals, and a cow keeps two cans of milk.</summary>
public class AnimalTests : ServerTest
{
    private const int WarmMash = 10073;

    /// <summary>
    /// The first meal goes when the cow is placed, so 8 of 9 are left at 99 seconds. At 100 the
    /// first can is done and the second meal eaten, which leaves 7. At 5000 both cans are full, no
    /// third meal was taken, and the start time is no longer positive.
    /// </summary>
    [Theory]
    [InlineData(99, 0, true, 8)]
    [InlineData(100, 1, true, 7)]
    [InlineData(5000, 2, false, 7)]     // no room for a third: she has stopped eating
    public async Task A_cow_gives_while_nobody_looks(int passed, int cans, bool works, int meals)
    {
        await Place(Trough, 1, 0);
        var cow = await Place(Cow, 2, 0);
        Server.Clock.Advance(passed);

        var seen = await Wren.Post("enter_map", new { map_id = 1 });

        Assert.Equal((cans, works), (Find(seen, cow).ProductNum, Find(seen, cow).LastProductStartTime > 0));
        Assert.Equal(meals, seen.Get<MapData>("map_data")!.mapItems.Find(it => it.ResourceId == Trough)!.LeftCost);
    }

    [Fact]
    public async Task Hens_keep_their_eggs_until_there_is_room_and_make_no_others_meanwhile()
    {
        var yard = await Place(Yard, 1, 0);
        await Place(Trough, 2, 0);
        // Three hens eat three meals a cycle, so the nine of the first trough last for three
        // cycles. The fourth, which begins at the collection, needs the second trough.
        var hens = new[] { await Place(Hen, 2, 1), await Place(Hen, 3, 1), await Place(Hen, 1, 2) };
        Server.Clock.Advance(150);
        await Place(Trough, 0, 1);
        Server.Clock.Advance(1000);

        var collected = await Wren.Post("get_eggs", new { map_id = 1, item_id = yard });

        Assert.Equal((6, 6), (Wren.InBag(Egg), Assert.Single(collected.Get<DropOut>("drop_out")!.ItemDrops).ItemNum));
        // The three eggs that the hens had held back move into the yard as soon as the six are
        // taken out. Only then are the hens free, so their new cycle starts at the moment of the
        // collection.
        Assert.Equal([Hen, Hen, Hen], collected.Get<MapData>("map_change")!.mapItems.Find(it => it.ItemId == yard)!.Outputs!);
        Assert.All(hens, hen => Assert.Equal(Server.Clock.Now, Find(collected, hen).LastProductStartTime));
        Assert.Equal(400, (await Wren.Post("pack_up", new { map_id = 1, item_id = yard })).Code);
    }

    [Fact]
    public async Task An_old_cow_leaves_a_chest_and_nobody_grows_younger_in_the_bag()
    {
        await Place(Trough, 1, 0);
        var cow = await Place(Cow, 2, 0);
        Server.Clock.Advance(100);
        Assert.Equal(400, (await Wren.Post("pack_up", new { map_id = 1, item_id = cow })).Code);
        await Collect(cow, 1);
        Assert.Equal(200, (await Wren.Post("pack_up", new { map_id = 1, item_id = cow })).Code);

        cow = await Place(Cow, 2, 1);
        Server.Clock.Advance(200);
        Assert.Equal(400, (await Award(cow)).Code);
        // Five are claimed but only two are there. The total is 3, since the can from before the
        // packing still counts; one more cycle makes it 4, a whole life, and the award is due.
        Assert.Equal(2, Find(await Collect(cow, 5), cow).TotalProductNum - 1);
        Server.Clock.Advance(100);
        await Collect(cow, 1);

        var chest = await Award(cow);

        Assert.Equal((1, 4), (chest.Get<DropOut>("drop_out")!.Type, Wren.InBag(Milk)));
        Assert.Equal([cow], chest.Get<MapDelete>("map_delete")!.ItemIdLists!);
        Assert.Equal(400, (await Award(cow)).Code);
    }

    [Theory]
    [InlineData(Cow, 0, ItemIds.Gem, 200, 3, 0)]
    [InlineData(Cow, 67, ItemIds.Gem, 200, 1, 0)]       // a started gem is a whole one
    [InlineData(Cow, 0, WarmMash, 200, 0, 1)]
    [InlineData(Well, 0, ItemIds.Gem, 200, 5, 0)]
    [InlineData(Well, 0, WarmMash, 400, 0, 0)]
    [InlineData(Cow, 0, ItemIds.Gold, 400, 0, 0)]
    public async Task A_cycle_can_be_finished_at_once(int building, int passed, int with, int code, int gems, int mashes)
    {
        await Wren.Gets(WarmMash, 5);
        await Place(Trough, 1, 0);
        var one = await Place(building, 2, 0);
        Server.Clock.Advance(passed);

        var skipped = await Wren.Post("livestock_speed", new { item_id = one, cost_type = with, map_id = 1 });

        Assert.Equal((code, 20 - gems, 5 - mashes), (skipped.Code, Wren.Record.GemNum, Wren.InBag(WarmMash)));
        // Only a successful skip is searched for the animal. Its product is there and the next
        // cycle has begun at the same moment.
        if (code == 200)
            Assert.Equal((1, Server.Clock.Now), (Find(skipped, one).ProductNum, Find(skipped, one).LastProductStartTime));
    }

    private static LivestockData Find(Reply reply, int one) => reply.Get<LivestockDataList>("livestock_data_list")!.LivestockDatas.Find(it => it.ItemId == one)!;

    /// <summary>
    /// Looks for both kind and position, as the reply to a build may list other changed items too.
    /// A refused build has no match and fails here with an exception.
    /// </summary>
    private async Task<int> Place(int building, int x, int y) =>
        (await Wren.Post("build", new { map_id = 1, x, y, resource_id = building })).Get<MapData>("map_change")!.mapItems.Find(it => it.ResourceId == building && (it.X, it.Y) == (x, y))!.ItemId;

    private Task<Reply> Collect(int one, int count) => Wren.Post("get_livestock_product", new { item_id = one, map_id = 1, claim_count = count });

    private Task<Reply> Award(int one) => Wren.Post("livestock_receive_award", new { item_id = one, map_id = 1 });
}
