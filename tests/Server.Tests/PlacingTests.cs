/*
 * Checks what may be put on the map of an island and what may be done with it afterwards: buying,
 * moving, turning, storing, selling and placing prizes. The helpers send these actions to the test
 * server as Wren, and the tests compare the reply codes with gold, gems, bag and the items that
 * enter_map reports. Place insists on success and returns the new item, whereas Build, Move, Take
 * and PlacePrize hand back the reply, so that a refusal can be checked too. Free ground is scarce
 * until the fog is lifted, so tests that build from column 6 on call ClearAll first.
 */
using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestMap;

namespace QuayMeadow.Server.Tests;

public class PlacingTests : ServerTest
{
    /// <summary>
    /// What Wren owns at the start; expected amounts are worked out from these.
    /// </summary>
    private const int Gold = 300, Gems = 20;

    /// <summary>
    /// The first row shows that 2, 0 is free for a fence, at 5 gold. Wheat and gold are refused on
    /// the same tile, so it is the thing that is wrong there, not the place.
    /// </summary>
    [Theory]
    [InlineData(Fence, 2, 0, 200)]
    [InlineData(Field, 2, 0, 400)]          // grass in its second column
    [InlineData(Field, 2, 2, 400)]          // a mound
    [InlineData(Fence, 0, 0, 400)]          // the tent
    [InlineData(Fence, 4, 0, 400)]          // fog
    [InlineData(Fence, -1, 0, 400)]
    [InlineData(Fence, 2, 4, 400)]
    [InlineData(Arch, 2, 0, 400)]           // costs one more than there is
    [InlineData(Gazebo, 1, 2, 400)]         // a present, never sold
    [InlineData(TestContent.Wheat, 2, 0, 400)]
    [InlineData(ItemIds.Gold, 2, 0, 400)]
    public async Task Something_new_needs_a_price_and_room(int building, int x, int y, int code)
    {
        // With wheat in the bag, its refusal cannot come from having none.
        await Wren.Gets(TestContent.Wheat, 1);
        var answer = await Build(building, x, y);

        Assert.Equal((code, Gold - (code == 200 ? 5 : 0)), (answer.Code, Wren.Record.GoldNum));
        // enter_map lists what the player has changed. The tent is therefore not in the count, and
        // a refused build leaves it at 0.
        Assert.Equal(code == 200 ? 1 : 0, (await Changed()).Count);
    }

    [Fact]
    public async Task Copies_follow_the_level_and_each_has_its_price()
    {
        await ClearAll();
        var field = await Place(Field, 6, 0);
        Assert.Equal((Gold - 10, 1, true), (Wren.Record.GoldNum, field.Status, field.CanEdit));
        Assert.True(field.ItemId >= 1_000_000);
        // 290 gold are left and the second field costs 20, so it is the level that stands in the
        // way, not the price.
        Assert.Equal(400, (await Build(Field, 8, 0)).Code);

        await Wren.Gets(ItemIds.Exp, 15);
        await Place(Field, 8, 0);
        // 300 - 10 - 20 + 100 = 370; the 100 came with the Exp.
        Assert.Equal(Gold - 10 - 20 + 100, Wren.Record.GoldNum);
    }

    [Fact]
    public async Task A_fence_that_comes_out_of_the_bag_again_and_again_is_put_up_once()
    {
        await ClearAll();
        // The inner call is awaited first, so each pass places the fence before packing it up. The
        // first pass buys it and the later ones take it out of the bag, which is why the count of
        // the Builder adventure has to stay at 1.
        for (int i = 0; i < 3; i++) Assert.Equal(200, (await Take("pack_up", (await Place(Fence, 8, 0)).ItemId)).Code);
        Assert.Equal(1, (await Wren.Post("adventure_info")).Get<Adventure>("adventure")!.AdventureItems.Single(static it => it.ConfigId == TestContent.Builder).Count);
    }

    [Fact]
    public async Task What_stands_can_be_moved_turned_stored_and_sold()
    {
        await ClearAll();
        var cart = await Place(Cart, 6, 0);
        Assert.Equal(Gems - 2, Wren.Record.GemNum);

        // its own ground is no obstacle; turned, it reaches into the next row
        Assert.Equal((7, 0, 1), Where(await Move(cart, 7, 0, rotate: 1)));
        var fence = await Place(Fence, 8, 0);
        // The cart is two tiles long. Unturned at 7, 0 it would reach 8, 0, where the fence
        // stands; turned it covers 7, 0 and 7, 1, which keeps the fence out of the latter.
        Assert.Equal(400, (await Move(cart, 7, 0, rotate: 0)).Code);
        Assert.Equal(400, (await Move(fence, 7, 1)).Code);
        Assert.Equal(400, (await Move(fence, 9, 0, rotate: 1)).Code);
        // After three refused moves both things stand where they were, so a refusal leaves the map
        // as it is.
        Assert.Equal([(7, 0, 1), (8, 0, 0)], (await Changed()).Select(it => (it.X, it.Y, it.Rotate)));

        Assert.Equal(400, (await Take("pack_up", cart.ItemId)).Code);
        Assert.Equal(400, (await Take("sell_building", cart.ItemId)).Code);
        // Storing takes the item off the map and adds a fence to the bag. Its id is then gone, so
        // storing it again is refused.
        var stored = await Take("pack_up", fence.ItemId);
        Assert.Equal([fence.ItemId], stored.Get<MapDelete>("map_delete")!.ItemIdLists!);
        Assert.Equal((1, 400), (Wren.InBag(Fence), (await Take("pack_up", fence.ItemId)).Code));

        int gold = Wren.Record.GoldNum;
        // A fence from the bag is used before gold is spent, and it gets a new id. An id kept from
        // before it was stored is of no use afterwards.
        var again = await Place(Fence, 8, 0);
        Assert.Equal((0, gold), (Wren.InBag(Fence), Wren.Record.GoldNum));
        Assert.NotEqual(fence.ItemId, again.ItemId);
        await Take("sell_building", again.ItemId);
        // Selling gives back 2 of the 5 gold.
        Assert.Equal(gold + 2, Wren.Record.GoldNum);
    }

