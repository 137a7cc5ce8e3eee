/*
 * Checks what gems and money buy in the shop. Each test starts from the new player's 20 gems, 60
 * energy and 300 gold, sends a purchase and compares the record afterwards. A refused purchase
 * must leave that record as it was.
 */
using Player;
using static QuayMeadow.Server.Tests.TestContent;

namespace QuayMeadow.Server.Tests;

public class ShopTests : ServerTest
{
    [Theory]
    [InlineData(1, 200, 12, 80, 0)]
    [InlineData(6, 200, 15, 60, 3)]
    [InlineData(14, 400, 20, 60, 0)]        // Silas is hired at his market
    [InlineData(19, 400, 20, 60, 0)]        // only for an advert
    [InlineData(77, 400, 20, 60, 0)]
    public async Task Gems_buy_what_is_on_offer(int id, int code, int gems, int energy, int wheat)
    {
        var reply = await Wren.Post("gem_buying", new { id });

        // Offer 1 gives 20 energy for 8 gems, and offer 6 gives 3 wheat for 5.
        Assert.Equal((code, gems, energy, wheat), (reply.Code, Wren.Record.GemNum, Wren.Record.PowerNum, Wren.InBag(Wheat)));
        Assert.Equal(id == 1 ? 1 : 0, reply.Get<SingleUse>("single_use")?.BuyPowerCount ?? 0);
    }

    [Fact]
    public async Task Who_has_too_few_gems_gets_nothing()
    {
        // Leaves 7 gems, one short of the price of 8.
        await Wren.Gets(1, -13);
        Assert.Equal(400, (await Wren.Post("gem_buying", new { id = 1 })).Code);
        Assert.Equal((7, 60), (Wren.Record.GemNum, Wren.Record.PowerNum));
    }

    [Fact]
    public async Task Hired_workers_stay_for_their_hours()
    {
        var hired = (await Wren.Post("gem_buying", new { id = 9 })).Get<UserWorkerList>("user_worker_list");
        // The clock stands still at 1,800,000,000, so the end is exact: 7200 seconds, or two
        // hours, later.
        Assert.Equal([(1, 1_800_007_200)], hired!.UserWorkers.Select(it => (it.WorkerNum, it.Timestamp)));
    }

    [Theory]
    [InlineData(true, 1, 200, 1300)]
    [InlineData(true, 199, 400, 300)]
    [InlineData(false, 1, 400, 300)]        // no store has sold anything
    public async Task Only_a_test_shop_gives_for_nothing(bool testShop, int id, int code, int gold)
    {
        await Server.DisposeAsync();
        // The flag sets both Developer and TestShop. The data stays, so Wren's id and token still
        // hold.
        Server = await Start(developer: testShop);
        var player = new TestPlayer(Server.ActionUrl) { UserId = Wren.UserId, Token = Wren.Token };

        Assert.Equal(code, (await player.Post("pay", new { id })).Code);
        // A refused payment tells the new client nothing of its gold, so the player is asked for
        // first.
        await player.Post("player");
        Assert.Equal(gold, player.Record.GoldNum);
    }
}
