/*
 * Tests when adverts are offered, how long they hold and what they pay for. Build sets up a pier
 * with a boat, Play lets time pass in small steps with a request after each, and Send starts a
 * trip whose waiting time an advert can end. The offer arrives in a reply as global_ad, and its id
 * goes back with the request that uses it. The clock moves when a test advances it, so limits can
 * be checked to the second.
 */
using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestContent;

namespace QuayMeadow.Server.Tests;

public class AdvertTests : ServerTest
{
    /// <summary>
    /// Both are in seconds. OneOffer is 45 minutes, the playing time after which an offer is due.
    /// </summary>
    private const int Hour = 3600, OneOffer = 45 * 60;

    private int pier;

    [Fact]
    public async Task Who_has_played_a_while_is_offered_an_advert_for_a_long_wait()
    {
        await Build();
        // After 40 minutes the trip starts without an offer. Five minutes more bring one that
        // holds for 600 seconds.
        await Play(OneOffer - 300);
        Assert.Null((await Send()).Get<GlobalAd>("global_ad"));
        var offer = (await Play(300))!;
        Assert.Equal(((int)AdsUIType.Island, 1, Server.Clock.Now + 600), (offer.AdType, offer.BuildingId, offer.Expiration));

        Assert.Equal(200, (await Hurry(offer.Id)).Code);
        // The gems are still 20, so the advert has paid for the trip. The same offer cannot be
        // used twice.
        Assert.Equal(20, Wren.Record.GemNum);
        Assert.Equal(400, (await Hurry(offer.Id)).Code);
        Assert.Null(await Play(OneOffer));          // nothing is left to wait for
    }

    [Theory]
    [InlineData(600 + AdvertOffers.Grace - 1, 200)]         // the film was begun in time
    [InlineData(600 + AdvertOffers.Grace, 400)]
    public async Task An_advert_that_was_begun_in_time_pays(int passed, int code)
    {
        await Build();
        await Play(OneOffer);
        var offer = (await Send()).Get<GlobalAd>("global_ad")!;
        Server.Clock.Advance(passed);
        Assert.Equal(code, (await Hurry(offer.Id)).Code);
    }

    [Fact]
    public async Task Who_pays_needs_no_advert()
    {
        await Build();
        await Play(OneOffer);
        Assert.Equal((int)AdsStatusType.Activate, (await Send()).Get<GlobalAd>("global_ad")!.GlobalAdStatus);
        // Status 0 without an advert id ends the wait for payment, and the open offer is withdrawn
        // in the same reply.
        var reply = await Wren.Post("pier_speed", new { pier_id = pier, ship_id = 1, status = 0 });
        Assert.Equal((int)AdsStatusType.None, reply.Get<GlobalAd>("global_ad")!.GlobalAdStatus);
    }

    [Fact]
    public async Task A_place_has_two_offers_a_day()
    {
        await Build();
        // noon, so that the day is long enough
        Server.Clock.Advance(24 * Hour - Server.Clock.Now % (24 * Hour));
        List<bool> offered = [];
        for (int i = 0; i < 4; i++)
        {
            // A round takes 45 minutes and an hour, so the first three fit into one day and the
            // third finds both offers used. The fourth begins a day later and gets one again.
            if (i == 3) Server.Clock.Advance(24 * Hour);
            await Play(OneOffer);
            offered.Add((await Send()).Get<GlobalAd>("global_ad") != null);
            Server.Clock.Advance(Hour);
            // The finished trip has to be claimed so that the ship can be sent again in the next
            // round.
            await Wren.Post("pier_claim", new { pier_id = pier, ship_id = 1 });
        }
        Assert.Equal([true, true, false, true], offered);
    }

