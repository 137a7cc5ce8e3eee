/*
 * Plays building steps and hand-ins against the server as the player Wren, and calls BuildingSteps
 * directly for the choice of cost rows. A step names the status it pays for, and the reply carries
 * the next status, so the steps of one building have to be sent in order. Refusals are mixed in
 * with the accepted calls, and the later counts of goods, experience and fog prove that they took
 * nothing.
 */
using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestContent;
using static QuayMeadow.Server.Tests.TestMap;

namespace QuayMeadow.Server.Tests;

public class ConstructionTests : ServerTest
{
    [Fact]
    public async Task Each_step_is_paid_once_and_the_last_lifts_the_fog()
    {
        await Uncover(4);
        Assert.Equal(400, (await Build(Bridge, 1)).Code);       // one wheat too few
        await Wren.Gets(Wheat, 3);
        await Wren.Gets(Bread, 1);
        // The goods are in the bag by now, so this refusal is about order: step 2 cannot be paid
        // before step 1.
        Assert.Equal(400, (await Build(Bridge, 2)).Code);
        Assert.Equal(400, (await Build(Tent, 0)).Code);

        var first = await Build(Bridge, 1);
        Assert.Equal((2, 1, 10), (StatusIn(first), Wren.InBag(Wheat), Wren.Record.Exp));
        // The list pattern matches exactly one drop. With none or several the tuple falls back to
        // zeros and the comparison fails.
        Assert.Equal((ItemIds.Exp, 10), first.Get<DropOut>("drop_out")!.ItemDrops is [var exp] ? (exp.ItemId, exp.ItemNum) : default);
        // The bridge now stands at status 2, so a repeated request for step 1 is refused and not
        // charged again.
        Assert.Equal(400, (await Build(Bridge, 1)).Code);

        Assert.Equal("000002", await Fog());
        Assert.Equal(0, StatusIn(await Build(Bridge, 2)));
        // Status 0 means finished. The experience rises from 10 to 30, and the sixth tile, still 2
        // before, turns to 0.
        Assert.Equal((0, 0, 30, "000000"), (Wren.InBag(Wheat), Wren.InBag(Bread), Wren.Record.Exp, await Fog()));
        Assert.Equal(400, (await Build(Bridge, 0)).Code);
    }

    [Fact]
    public async Task Who_asks_for_something_gets_it_once()
    {
        Assert.Equal(400, (await HandIn(Marla)).Code);
        await Wren.Gets(Wheat, 5);
        // The bag holds enough for Marla here, yet the tent takes nothing. Five wheat less the
        // three left makes two for the one accepted hand-in.
        Assert.Equal(400, (await HandIn(Tent)).Code);
        Assert.Equal(0, StatusIn(await HandIn(Marla)));
        Assert.Equal(400, (await HandIn(Marla)).Code);
        Assert.Equal((3, 3), (Wren.InBag(Wheat), Wren.Record.Exp));
    }

    [Theory]
    [InlineData(4, 5, 0)]
    [InlineData(4, 10, 1)]
    [InlineData(4, 29, 2)]
    [InlineData(4, 99, 3)]
    [InlineData(6, 99, 5)]
    [InlineData(2, 15, 1)]
    [InlineData(2, 40, 1)]
    [InlineData(0, 40, 0)]
    public void Some_costs_follow_the_level_at_which_one_came(int rows, int level, int row)
    {
        // Each row costs its own index, so the cost that comes back tells which row was read.
        var building = new MapBuildingConfig { level_stage_cost = [.. Enumerable.Range(0, rows).Select(it => new PBintArray { Items = [it] })] };
        // The row is the number of thresholds reached, 10 included, held to the last row. Past the
        // last threshold the last row counts, so six rows at level 99 give 5, not 3.
        Assert.Equal(row, BuildingSteps.Level(building, level, [10, 20, 30]));
        Assert.Equal(rows == 0 ? [] : [row], BuildingSteps.Of(building, 0, row).Costs);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 2)]
    [InlineData(7, 2)]
    public void A_later_copy_has_its_own_costs(int finished, int cost)
    {
        var building = new MapBuildingConfig { stage_cost = [new() { Items = [1] }, new() { Items = [2] }] };
        // Copies beyond the list keep its last entry: with seven finished the cost is still 2.
        Assert.Equal([cost], BuildingSteps.Of(building, finished, 0).Costs);
    }

    private Task<Reply> Build(int item, int status) => Wren.Post("upgrade", new { map_id = 1, item_id = item, status });
    private Task<Reply> HandIn(int item) => Wren.Post("npc_turn_in", new { map_id = 1, item_id = item });

    /// <summary>Lifts the fog from the first tiles.</summary>
    private Task Uncover(int last) => Wren.LiftsFog(last + 1);

    /// <summary>
    /// Each fog byte is written in decimal, which gives one digit per tile only while the values
    /// stay below ten.
    /// </summary>
    private async Task<string> Fog() =>
        string.Concat(Convert.FromBase64String((await Wren.Post("enter_map", new { map_id = 1 })).Get<MapData>("map_data")!.FogData));

    private static int StatusIn(Reply reply) => Assert.Single(reply.Get<MapData>("map_change")!.mapItems).Status;
}