    [Fact]
    public async Task Nobody_takes_away_what_belongs_to_the_island()
    {
        foreach (var action in new[] { "pack_up", "sell_building" })
            Assert.Equal(400, (await Take(action, Tent)).Code);
        Assert.Equal(400, (await Wren.Post("move", new { map_id = 1, x = 2, y = 0, item_id = Tent, rotate = 0 })).Code);
        // On map 1 the same fence is accepted at 2, 0, so it is the map that is refused here.
        Assert.Equal(400, (await Wren.Post("build", new { map_id = 2, x = 2, y = 0, resource_id = Fence })).Code);
    }

    [Fact]
    public async Task Animals_make_way()
    {
        await Place(Hen, 2, 0);
        // Place fails unless the build is accepted, which shows that the hen does not block the
        // fence. The other way round it is refused.
        await Place(Fence, 2, 0);
        Assert.Equal(400, (await Build(Hen, 2, 0)).Code);
    }

    [Fact]
    public async Task A_prize_is_placed_as_often_as_it_was_won()
    {
        await Wren.Post("gm", new { gm = $"prize {Fence} 2" });
        var won = await Wren.Post("gm", new { gm = "prize 80001 1" });
        // The second reply holds both prizes, since the list still carries what was won before.
        var (fences, chest) = (won.Get<PrizeList>("prize_list")!.Prizes[0], won.Get<PrizeList>("prize_list")!.Prizes[1]);

        // A refused spot uses up nothing: two fences were won, and one is left after the first
        // that is placed.
        Assert.Equal(400, (await PlacePrize(fences, 0, 0)).Code);
        Assert.Equal(1, (await PlacePrize(fences, 2, 0)).Get<PrizeList>("prize_list")!.Prizes[0].Count);
        var last = await PlacePrize(fences, 2, 1);
        Assert.Equal(chest.Id, Assert.Single(last.Get<PrizeList>("prize_list")!.Prizes).Id);
        // The chest is accepted at 1, 0 right after this, so the ground is free and the refusal
        // means that the fences are used up.
        Assert.Equal(400, (await PlacePrize(fences, 1, 0)).Code);

        var placed = Assert.Single((await PlacePrize(chest, 1, 0)).Get<MapData>("map_change")!.mapItems);
        Assert.Equal((80001, 1, Gold), (placed.ChestId, placed.ResourceId, Wren.Record.GoldNum));
    }

    [Fact]
    public async Task A_building_that_was_won_needs_no_builder()
    {
        var won = await Wren.Post("gm", new { gm = "prize 20152 1" });
        var placed = await PlacePrize(won.Get<PrizeList>("prize_list")!.Prizes[0], 2, 0);
        // Status is 0 at once, where a field that was bought starts with 1.
        Assert.Equal((20152, 0), (Assert.Single(placed.Get<MapData>("map_change")!.mapItems).ResourceId, placed.Get<MapData>("map_change")!.mapItems[0].Status));
    }

    private Task<Reply> Build(int building, int x, int y) => Wren.Post("build", new { map_id = 1, x, y, resource_id = building, resource_type = 2, rotate = 0 });

    private async Task<MapItem> Place(int building, int x, int y)
    {
        var placed = await Build(building, x, y);
        Assert.Equal(200, placed.Code);
        return Assert.Single(placed.Get<MapData>("map_change")!.mapItems);
    }

    private Task<Reply> Move(MapItem building, int x, int y, int rotate = 0) =>
        Wren.Post("move", new { map_id = 1, x, y, item_id = building.ItemId, rotate });

    private Task<Reply> Take(string action, int item) => Wren.Post(action, new { map_id = 1, item_id = item });

    private Task<Reply> PlacePrize(Prize prize, int x, int y) => Wren.Post("prize_place", new { map_id = 1, x, y, prize_id = prize.Id });

    /// <summary>
    /// Needed before building at 4, 0 or beyond, which is refused as long as there is fog.
    /// </summary>
    private Task ClearAll() => Wren.LiftsFog(tiles: 6);

    private async Task<List<MapItem>> Changed() => (await Wren.Post("enter_map", new { map_id = 1 })).Get<MapData>("map_data")!.mapItems;

    /// <summary>
    /// Gives (0, 0, 0) unless exactly one item changed, so such a reply fails the comparison with
    /// the expected place.
    /// </summary>
    private static (int, int, int) Where(Reply moved) => moved.Get<MapData>("map_change")!.mapItems is [var one] ? (one.X, one.Y, one.Rotate) : default;
}
