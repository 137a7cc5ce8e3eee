/*
 * Tests workshops and whatever changes their speed or capacity: workers, gems, adverts, laboratory
 * mixtures and the academy. StartMill gives the common beginning, and Begin, Collect, AddPlace,
 * Mix and Teach post single actions whose replies Pieces turns into a list of compose items. One
 * flour takes 3 wheat and 180 seconds, and a new mill has two places in its queue; the expected
 * numbers build on that and on the 20 wheat at the start. Pieces finish by the clock alone,
 * without a request in between.
 */
using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestContent;
using static QuayMeadow.Server.Tests.TestMap;

namespace QuayMeadow.Server.Tests;

public class ComposeTests : ServerTest
{
    private const int Week = 7 * 24 * 3600;

    [Fact]
    public async Task A_workshop_makes_one_piece_after_the_other_while_nobody_looks()
    {
        var mill = await StartMill();
        int start = Server.Clock.Now;
        var pieces = Pieces(await Begin(mill), await Begin(mill));
        Assert.Equal([start + 180, start + 360], pieces.Select(it => it.EndTime));
        // The third piece finds the queue full and takes no wheat: 20 less 2 times 3 is 14.
        Assert.Equal((400, 14), ((await Begin(mill)).Code, Wren.InBag(Wheat)));

        Server.Clock.Advance(178);
        Assert.Equal(400, (await Collect(mill)).Code);
        Server.Clock.Advance(1);        // the client's clock may be a second ahead
        Assert.Equal((pieces[0].Id, 3), Pieces(await Collect(mill)).Select(it => (it.Id, it.ProductionStatus)).Single());
        Assert.Equal((1, 400), (Wren.InBag(Flour), (await Collect(mill)).Code));
        var third = Pieces(await Begin(mill)).Single();
        // The third piece waits for the second, which ends at 360, so it ends at 540 although it
        // was ordered at 179.
        Assert.Equal(start + 540, third.EndTime);

        Server.Clock.Advance(Week);
        Assert.Equal([pieces[1].Id, third.Id], Pieces(await Wren.Post("get_compose_list", new { map_id = 1 })).Select(it => it.Id));
        Assert.Equal(400, (await Wren.Post("pack_up", new { map_id = 1, item_id = mill })).Code);
        // One request collects both finished pieces, and only an empty workshop can be packed up.
        await Collect(mill);
        Assert.Equal((3, 200), (Wren.InBag(Flour), (await Wren.Post("pack_up", new { map_id = 1, item_id = mill })).Code));
    }

    [Theory]
    [InlineData(Mill, Flour, 3, 200)]
    [InlineData(Mill, Flour, 2, 400)]
    [InlineData(Mill, Bread, 3, 400)]       // a higher level
    [InlineData(Mill, Wheat, 3, 400)]       // grows elsewhere
    [InlineData(Fence, Flour, 3, 400)]
    public async Task It_makes_only_what_it_can(int building, int product, int wheat, int code)
    {
        // The hut provides the worker, so a refusal here must have another cause than a missing
        // one.
        await Place(Hut, 1, 0);
        var workshop = await Place(building, 2, 0);
        await Wren.Gets(Wheat, wheat);

        Assert.Equal(code, (await Begin(workshop, product)).Code);
        Assert.Equal(code == 200 ? wheat - 3 : wheat, Wren.InBag(Wheat));
    }

    [Fact]
    public async Task Workers_stay_with_a_workshop_as_long_as_it_works()
    {
        var (busy, idle) = (await StartMill(), await Place(Mill, 2, 1));
        await Begin(busy);
        Assert.Equal(400, (await Begin(idle)).Code);
        // The second piece joins the queue of a mill that already has its worker, so it needs no
        // other.
        Assert.Equal(200, (await Begin(busy)).Code);

        await Wren.Post("gem_buying", new { id = 9 });      // one more for two hours
        Assert.Equal(200, (await Begin(idle)).Code);
        // The lent worker's two hours are over, and all earlier pieces ended long before, so the
        // hut's worker is free for the mill that begins first.
        Server.Clock.Advance(7200);
        Assert.Equal(200, (await Begin(idle)).Code);
        Assert.Equal(400, (await Begin(busy)).Code);
    }

