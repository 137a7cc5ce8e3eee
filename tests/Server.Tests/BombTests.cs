/*
 * Checks the bombs that clear several map items in one request, and the airship that brings some
 * of its own. Bomb posts the hit items and the strength spent on each as two parallel lists, and
 * See then enters the map to learn what is left and what is gone. Refusals are checked for side
 * effects as well: poppers, gems and the map must be as before. Map items keep their damage within
 * a test, so the order of the bombs matters.
 */
using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestMap;

namespace QuayMeadow.Server.Tests;

public class BombTests : ServerTest
{
    private const int Popper = 10099, Airship = 20128;

    /// <summary>
    /// A popper has 15 to spend: 1 + 14 is accepted and leaves 6 of the oak's 20, while 1 + 15 is
    /// refused. The pair 16 and -1 also adds up to 15, so the sum alone is not enough. An item
    /// named twice, lists of unequal length and a zero are refused too.
    /// </summary>
    [Theory]
    [InlineData("1,3", "1,14", 200)]        // grass goes, the oak in part
    [InlineData("1,3", "1,15", 400)]        // more than a popper can do
    [InlineData("3,1", "16,-1", 400)]
    [InlineData("3,3", "2,2", 400)]
    [InlineData("1,3", "1", 400)]
    [InlineData("1", "0", 400)]
    [InlineData("4", "1", 400)]             // under thick fog
    [InlineData("9", "1", 400)]             // a tent
    public async Task A_popper_does_what_it_can_and_is_gone_then(string ids, string nums, int code)
    {
        await Wren.Gets(Popper, 2);
        int energy = Wren.Record.PowerNum;

        Assert.Equal(code, (await Bomb(1, 1, ids, nums)).Code);

        Assert.Equal((code == 200 ? 1 : 2, energy), (Wren.InBag(Popper), Wren.Record.PowerNum));
        var (left, gone) = await See(1);
        // After a refusal null is expected, because the untouched oak does not show up among the
        // items seen.
        Assert.Equal(code == 200 ? 6 : null, left.Find(it => it.ItemId == Oak)?.LeftCost);
        Assert.Equal(code == 200 ? [Grass] : [], gone);
    }

    [Fact]
    public async Task Without_a_popper_nothing_explodes() => Assert.NotEqual(200, (await Bomb(1, 1, "1", "1")).Code);

    [Theory]
    [InlineData(2, Barrel, 200, 13)]
    [InlineData(3, Barrel, 200, 22)]        // there they cost nothing; the new level has brought two gems
    [InlineData(2, Tent, 400, 20)]
    [InlineData(2, 0, 400, 20)]
    public async Task A_barrel_goes_up_with_what_it_hits(int map, int barrel, int code, int gems)
    {
        // The third map is not open to a new player; the experience opens it and also brings the
        // two gems in the expected 22.
        if (map == 3)
            await Wren.Gets(ItemIds.Exp, 60);
        Assert.Equal(code, (await Bomb(map, 4, "3", "20", barrel)).Code);
        Assert.Equal(gems, Wren.Record.GemNum);
        var (_, gone) = await See(map);
        Assert.Equal(code == 200 ? [Barrel, Oak] : [], gone);
    }

    [Fact]
    public async Task An_airship_drops_five_bombs_and_comes_again_when_its_time_has_come()
    {
        Assert.Equal(400, (await Land(1, 2)).Code);
        var next = (await Wren.Post("enter_map", new { map_id = 2 })).Get<AirshipInfo>("airship_info")!;
        Assert.Equal(Server.Clock.Now, next.AppearTime);
        Assert.Equal(400, (await Land(2, 3)).Code);      // grass grows there
        var landed = await Land(2, 2);
        Assert.Equal(Airship, Assert.Single(landed.Get<MapData>("map_change")!.mapItems).ResourceId);
        Assert.Equal(Server.Clock.Now + 3600, landed.Get<AirshipInfo>("airship_info")!.AppearTime);
        Assert.Equal(400, (await Land(2, 1)).Code);

        Assert.Equal(400, (await Bomb(2, 3, "3", "1")).Code);
        // The first bomb is free and the next three cost 2 gems each. The other kind is refused
        // until these four are used up, and then works once, which makes five. Each takes only 1
        // from the oak, so it stands to the end.
        foreach (var gems in (int[])[20, 18, 16, 14])
        {
            Assert.Equal(200, (await Bomb(2, 2, "3", "1")).Code);
            Assert.Equal(gems, Wren.Record.GemNum);
        }
        Assert.Equal(400, (await Bomb(2, 2, "3", "1")).Code);
        Assert.Equal(200, (await Bomb(2, 3, "3", "1")).Code);
        Assert.Equal(400, (await Bomb(2, 3, "3", "1")).Code);

        // The airship leaves with its last bomb, but the wait of 3600 seconds has run since it
        // landed, so it cannot come straight back.
        Assert.DoesNotContain((await See(2)).Items, it => it.ResourceId == Airship);
        Assert.Equal(400, (await Land(2, 2)).Code);
        Server.Clock.Advance(3600);
        Assert.Equal(200, (await Land(2, 2)).Code);
    }

    /// <summary>
    /// The doubled dollar sign keeps the single braces as JSON text and fills in only the double
    /// ones. A barrel of 0 means that none is named.
    /// </summary>
    private Task<Reply> Bomb(int map, int kind, string ids, string nums, int barrel = 0) => Wren.Post("bomb", new
    {
        map_id = map, bomb_id = kind, bomb_area_ids = $$"""{"Items":[{{ids}}]}""", bomb_area_nums = $$"""{"Items":[{{nums}}]}""", bomb_delete = barrel,
    });

    private Task<Reply> Land(int map, int x) => Wren.Post("airship_init", new { map_id = map, x, y = 0 });

    /// <summary>
    /// An item named in map_delete counts as gone even if map_data still lists it. The list of
    /// deletions may be null when there are none.
    /// </summary>
    private async Task<(List<MapItem> Items, int[] Gone)> See(int map)
    {
        var seen = await Wren.Post("enter_map", new { map_id = map });
        var gone = seen.Get<MapDelete>("map_delete")!.ItemIdLists ?? [];
        return ([.. seen.Get<MapData>("map_data")!.mapItems.Where(it => !gone.Contains(it.ItemId))], gone);
    }
}
