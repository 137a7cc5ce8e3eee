/*
 * Checks the melting furnace through the server's actions: food adds points to a pass, and a
 * filled pass puts flour in the bag and then has to cool down. The tests place a building, feed it
 * and compare the reply with Wren's bag, moving the server's clock by hand to let passes cool.
 */
using Player;
using static QuayMeadow.Server.Tests.TestContent;
using static QuayMeadow.Server.Tests.TestMap;

namespace QuayMeadow.Server.Tests;

public class MeltTests : ServerTest
{
    [Fact]
    public async Task Passes_are_filled_one_after_the_other_and_those_that_cool_down_are_passed_over()
    {
        var stove = await Place(Stove);
        await Wren.Gets(Bread, 9);      // each is 8 points of 10

        // Two breads make 16 points: ten fill pass one, which pays two flour, and six go on into
        // pass two.
        Assert.Equal((1, 8, 0), await Feed(stove));
        Assert.Equal((2, 6, 2), await Feed(stove));
        Server.Clock.Advance(300);
        Assert.Equal((3, 4, 4), await Feed(stove));
        Server.Clock.Advance(300);      // the first has cooled down
        // Pass three had 4 points and gets 8: six fill it, and two land in pass one, which was
        // filled 600 seconds ago.
        Assert.Equal((1, 2, 6), await Feed(stove));
        Assert.Equal((1, 0, 8), await Feed(stove));     // and what is left over is lost

        // Pass two was filled 300 seconds ago and is still hot, so no pass can take the bread, and
        // the refusal leaves four of nine in the bag.
        Assert.Equal(400, (await Melt(stove, Bread)).Code);
        Assert.Equal((4, 8), (Wren.InBag(Bread), Wren.InBag(Flour)));
        Server.Clock.Advance(300);
        Assert.Equal((2, 8, 8), await Feed(stove));
        Assert.Equal(2, Assert.Single((await Wren.Post("get_melt_list", new { map_id = 1 })).Get<MeltList>("melt_list")!.MeltItems).CurrentQueue);
    }

    [Theory]
    [InlineData(Stove, Wheat, 200)]
    [InlineData(Stove, Bread, 400)]     // there is none
    [InlineData(Stove, Flour, 400)]     // does not burn
    [InlineData(Mill, Wheat, 400)]
    public async Task A_furnace_takes_only_what_melts_in_it(int building, int ingredient, int code)
    {
        var placed = await Place(building);
        await Wren.Gets(Wheat, 1);
        await Wren.Gets(Flour, 1);
        Assert.Equal(code, (await Melt(placed, ingredient)).Code);
        Assert.Equal(code == 200 ? 0 : 1, Wren.InBag(Wheat));
    }

    private async Task<int> Place(int building) =>
        Assert.Single((await Wren.Post("build", new { map_id = 1, x = 2, y = 0, resource_id = building })).Get<MapData>("map_change")!.mapItems).ItemId;

    private Task<Reply> Melt(int furnace, int ingredient) => Wren.Post("melt", new { map_id = 1, item_id = furnace, ingredients_id = ingredient });

    /// <summary>
    /// Products is the total in the bag, not the yield of this feeding.
    /// </summary>
    private async Task<(int Pass, int Points, int Products)> Feed(int furnace)
    {
        var state = Assert.Single((await Melt(furnace, Bread)).Get<MeltList>("melt_list")!.MeltItems);
        return (state.CurrentQueue, state.CurrentQueuePoint, Wren.InBag(Flour));
    }
}