    /// <summary>
    /// A gem covers 60 seconds: 180 cost 3, and the 59 left after 121 still cost 1.
    /// </summary>
    [Theory]
    [InlineData(0, 3)]
    [InlineData(121, 1)]        // the last gem buys less than its share
    [InlineData(180, 3)]        // the first is ready, and the second is paid for
    public async Task Gems_finish_what_is_being_made(int passed, int gems)
    {
        var mill = await StartMill();
        // The first speed-up is free. Marking its story as finished uses that up, so that the gems
        // counted below are really charged.
        await Wren.Post("fte_save", new { p_node = Composing.FirstSpeedUpStory, s_node = 1, is_finish = 1, map_id = 1 });
        await Begin(mill);
        await Begin(mill);
        Server.Clock.Advance(passed);

        var moved = Pieces(await Wren.Post("speed_production", new { map_id = 1, item_id = mill, ad_id = 0, status = 0 }));

        Assert.Equal(20 - gems, Wren.Record.GemNum);
        // Speeding up the first piece pulls the second forward, so it begins now and ends in 180
        // seconds. When the first was ready anyway, only the second moves.
        Assert.Equal(passed == 180 ? [0] : [0, 180], moved.Select(it => it.EndTime - Server.Clock.Now));
    }

    [Fact]
    public async Task The_first_time_costs_nothing_whether_or_not_the_story_of_it_was_heard_out()
    {
        var mill = await StartMill();
        // The balance after each round: the first is free and leaves 20, the second costs the
        // usual 3.
        foreach (int gems in (int[])[20, 17])
        {
            await Begin(mill);
            Assert.Equal(200, (await Wren.Post("speed_production", new { map_id = 1, item_id = mill, ad_id = 0, status = 0 })).Code);
            // Asks for the player's data anew, so the gems compared are those the server has kept
            // and not just those of the last reply.
            await Wren.Post("player");
            Assert.Equal(gems, Wren.Record.GemNum);
        }
    }

    [Fact]
    public async Task Places_in_the_queue_are_bought_for_good_and_lent_for_a_time()
    {
        var mill = await StartMill();
        await Wren.Post("gm", new { gm = $"advert ComposeQueue {mill}" });
        Assert.Equal(400, (await AddPlace(mill, advert: 7)).Code);
        Assert.Equal(mill, Assert.Single((await AddPlace(mill, advert: 1)).Get<AdQueueTimeList>("ad_queue_time_list")!.AdQueueTimes).ItemId);
        Assert.Equal(400, (await AddPlace(mill, advert: 1)).Code);
        // The lent place counts towards the limit, so none can be bought until it has expired.
        Assert.Equal(400, (await AddPlace(mill)).Code);         // it has all that it can have
        for (int i = 0; i < 3; i++)
            Assert.Equal(200, (await Begin(mill)).Code);

        Server.Clock.Advance(1800);
        Assert.Null((await Wren.Post("delete_tmp_queue", new { map_id = 1, item_id = mill })).Get<AdQueueTimeList>("ad_queue_time_list"));
        Assert.Empty((await Collect(mill)).Get<AdQueueTimeList>("ad_queue_time_list")!.AdQueueTimes);

        // The bought place costs 5 gems and raises the queue from 2 to 3, which is also its limit.
        Assert.Equal(3, Assert.Single((await AddPlace(mill)).Get<MapData>("map_change")!.mapItems).QueueNum);
        Assert.Equal((15, 400), (Wren.Record.GemNum, (await AddPlace(mill)).Code));
    }

    [Fact]
    public async Task A_mixture_of_the_laboratory_helps_for_its_time_and_costs_once()
    {
        var mill = await StartMill();
        Assert.Equal(400, (await Mix(1)).Code);
        await Place(TestMap.Laboratory, 2, 1);
        var buff = Assert.Single((await Mix(1)).Get<BuffList>("buff_list")!.Buffs);
        // The mixture costs 2 of the 20 wheat. While it works, another of the same kind is
        // refused, and a flour takes 90 seconds instead of 180.
        Assert.Equal((1, Server.Clock.Now + 3600, 18), (buff.BuffId, buff.EndTime, Wren.InBag(Wheat)));
        Assert.Equal(400, (await Mix(1)).Code);
        Assert.Equal(400, (await Mix(2)).Code);     // there is no hen
        Assert.Equal(Server.Clock.Now + 90, Pieces(await Begin(mill)).Single().EndTime);

        await Wren.Gets(Keepsake, 1);
        Assert.Empty((await Wren.Post("laboratory_del", new { buff_id = buff.Id })).Get<BuffList>("buff_list")!.Buffs);
        await Mix(1);
        // The second mixture took the keepsake and no wheat: the 15 are the 18 from before less 3
        // for the flour.
        Assert.Equal((0, 15), (Wren.InBag(Keepsake), Wren.InBag(Wheat)));

        Server.Clock.Advance(3600);
        Assert.Empty((await Wren.Post("laboratory_info")).Get<BuffList>("buff_list")!.Buffs);
        Assert.Equal(Server.Clock.Now + 180, Pieces(await Begin(mill)).Single().EndTime);
    }