    [Fact]
    public async Task A_gift_for_the_audience_comes_every_eight_hours_and_stays_for_two()
    {
        Assert.Equal([(1, 2), (3, 2), (4, 2), (5, 2)], Wren.Record.AdStatus.Select(static it => (it.ItemId, it.ItemNum)));
        // it came with the first login
        Assert.Equal((false, Server.Clock.Now + 2 * Hour), await Gift());
        // This is the last second in which the gift can be taken, counting the grace time. Six
        // more hours pass the eight after which the next gift comes.
        Server.Clock.Advance(2 * Hour + AdvertOffers.Grace - 1);
        Assert.Equal((200, 400, 1), ((await Claim()).Code, (await Claim()).Code, Wren.InBag(Bread)));
        Server.Clock.Advance(6 * Hour);
        Assert.True((await Gift()).IsNew);

        Task<Reply> Claim() => Wren.Post("claim_ad_reward");

        async Task<(bool IsNew, int EndTime)> Gift()
        {
            // The gift is told with the login reply, so asking for it means logging in again.
            var gift = (await Wren.Login("Wren's device")).Get<ADInfo>("ad_info")!;
            return (gift.IsNew, gift.EndTime);
        }
    }

    [Fact]
    public async Task Energy_and_workers_come_for_an_advert_and_no_gems()
    {
        // A negative amount takes energy away: from 60 it would be -57, which leaves 3.
        await Wren.Gets(ItemIds.Energy, 3 - Wren.Record.PowerNum);
        await Wren.Post("gm", new { gm = "advert Power 0" });
        // Advert 1 was made for energy, so item 17, the worker, is refused. Item 19 then adds 10
        // energy to the 3 and uses the advert up.
        Assert.Equal((400, 200, 400), ((await Buy(17, 1)).Code, (await Buy(19, 1)).Code, (await Buy(19, 1)).Code));
        Assert.Equal((20, 13), (Wren.Record.GemNum, Wren.Record.PowerNum));
        await Wren.Post("gm", new { gm = "advert Worker 0" });
        Assert.Single((await Buy(17, 2)).Get<UserWorkerList>("user_worker_list")!.UserWorkers);

        Task<Reply> Buy(int id, int advert) => Wren.Post("gem_buying", new { id, ad_id = advert });
    }

    /// <returns>What has been offered meanwhile.</returns>
    private async Task<GlobalAd?> Play(int seconds)
    {
        GlobalAd? offer = null;
        for (int i = 0; i < seconds; i += 300)
        {
            Server.Clock.Advance(300);
            offer = (await Wren.Post("enter_map", new { map_id = 1 })).Get<GlobalAd>("global_ad") ?? offer;
        }
        return offer;
    }

    /// <summary>A pier with a boat, and somebody who rows.</summary>
    private async Task Build()
    {
        pier = await Place(Trips.Pier, 1);
        await Place(TestMap.Hut, 2);
        await Wren.Post("pier_info", new { item_id = pier });
        await Wren.Gets(Egg, 2);
        await Wren.Gets(ItemIds.Gold, 1000);
        await Wren.Post("pier_unlock_island", new { pier_id = pier, island_config_id = 1 });
        Assert.Equal(200, (await Wren.Post("pier_unlock_ship", new { pier_id = pier })).Code);
        await Wren.Post("enter_map", new { map_id = 1 });
    }

    /// <summary>
    /// The reply to a building request must hold exactly one changed item, whose id is returned.
    /// The two buildings differ in x so that they do not share a place.
    /// </summary>
    private async Task<int> Place(int building, int x) =>
        Assert.Single((await Wren.Post("build", new { map_id = 1, x, y = 0, resource_id = building })).Get<MapData>("map_change")!.mapItems).ItemId;

    private async Task<Reply> Send()
    {
        var reply = await Wren.Post("pier_transport", new { pier_id = pier, ship_id = 1, island_config_id = 1 });
        // A refused trip would otherwise look like one without an offer.
        Assert.Equal(200, reply.Code);
        return reply;
    }

    private Task<Reply> Hurry(int advert) => Wren.Post("pier_speed", new { pier_id = pier, ship_id = 1, status = 1, ad_id = advert });
}
