/*
 * Follows crops from sowing to harvest through the server's actions, with beds and wild patches
 * that Place builds first. Fields travel as ids joined by a bar, and one drag succeeds or fails as
 * a whole. The tests move the clock to the second at which a crop ripens and compare gold, goods
 * and energy, so that a refused call is also seen to cost nothing.
 */
using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestContent;
using static QuayMeadow.Server.Tests.TestMap;

namespace QuayMeadow.Server.Tests;

public class CropTests : ServerTest
{
    private const int Gold = 300, OakTree = 30014;

    [Fact]
    public async Task One_drag_sows_many_fields_and_another_harvests_them_once()
    {
        var (one, two) = (await Place(Bed, 1, 0), await Place(Bed, 2, 0));
        var sown = await Sow($"{one}|{two}", Wheat);
        Assert.Equal([(one, Server.Clock.Now + 120), (two, Server.Clock.Now + 120)], Crops(sown).Select(it => (it.ItemId, it.EndTime)));
        // Two fields of wheat cost six gold, three for each.
        Assert.Equal(Gold - 6, Wren.Record.GoldNum);

        Server.Clock.Advance(119);
        Assert.Equal(400, (await Harvest($"{one}|{two}")).Code);
        // A bed with something growing in it cannot be packed up. The same call succeeds at the
        // end, when the bed is empty.
        Assert.Equal(400, (await Wren.Post("pack_up", new { map_id = 1, item_id = one })).Code);
        Server.Clock.Advance(1);
        // The crops are ripe now, but one field is named twice. The whole drag is refused, and
        // both crops are still there afterwards.
        Assert.Equal(400, (await Harvest($"{one}|{two}|{one}")).Code);
        Assert.Equal(2, Crops(await Wren.Post("enter_map", new { map_id = 1 })).Count(it => it.CropId == Wheat));

        Assert.All(Crops(await Harvest($"{one}|{two}")), it => Assert.Equal(0, it.CropId));
        Assert.Equal(8, Wren.InBag(Wheat));
        Assert.Equal(400, (await Harvest($"{one}")).Code);
        Assert.Equal(200, (await Wren.Post("pack_up", new { map_id = 1, item_id = one })).Code);
    }

    [Theory]
    [InlineData(0, 6)]
    [InlineData(3599, 6)]
    [InlineData(3600, 4)]       // it has lost its force
    public async Task A_mixture_makes_the_harvest_larger_that_it_lasts_for(int passed, int pieces)
    {
        int bed = await Place(Bed, 1, 0);
        await Place(TestMap.Laboratory, 2, 1);
        await Sow($"{bed}", Wheat);
        Server.Clock.Advance(120);
        // This piece pays for the mixture. It is gone before the harvest, or the counts would be 7
        // and 5.
        await Wren.Gets(Wheat, 1);
        Assert.Equal(200, (await Wren.Post("laboratory_buy", new { buff_config_id = 3 })).Code);
        Server.Clock.Advance(passed);
        await Harvest($"{bed}");
        // Four pieces become six while the mixture works. Its end is exclusive: after 3599 seconds
        // it still counts, after 3600 no longer.
        Assert.Equal(pieces, Wren.InBag(Wheat));
    }

    [Theory]
    [InlineData("{0}", Bread)]          // a higher level
    [InlineData("{0}", OakTree)]        // grows elsewhere
    [InlineData("{0}", Keepsake)]
    [InlineData("{0}|{0}", Wheat)]
    [InlineData("{0}|{1}", Wheat)]      // a fence
    [InlineData("{0}|77", Wheat)]
    [InlineData("{0}|", Wheat)]
    public async Task One_field_that_does_not_fit_refuses_the_whole_drag(string fields, int crop)
    {
        var (bed, fence) = (await Place(Bed, 1, 0), await Place(Fence, 2, 0));
        var gold = Wren.Record.GoldNum;

        // The placeholders stand for the bed and the fence. The other cases name a field twice,
        // one that was not built, and an empty one after the last bar.
        Assert.Equal(400, (await Sow(string.Format(null, fields, bed, fence), crop)).Code);

        Assert.Empty(Crops(await Wren.Post("enter_map", new { map_id = 1 })));
        // Fetches the player's record again, so that the gold compared is what the server holds
        // after the refusal.
        await Wren.Post("player");
        Assert.Equal(gold, Wren.Record.GoldNum);
    }