    [Fact]
    public async Task Three_mixtures_work_at_a_time()
    {
        await StartMill();
        await Place(TestMap.Laboratory, 2, 1);
        foreach (int buff in (int[])[1, 3, 4]) Assert.Equal(200, (await Mix(buff)).Code);
        // Read after the three mixtures are paid, so the next line shows that the refused fourth
        // costs nothing.
        int wheat = Wren.InBag(Wheat);
        Assert.Equal((400, wheat), ((await Mix(5)).Code, Wren.InBag(Wheat)));
        Server.Clock.Advance(3600);
        Assert.Equal(200, (await Mix(5)).Code);
    }

    [Fact]
    public async Task The_academy_teaches_only_what_the_level_allows_and_takes_more_each_time()
    {
        var mill = await StartMill();
        Assert.Equal(400, (await Teach(AcademyUpgrade.ProductTime)).Code);
        await Place(TestMap.Academy, 2, 1);
        var levels = Assert.Single((await Teach(AcademyUpgrade.ProductTime)).Get<Player.AcademyList>("academy_list")!.Academies);
        Assert.Equal((Mill, 1, 0, 18), (levels.ResourceId, levels.LevelProductTime, levels.LevelQueue, Wren.InBag(Wheat)));
        Assert.Equal(Server.Clock.Now + 90, Pieces(await Begin(mill)).Single().EndTime);

        Assert.Equal(400, (await Teach(AcademyUpgrade.ProductTime)).Code);      // the queue first
        Assert.Equal(400, (await Teach(AcademyUpgrade.Gold)).Code);
        await Teach(AcademyUpgrade.Queue);
        // The first lesson cost 2 wheat and this one 4: 18 less 3 for the flour less 4 is 11. Now
        // the level stops the next lesson, no longer the queue.
        Assert.Equal((11, 400), (Wren.InBag(Wheat), (await Teach(AcademyUpgrade.ProductTime)).Code));
        // With the piece begun above, two more fill the three places. Wheat for another would be
        // left, so the last refusal comes from the queue.
        Assert.Equal((200, 200, 400), ((await Begin(mill)).Code, (await Begin(mill)).Code, (await Begin(mill)).Code));
    }

    private Task<Reply> Teach(AcademyUpgrade upgrade) => Wren.Post("academy_update", new { resource_id = Mill, type = (int)upgrade });

    private Task<Reply> Mix(int buff) => Wren.Post("laboratory_buy", new { buff_config_id = buff });

    /// <summary>
    /// Joins the pieces of several replies in the order of the replies. A reply without a
    /// compose_list, as after a refusal, ends in an exception.
    /// </summary>
    private static List<ComposeItem> Pieces(params Reply[] replies) => [.. replies.SelectMany(it => it.Get<ComposeList>("compose_list")!.ComposeItems)];

    /// <summary>With a worker and wheat for some time.</summary>
    private async Task<int> StartMill()
    {
        // The hut comes first, as a mill cannot begin without a worker.
        await Place(Hut, 1, 0);
        await Wren.Gets(Wheat, 20);
        return await Place(Mill, 2, 0);
    }

    private async Task<int> Place(int building, int x, int y) =>
        Assert.Single((await Wren.Post("build", new { map_id = 1, x, y, resource_id = building })).Get<MapData>("map_change")!.mapItems).ItemId;

    private Task<Reply> Begin(int workshop, int product = Flour) => Wren.Post("compose", new { map_id = 1, item_id = workshop, product_id = product });

    private Task<Reply> Collect(int workshop) => Wren.Post("getting_production", new { map_id = 1, item_id = workshop });

    /// <summary>
    /// Without an advert the place is paid for with gems and stays; with one it is lent.
    /// </summary>
    private Task<Reply> AddPlace(int workshop, int advert = 0) => Wren.Post("add_queue_num", new { map_id = 1, item_id = workshop, ad_id = advert });
}
