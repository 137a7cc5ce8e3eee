/*
 * Drives the pier of an island through the server's actions: building it, unlocking islands and
 * boats, sending a boat out, claiming what it brings, hurrying it and picking up chests. The tests
 * talk to a test server as the player Wren and compare reply codes, bag, gold and gems, and they
 * advance Server.Clock to let time pass. Build has to come before the pier requests, since it
 * stores the item id that they send. Sail adds to it and ends with boat 1 on its way to Gulls,
 * where the tests of claiming and hurrying start.
 */
using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestContent;

namespace QuayMeadow.Server.Tests;

public class PierTests : ServerTest
{
    /// <summary>
    /// Gulls and Fog are island ids, and Gulls is also the resource_id of the lessons. Hour is in
    /// seconds, the unit in which the clock is advanced.
    /// </summary>
    private const int Gulls = 1, Fog = 2, Hour = 3600;

    /// <summary>
    /// Item id the server gave the pier, 0 until Build has run. xUnit makes a new instance for each
    /// test, so nothing is carried over.
    /// </summary>
    private int pier;

    [Fact]
    public async Task A_boat_comes_back_with_what_its_island_gives()
    {
        await Sail(Keepsake);
        // Wren starts with 300 gold, so everything Sail paid for took 20 together. The Keepsake
        // leaves the bag on departure, not on return.
        Assert.Equal((280, 0), (Wren.Record.GoldNum, Wren.InBag(Keepsake)));
        // A claim is refused after 3598 seconds and accepted after 3599, one second before the
        // full hour.
        Server.Clock.Advance(Hour - 2);
        Assert.Equal(400, (await Claim()).Code);
        Server.Clock.Advance(1);

        var boat = Assert.Single(PierIn(await Claim()).Ships);

        // no luck with the milk; the bread was in the Captain's Box
        Assert.Equal([(Wheat, 4), (Milk, 0), (Egg, 1), (Bread, 1)], boat.Rewards.Select(static it => (it.ItemId, it.ItemNum)));
        Assert.Equal((0, 0, 4, 0, 1, 1), (boat.IslandConfigId, boat.FinishTime, Wren.InBag(Wheat), Wren.InBag(Milk), Wren.InBag(Egg), Wren.InBag(Bread)));
        Assert.Equal(400, (await Claim()).Code);
        Assert.Empty((await Look()).Ships[0].Rewards);
    }

    [Fact]
    public async Task Only_what_is_paid_for_sails()
    {
        await Build();
        Assert.Equal(400, (await Open(Gulls)).Code);
        await Wren.Gets(Egg, 4);
        // Fog is refused although four eggs are there. Gulls takes two of them, and the second
        // attempt finds it open already. The elements of a tuple are evaluated from left to right,
        // so this is also the order of the requests.
        Assert.Equal((400, 200, 400, 2), ((await Open(Fog)).Code, (await Open(Gulls)).Code, (await Open(Gulls)).Code, Wren.InBag(Egg)));

        // Gulls is open by now, so the first refusal is for want of a boat. One boat is allowed at
        // first, and the 15 Exp below make room for one more.
        Assert.Equal((400, 200, 400), ((await Send()).Code, (await AddBoat()).Code, (await AddBoat()).Code));
        await Wren.Gets(ItemIds.Exp, 15);
        Assert.Equal((200, 400), ((await AddBoat()).Code, (await AddBoat()).Code));

        // one who rows is enough for one boat
        Assert.Equal((400, 400, 200, 400, 400), ((await Send(island: Fog)).Code, (await Send(with: Wheat)).Code, (await Send()).Code, (await Send()).Code, (await Send(ship: 2)).Code));
    }

    [Fact]
    public async Task Lessons_make_trips_shorter_and_all_finds_certain_but_the_box()
    {
        await Place(TestMap.Academy, 2, 1);
        await Wren.Gets(Wheat, 4);
        Assert.Equal(400, (await Learn(AcademyUpgrade.PierTime)).Code);     // nobody has been there
        await Build();
        await Wren.Gets(Egg, 2);
        await Open(Gulls);
        await AddBoat();
        // The replies to these two lessons are not checked. If one were refused, it would show in
        // the claim below, as a trip not yet over or as missing finds.
        await Learn(AcademyUpgrade.PierTime);
        await Learn(AcademyUpgrade.PierRare);
        await Send();
        Server.Clock.Advance(Hour / 2);
        // Half an hour is enough now. Milk, which came to 0 on the plain trip, is found too, and
        // the list has three entries because there was no box.
        Assert.Equal([4, 9, 9], PierIn(await Claim()).Ships[0].Rewards.Select(static it => it.ItemNum));

        Task<Reply> Learn(AcademyUpgrade upgrade) => Wren.Post("academy_update", new { resource_id = Gulls, type = (int)upgrade });
    }

