/*
 * Plays the map through posted actions: clearing things with energy, lifting fog, opening chests,
 * letting things grow back and moving between maps. Mine, OpenChest and Enter wrap the three
 * actions used throughout, while FogOf and Times boil a reply down to a value that is easy to
 * compare. The ids come from TestMap, and one id can stand on several maps, so the map id goes
 * along with it. Tests that restart the server check that cleared things and lifted fog are kept
 * per player and map.
 */
using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestContent;
using static QuayMeadow.Server.Tests.TestMap;

namespace QuayMeadow.Server.Tests;

public class MapTests : ServerTest
{
    /// <summary>
    /// Wren starts with 60 energy. Power beyond what a thing still costs is cut down before the
    /// energy is checked: 61 on the oak is accepted although she has 60, takes 20, and the level it
    /// brings gives 20 back. A power of 0 or less, or a thing that cannot be cleared, is refused
    /// and costs nothing.
    /// </summary>
    [Theory]
    [InlineData(Grass, 1, 200, 59)]
    [InlineData(Grass, 9, 200, 59)]         // no more than it takes
    [InlineData(Grass, 0, 400, 60)]
    [InlineData(Grass, -5, 400, 60)]
    [InlineData(Oak, 61, 200, 60)]          // its fog is thin; it takes 20, and the new level gives as much
    [InlineData(FarTree, 1, 400, 60)]       // under thick fog
    [InlineData(Tent, 1, 400, 60)]
    [InlineData(77, 1, 400, 60)]
    public async Task Clearing_takes_energy(int item, int power, int code, int energy)
    {
        Assert.Equal(code, (await Mine(item, power)).Code);
        Assert.Equal(energy, Wren.Record.PowerNum);
    }

    [Fact]
    public async Task What_is_begun_can_be_finished_later()
    {
        var begun = await Mine(Oak, 14);
        var left = Assert.Single(begun.Get<MapData>("map_change")!.mapItems);
        // 20 - 14 = 6 are left, and neither wheat nor a drop comes before the rest is paid.
        Assert.Equal((Oak, 6, 0), (left.ItemId, left.LeftCost, Wren.InBag(Wheat)));
        Assert.Null(begun.Get<DropOut>("drop_out"));

        // Offers 20 where 6 are missing. The experience below is still 20, the whole cost of the
        // oak.
        var done = await Mine(Oak, 20);

        Assert.Equal([Oak], done.Get<MapDelete>("map_delete")!.ItemIdLists!);
        Assert.Equal((2, Wheat), (done.Get<DropOut>("drop_out")!.Type, Assert.Single(done.Get<DropOut>("drop_out")!.ItemDrops).ItemId));
        Assert.Equal((20, 1), (Wren.Record.Exp, Wren.InBag(Wheat)));
        Assert.Equal(400, (await Mine(Oak, 1)).Code);
    }

    [Fact]
    public async Task Without_the_energy_nothing_happens()
    {
        await Mine(Oak, 10);
        // 60 - 10 - 46 leaves 4 energy, less than the 10 asked for next. The answer is 555 rather
        // than the 400 of other refusals, and the oak keeps the 10 it still costs.
        await Wren.Gets(ItemIds.Energy, -46);
        Assert.Equal(555, (await Mine(Oak, 10)).Code);
        Assert.Equal(10, Assert.Single((await Enter(1)).Get<MapData>("map_data")!.mapItems).LeftCost);
    }

    [Fact]
    public async Task Fog_lifts_as_far_as_nothing_holds_it_and_never_comes_back()
    {
        // Each digit is one square of 4 by 4 cells, so a map of 24 by 4 has six, and 0 means
        // clear.
        Assert.Equal("022222", await FogOf(1));
        await Mine(Oak, 20);
        Assert.Equal("000022", await FogOf(1));      // over empty ground up to the next tree
        // Fog is kept per map, so what was cleared on map 1 leaves map 2 as it was.
        Assert.Equal("022222", await FogOf(2));

        await Mine(FarTree, 1);
        Assert.Equal("000002", await FogOf(1));      // the bridge holds the rest
    }