    [Fact]
    public async Task What_grows_in_a_plant_mine_takes_energy()
    {
        var patch = await Place(WildPatch, 1, 0);
        await Sow($"{patch}", OakTree);
        Server.Clock.Advance(1800);
        // The plant is ripe, but without energy nothing is harvested.
        Assert.Equal(400, (await Harvest($"{patch}")).Code);

        // Of a cost of 20 the first 14 are paid and 6 stay open. Energy and experience change at
        // once, the wheat comes only when the rest is paid.
        Assert.Equal(6, Assert.Single(Crops(await Harvest($"{patch}", power: 14))).LeftCost);
        Assert.Equal((46, 14, 0), (Wren.Record.PowerNum, Wren.Record.Exp, Wren.InBag(Wheat)));

        var done = await Harvest($"{patch}", power: 14);
        Assert.Equal((Wheat, 0, 1), (Assert.Single(done.Get<DropOut>("drop_out")!.ItemDrops).ItemId, Assert.Single(Crops(done)).CropId, Wren.InBag(Wheat)));
    }

    [Theory]
    [InlineData(Wheat, 0, ItemIds.Gem, 200, 4, 0)]
    [InlineData(Wheat, 119, ItemIds.Gem, 200, 1, 0)]       // the last second
    [InlineData(Wheat, 120, ItemIds.Gem, 400, 0, 0)]
    [InlineData(Wheat, 0, Growth.Tonic, 200, 0, 4)]
    [InlineData(Bread, 1800, ItemIds.Gem, 200, 3, 0)]
    [InlineData(Bread, 0, Growth.Tonic, 200, 0, 1)]
    [InlineData(OakTree, 0, Growth.Tonic, 400, 0, 0)]
    [InlineData(Wheat, 0, ItemIds.Gold, 400, 0, 0)]
    public async Task A_crop_can_be_finished_at_once(int crop, int passed, int with, int code, int gems, int tonics)
    {
        // Gives Wren the level that bread needs, since the same crop is refused to a beginner.
        await Wren.Gets(ItemIds.Exp, 15);
        await Wren.Gets(Growth.Tonic, 5);
        var field = await Place(crop == OakTree ? WildPatch : Bed, 1, 0);
        await Sow($"{field}", crop);
        Server.Clock.Advance(passed);

        var finished = await Wren.Post("cultivate_speed", new { item_id = field, cost_type = with, map_id = 1 });

        // Wren starts with 20 gems and 5 tonics. Gems follow the time left, from 4 for fresh wheat
        // to 1 in its last second, while tonics depend on the crop. A refusal has zeros in both
        // columns, so it must leave both stocks whole.
        Assert.Equal((code, 20 - gems, 5 - tonics), (finished.Code, Wren.Record.GemNum, Wren.InBag(Growth.Tonic)));
        // The crop is not harvested by this. Its end is moved to the present, and it waits in the
        // field.
        if (code == 200)
            Assert.Equal(Server.Clock.Now, Assert.Single(Crops(finished)).EndTime);
    }

    private static List<CropData> Crops(Reply reply) => reply.Get<CropList>("crop_list")!.CropDatas;

    private async Task<int> Place(int building, int x, int y) =>
        Assert.Single((await Wren.Post("build", new { map_id = 1, x, y, resource_id = building })).Get<MapData>("map_change")!.mapItems).ItemId;

    private Task<Reply> Sow(string fields, int crop) => Wren.Post("seed", new { item_id = fields, crop_id = crop, map_id = 1 });

    private Task<Reply> Harvest(string fields, int power = 0) => Wren.Post("harvest", new { item_id = fields, map_id = 1, power });
}
