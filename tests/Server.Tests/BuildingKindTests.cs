/*
 * Covers buildings with actions of their own: a stall that is decorated, ones that turn into
 * another, one that gathers contributions and a view that is focused. A test places its building
 * at a fixed spot, posts the action through Act, Decorate or Focus, and reads the one changed item
 * with Only. Most steps are first tried too early, to show that the server keeps their order, and
 * then again once the condition is met.
 */
using Player;
using static QuayMeadow.Server.Tests.TestContent;
using static QuayMeadow.Server.Tests.TestMap;

namespace QuayMeadow.Server.Tests;

/// <summary>Buildings that can do more than stand there.</summary>
public class BuildingKindTests : ServerTest
{
    [Fact]
    public async Task Decorations_are_paid_look_by_look_and_enjoyed_for_a_while()
    {
        var stall = await Place(Stall);
        Assert.Equal(400, (await Decorate(stall, 1)).Code);
        await Wren.Gets(Wheat, 3);
        await Wren.Gets(Bread, 1);
        // The goods for both looks are in the bag now, so this refusal comes from the order: the
        // first look has to be paid before the second.
        Assert.Equal(400, (await Decorate(stall, 2)).Code);
        Assert.Equal(2, Only(await Decorate(stall, 1)).Status);
        Assert.Equal(400, (await Decorate(stall, 1)).Code);

        var done = await Decorate(stall, 2);
        // Status names the look that is to be paid next and falls back to 0 after the last one. By
        // then the three wheat and the bread are used up.
        Assert.Equal((0, 0, 0), (Only(done).Status, Wren.InBag(Wheat), Wren.InBag(Bread)));
        Assert.Equal(400, (await Decorate(stall, 0)).Code);

        Assert.Equal(400, (await Wren.Post("decorateChange", new { map_id = 1, item_id = stall, status = 0 })).Code);
        // The wait is taken from the reply, so the test holds however long the decorations last.
        // One request before that time is refused, and the same request at that time brings the
        // goat.
        Server.Clock.Advance(Assert.Single(done.Get<DecorateTimeList>("decorate_time_list")!.DecorateTimes).StartTime - Server.Clock.Now);
        Assert.Equal(Goat, Only(await Wren.Post("decorateChange", new { map_id = 1, item_id = stall, status = 0 })).ResourceId);
    }

    [Fact]
    public async Task Some_buildings_become_another_in_the_same_place()
    {
        var cock = await Place(Cock);
        var changed = await Act("building_change", cock);
        var goat = Only(changed);
        // The new building has the old one's place but an id of its own, so the old id must be
        // reported as deleted and is refused from then on.
        Assert.Equal((Goat, 2, 0, true), (goat.ResourceId, goat.X, goat.Y, goat.CanEdit));
        Assert.Equal([cock], changed.Get<MapDelete>("map_delete")!.ItemIdLists!);
        Assert.Equal(400, (await Act("building_change", cock)).Code);
        Assert.Equal(400, (await Act("building_change", Tent)).Code);
    }

    [Fact]
    public async Task What_is_brought_to_a_shared_building_counts_and_each_step_thanks_once()
    {
        var lantern = await Place(Lantern);
        Assert.Equal(400, (await Act("globally_upgrade", lantern)).Code);
        await Wren.Gets(Wheat, 3);
        Assert.Equal(3, Progress(await Act("globally_upgrade", lantern)));
        // The calls run from left to right, so the second one asks again for a reward that the
        // first has just taken. Step 1 is not reached at 3, and -1 is no step.
        Assert.Equal((200, 400, 400, 400), (await Thank(0), await Thank(0), await Thank(1), await Thank(-1)));

        await Wren.Gets(Wheat, 9);
        Assert.Equal(5, Progress(await Act("globally_upgrade", lantern)));
        // Progress ends at 5, so only 2 of the 9 wheat are taken and 7 stay in the bag. The two
        // rewards together have raised the gems from 20 to 30.
        Assert.Equal((7, 200), (Wren.InBag(Wheat), await Thank(1)));
        Assert.Equal(30, Wren.Record.GemNum);

        async Task<int> Thank(int index) => (await Wren.Post("globally_claim", new { map_id = 1, item_id = lantern, index })).Code;
        static int Progress(Reply reply) => Assert.Single(reply.Get<GloballyResourceList>("globally_resource_list")!.GloballyResources).Progress;
    }

    [Fact]
    public async Task A_view_is_brought_into_focus_and_becomes_the_next_when_its_picture_is_taken()
    {
        var view = await Place(View);
        Assert.Equal(400, (await Act("building_change", view)).Code);
        Assert.Equal(1, Only(await Focus(view)).LeftCost);
        await Focus(view);
        // The refused third turn runs before energy and experience are read, so the numbers would
        // show it if it had cost or earned something.
        Assert.Equal((400, 54, 6), ((await Focus(view)).Code, Wren.Record.PowerNum, Wren.Record.Exp));

        Assert.Equal(LastView, Only(await Act("building_change", view)).ResourceId);
        Assert.Equal((1, 400), (Wren.InBag(Keepsake), (await Act("building_change", view)).Code));
    }

    private Task<Reply> Focus(int building) => Wren.Post("turn_table", new { map_id = 1, building_id = building });
    private async Task<int> Place(int building) => Only(await Wren.Post("build", new { map_id = 1, x = 2, y = 0, resource_id = building })).ItemId;
    private Task<Reply> Act(string action, int item) => Wren.Post(action, new { map_id = 1, item_id = item });
    private Task<Reply> Decorate(int item, int status) => Wren.Post("decorate", new { map_id = 1, item_id = item, status });

    /// <summary>
    /// Fails unless exactly one item changed, so a refused request cannot pass unnoticed where its
    /// result is used.
    /// </summary>
    private static MapItem Only(Reply reply) => Assert.Single(reply.Get<MapData>("map_change")!.mapItems);
}