    [Fact]
    public async Task Who_buys_goods_says_so_when_the_fog_lifts()
    {
        // Clearing the grass lifts no fog, so nobody is announced. The oak uncovers Marla. The far
        // tree lifts fog as well, but there is no buyer to tell of, and the list is missing rather
        // than empty.
        Assert.Null((await Mine(Grass, 1)).Get<BusinessmanList>("businessman_list"));
        var met = Assert.Single((await Mine(Oak, 20)).Get<BusinessmanList>("businessman_list")!.BusinessmanInfoes);
        Assert.Equal((Marla, 3), (met.BusinessmanId, met.SaleInfoes![0]));
        Assert.Null((await Mine(FarTree, 1)).Get<BusinessmanList>("businessman_list"));
    }

    /// <summary>
    /// The length has to fit the map: four characters of Base64 hold 3 bytes and are refused, eight
    /// hold the 6 that map 1 needs. Even when accepted, just the fifth square lifts, because the
    /// server goes by the story's steps and not by what the client claims.
    /// </summary>
    [Theory]
    [InlineData("AAAA", 400, "022222")]                 // of another map
    [InlineData("AAAAAAAA", 200, "022202")]             // all is clear, says the client
    [InlineData("AgICAgIC", 400, "022222")]
    public async Task A_story_lifts_only_the_fog_that_its_steps_name(string seen, int code, string fog)
    {
        Assert.Equal(code, (await Wren.Post("fog_update", new { map_id = 1, fog_data = seen })).Code);
        Assert.Equal(fog, await FogOf(1));
        // Sending the same again is refused in all three cases, also after a success, since
        // nothing is left to lift.
        Assert.Equal(400, (await Wren.Post("fog_update", new { map_id = 1, fog_data = seen })).Code);
    }

    [Fact]
    public async Task A_story_that_has_begun_clears_and_has_lead_whom_it_names()
    {
        object oak = new { map_id = 1, item_id = Oak }, grass = new { map_id = 1, item_id = Grass }, marla = new { map_id = 1, main_actors = "201" };
        Assert.Equal((400, 400), ((await Wren.Post("change_by_client", oak)).Code, (await Wren.Post("update_main_actor", marla)).Code));
        // Marks the story as begun. The same oak and actor that were refused before are accepted
        // from here on, while grass and actor 202, which it does not name, stay refused.
        await Wren.Post("fte_save", new { p_node = 70001, s_node = 1, is_finish = 0, map_id = 1 });
        Assert.Equal((400, 400), ((await Wren.Post("change_by_client", grass)).Code, (await Wren.Post("update_main_actor", new { map_id = 1, main_actors = "202" })).Code));

        var cleared = await Wren.Post("change_by_client", oak);
        Assert.Equal([Oak], cleared.Get<MapDelete>("map_delete")!.ItemIdLists!);
        // Cleared by the story, the oak gives no wheat, yet the fog lifts just as far as when it
        // is mined.
        Assert.Equal((0, "000022"), (Wren.InBag(Wheat), await FogOf(1)));
        Assert.Equal("201", (await Wren.Post("update_main_actor", marla)).Get<MapInfoList>("map_info_list")!.MapInfoes.Find(it => it.MapId == 1)!.MainActors);
        Assert.Equal("201", (await Wren.Post("refresh_map", new { })).Get<MapInfoList>("map_info_list")!.MapInfoes.Find(it => it.MapId == 1)!.MainActors);
    }

    [Fact]
    public async Task Some_things_grow_back()
    {
        var picked = await Mine(Berries, 3);
        // The reply names the moment when the berries are ripe again, an hour ahead, and already
        // shows their full cost of 3. Until that very second they are refused.
        Assert.Equal((Berries, Server.Clock.Now + 3600), Times(picked));
        Assert.Equal(3, Assert.Single(picked.Get<MapData>("map_change")!.mapItems).LeftCost);
        Assert.InRange(Wren.InBag(Wheat), 2, 4);

        Server.Clock.Advance(3599);
        Assert.Equal(400, (await Mine(Berries, 3)).Code);
        Server.Clock.Advance(1);
        Assert.Equal(200, (await Mine(Berries, 3)).Code);
    }

    /// <summary>
    /// Each started 600 seconds cost one of the 20 gems. With 600 left (3000 passed) that is 1 gem,
    /// with 601 left it is 2. At 3600 the berries are ripe, so the request is refused and no gem is
    /// spent.
    /// </summary>
    [Theory]
    [InlineData(3599, 19)]      // the last second costs a whole gem
    [InlineData(3000, 19)]
    [InlineData(2999, 18)]
    [InlineData(3600, 20)]      // nothing left to skip
    public async Task Gems_skip_the_rest_of_the_time(int passed, int gems)
    {
        await Mine(Berries, 3);
        Server.Clock.Advance(passed);

        var skipped = await Wren.Post("speed_infinite", new { map_id = 1, item_id = Berries });

        Assert.Equal((gems == 20 ? 400 : 200, gems), (skipped.Code, Wren.Record.GemNum));
        Assert.Equal(200, (await Mine(Berries, 3)).Code);
    }