    /// <summary>
    /// The prices fit one gem for each ten minutes begun: 3600 seconds left cost 6 of the 20 gems,
    /// 1799 left cost 3. With Bread as cost_id the item is used up in place of gems, and Wheat is
    /// not accepted.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 200, 14, 1)]
    [InlineData(1801, 0, 200, 17, 1)]
    [InlineData(Hour, 0, 400, 20, 1)]           // it is back
    [InlineData(0, Bread, 200, 20, 0)]
    [InlineData(0, Wheat, 400, 20, 1)]
    public async Task A_trip_can_be_cut_short(int passed, int cost_id, int code, int gems, int winds)
    {
        await Sail();
        await Wren.Gets(Bread, 1);
        Server.Clock.Advance(passed);

        Assert.Equal(code, (await Wren.Post("pier_speed", new { pier_id = pier, ship_id = 1, status = 0, cost_id })).Code);

        Assert.Equal((gems, winds), (Wren.Record.GemNum, Wren.InBag(Bread)));
        // A hurried boat can be claimed at once, and so can one whose hour has passed, although
        // hurrying it was refused. After the refused Wheat the boat is still out.
        Assert.Equal(code == 200 || passed == Hour ? 200 : 400, (await Claim()).Code);
    }

    [Theory]
    [InlineData(1, 0, 200, Flour, 20)]
    [InlineData(2, 0, 400, Bread, 20)]          // not for nothing
    [InlineData(2, 1, 200, Bread, 5)]
    [InlineData(2, 2, 200, 0, 20)]              // left alone, it drifts on
    public async Task Chests_drift_by_a_few_times_a_day(int chest, int c, int code, int found, int gems)
    {
        await Build();
        Assert.Equal(code, (await Take()).Code);
        Assert.Equal((code == 200 && found != 0 ? 1 : 0, gems), (Wren.InBag(found), Wren.Record.GemNum));
        // The rest runs for the first and the last row. The next chest is refused at once and
        // granted 3601 seconds later, but after another such wait a third is refused, so the limit
        // is two until a further 24 hours have passed.
        if (code != 200 || c == 1) return;

        Assert.Equal(400, (await Take()).Code);
        Server.Clock.Advance(Hour + 1);
        Assert.Equal(200, (await Take()).Code);
        Server.Clock.Advance(Hour + 1);
        Assert.Equal(400, (await Take()).Code);
        Server.Clock.Advance(24 * Hour);
        Assert.Equal(200, (await Take()).Code);

        Task<Reply> Take() => Wren.Post("pier_claim_chest", new { chest_id = chest, c });
    }

    private static Player.Pier PierIn(Reply reply) => reply.Get<Player.Pier>("pier")!;

    /// <summary>A pier, and a hut for one who rows.</summary>
    private async Task Build()
    {
        pier = await Place(Trips.Pier, 1);
        await Place(TestMap.Hut, 2);
        await Look();
    }

    /// <summary>
    /// Opening Gulls uses up the two eggs. The argument is the id of an item that goes along, with
    /// 0 for none.
    /// </summary>
    private async Task Sail(int with = 0)
    {
        await Build();
        await Wren.Gets(Egg, 2);
        await Wren.Gets(Keepsake, 1);
        await Open(Gulls);
        await AddBoat();
        Assert.Equal(200, (await Send(with: with)).Code);
    }

    /// <summary>
    /// Returns the id of the one item the build changed; the test fails here if the reply reports
    /// none or several.
    /// </summary>
    private async Task<int> Place(int building, int x, int y = 0) =>
        Assert.Single((await Wren.Post("build", new { map_id = 1, x, y, resource_id = building })).Get<MapData>("map_change")!.mapItems).ItemId;

    private async Task<Player.Pier> Look() => PierIn(await Wren.Post("pier_info", new { item_id = pier }));

    private Task<Reply> Open(int island) => Wren.Post("pier_unlock_island", new { pier_id = pier, island_config_id = island });

    private Task<Reply> AddBoat() => Wren.Post("pier_unlock_ship", new { pier_id = pier });

    private Task<Reply> Send(int ship = 1, int island = Gulls, int with = 0) =>
        Wren.Post("pier_transport", new { pier_id = pier, ship_id = ship, island_config_id = island, addition_item_id = with });

    private Task<Reply> Claim() => Wren.Post("pier_claim", new { pier_id = pier, ship_id = 1 });
}