    [Fact]
    public async Task A_chest_gives_once_what_it_holds()
    {
        Assert.Equal(400, (await OpenChest(GuardedChest)).Code);     // grass in front of it
        Assert.Equal(400, (await OpenChest(FarChest)).Code);
        await Mine(Grass, 1);

        var opened = await OpenChest(GuardedChest);

        // Type is 1 for a chest, where a cleared thing reports 2.
        Assert.Equal((1, 2), (opened.Get<DropOut>("drop_out")!.Type, opened.Get<DropOut>("drop_out")!.ItemDrops.Count));
        Assert.Equal([GuardedChest], opened.Get<MapDelete>("map_delete")!.ItemIdLists!);
        Assert.Equal((350, 2, "receive_chest"), (Wren.Record.GoldNum, Wren.InBag(Wheat), Wren.Record.Action));
        Assert.Equal(400, (await OpenChest(GuardedChest)).Code);
    }

    [Fact]
    public async Task A_chest_can_lie_buried()
    {
        var chest = Assert.Single((await Mine(Mound, 2)).Get<MapData>("map_change")!.mapItems);

        Assert.Equal(((int)OBJECT_TYPE.CHEST, 80001, 1, 2, 2), (chest.ResourceType, chest.ChestId, chest.ResourceId, chest.X, chest.Y));
        // Things that appear during play get ids from a million up, so the chest must be opened by
        // the id in the reply.
        Assert.True(chest.ItemId >= 1_000_000);
        Assert.Equal(200, (await OpenChest(chest.ItemId)).Code);
    }

    [Fact]
    public async Task What_is_cleared_or_opened_can_turn_into_other_things_and_change_others()
    {
        var dug = await Mine(Barrow, 2);
        // Clearing the barrow takes the tent away too. In its place come a gazebo and a chest,
        // both at 3, 3, and a change reaches a thing at 0, 0.
        Assert.Equal([Barrow, Tent], dug.Get<MapDelete>("map_delete")!.ItemIdLists!);
        var left = dug.Get<MapData>("map_change")!.mapItems;
        Assert.Equal([(Gazebo, 0, 3, 3), (2, 80002, 3, 3), (30001, 0, 0, 0)], left.Select(it => (it.ResourceId, it.ChestId, it.X, it.Y)));

        // left[1] is the chest from the list above. What it turns into can be cleared in its turn,
        // which shows that the new id is kept by the server.
        var grass = Assert.Single((await OpenChest(left[1].ItemId)).Get<MapData>("map_change")!.mapItems);
        Assert.Equal((30001, 1), (grass.ResourceId, grass.LeftCost));
        Assert.Equal(200, (await Mine(grass.ItemId, 1)).Code);
    }

    [Fact]
    public async Task Maps_open_with_the_level_and_stay_as_they_were_left()
    {
        Assert.Equal(400, (await Enter(3)).Code);
        // The oak's 20 experience bring level 2, which opens map 3. EnterLevel below records that
        // level.
        var risen = await Mine(Oak, 20);
        Assert.Equal([1, 2, 3], risen.Get<MapInfoList>("map_info_list")!.MapInfoes.Select(it => it.MapId));

        var there = await Enter(3);
        var been = there.Get<MapInfoList>("map_info_list")!.MapInfoes.Find(it => it.MapId == 3)!;
        Assert.Equal((true, 2, MapStatus.UnLocked), (been.IsEnter, been.EnterLevel, been.MapState));
        Assert.Equal([20200, 20152], there.Get<MapData>("map_data")!.Buildings!);
        Assert.Empty(there.Get<MapDelete>("map_delete")!.ItemIdLists ?? []);
        await Mine(Grass, 1, map: 3);

        // Grass is cleared on map 3 and the oak on map 1 before the restart. Logging in with the
        // same device name finds the same player, and CurrentMap is read before entering a map
        // could change it.
        await Server.DisposeAsync();
        Server = await Start();
        var back = new TestPlayer(Server.ActionUrl);
        await back.Login("Wren's device");
        await back.Post("player");
        Assert.Equal(3, back.Record.CurrentMap);
        var (home, cove) = (await back.Post("enter_map", new { map_id = 1 }), await back.Post("enter_map", new { map_id = 3 }));
        Assert.Equal([Oak], home.Get<MapDelete>("map_delete")!.ItemIdLists!);
        Assert.Equal([Grass], cove.Get<MapDelete>("map_delete")!.ItemIdLists!);
    }

    [Fact]
    public async Task What_was_clear_stays_clear_when_the_map_has_grown()
    {
        await Mine(Oak, 20);
        string before = await FogOf(1);
        Assert.StartsWith("000", before);
        await Server.DisposeAsync();
        string scene = $"{ContentFolder}/SavedMap/scene_map_1";
        // Replace leaves the text as it is when it finds no match, so the scene has to contain
        // exactly this wording or the map stays small.
        File.WriteAllText(scene, File.ReadAllText(scene).Replace("\"width\": 24, \"height\": 4", "\"width\": 32, \"height\": 8"));
        File.WriteAllBytes($"{ContentFolder}/SavedMap/fog_data_1", [0, 2, 2, 2, 2, 2, 2, 2, .. Enumerable.Repeat((byte)2, 8)]);
        File.WriteAllBytes($"{ContentFolder}/SavedMap/block_data_1", new byte[32 * 8]);

        // The second round checks that growing is done once and that the grown fog survives
        // another start.
        for (int i = 0; i < 2; i++)
        {
            await Restart();
            Wren = new TestPlayer(Server.ActionUrl) { UserId = Wren.UserId, Token = Wren.Token };
            // The old six digits stay in front, two more follow for the wider row, and eight make
            // up the new second row.
            Assert.Equal(before + "22" + "22222222", await FogOf(1));
        }
        await Wren.Gets(ItemIds.Energy, 50);
        Assert.Equal(200, (await Mine(FarTree, 1)).Code);
        Assert.Equal(new string('0', 16), await FogOf(1));      // the new land opens like the old
    }

    [Fact]
    public async Task Another_players_home_can_be_seen()
    {
        await Mine(Grass, 1);
        await Mine(Berries, 3);
        var other = new TestPlayer(Server.ActionUrl);
        await other.Login("another device");

        var seen = await other.Post("visit_map", new { visit_user_id = Wren.UserId });
        // Marla is among the missing things although Wren never cleared her, so a visitor does not
        // see her.
        Assert.Equal([Grass, Marla], seen.Get<MapDelete>("map_delete")!.ItemIdLists!);
        Assert.Equal((Berries, Server.Clock.Now + 3600), Times(seen));

        // at home the same berries are ripe, and the client hears of it
        Assert.Equal((Berries, 0), Times(await other.Post("enter_map", new { map_id = 1 })));
        Assert.Equal(400, (await other.Post("visit_map", new { visit_user_id = 77 })).Code);
    }

    /// <summary>The icons that fly from there bring it, and experience has none.</summary>
    [Fact]
    public async Task What_a_cleared_thing_gives_waits_for_its_icons()
    {
        // Action is the chest's name although the request was "mine".
        var record = (await Mine(TestMap.Grass, 1)).Get<Player.Player>("player")!;
        Assert.Equal(("receive_chest", false), (record.Action, record.ChangePlayers.Exists(static it => it.ItemId == ItemIds.Exp)));
    }

    private Task<Reply> Mine(int item, int power, int map = 1) => Wren.Post("mine", new { map_id = map, item_id = item, mine_power = power });

    private Task<Reply> OpenChest(int item) => Wren.Post("receive_chest", new { map_id = 1, item_id = item });

    private Task<Reply> Enter(int map) => Wren.Post("enter_map", new { map_id = map });

    /// <summary>
    /// Enters the map to read its fog, so the map must be open to Wren and becomes her current one.
    /// Joining the bytes works as one digit per square because each value is below 10.
    /// </summary>
    private async Task<string> FogOf(int map) => string.Concat(Convert.FromBase64String((await Enter(map)).Get<MapData>("map_data")!.FogData));

    /// <summary>
    /// Gives (0, 0) unless exactly one thing is growing back, so (Berries, 0) still means that the
    /// berries were named.
    /// </summary>
    private static (int, int) Times(Reply reply) => reply.Get<InfiniteList>("infinite_list")!.Infinites is [var one] ? (one.ItemId, one.RepairTime) : default;
}
