/*
 * Buys gold, packs and subscriptions through the pay and gem_gift actions and checks what is
 * granted, what is refused and when it can be bought again. The purse and the packs are renewed on
 * Mondays, so the tests move the server's clock from Friday to Monday or beyond. Buys sends its
 * purchases in the order given, on which lists with repeated ids rely.
 */
using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestContent;

namespace QuayMeadow.Server.Tests;

/// <summary>It is Friday morning.</summary>
public class PurchaseTests : ServerTest
{
    private const int Gold = 1, Trial = 200, Week = 202, Pack = 301, TooEarly = 302, GemPack = 303;

    [Fact]
    public async Task A_purse_is_filled_each_Monday_and_can_be_saved_up()
    {
        await Buys("pay", (Gold, 200), (Gold, 400));
        Assert.Equal(1300, Wren.Record.GoldNum);

        Server.Clock.Advance(3 * Calendar.Day);
        // On Friday the purse paid for one Gold. Now it pays for two and a Pack, because what was
        // left has been kept.
        await Buys("pay", (Gold, 200), (Gold, 200), (Pack, 200), (Gold, 400));

        Server.Clock.Advance(3 * Calendar.Week);    // it holds no more than three
        await Buys("pay", (Gold, 200), (Gold, 200), (Gold, 200), (Gold, 400));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task What_is_asked_for_again_is_granted_and_paid_once(bool restart)
    {
        var purchase = new { id = Gold, request_id = "lost" };
        await Wren.Post("pay", purchase);
        if (restart) await Restart();
        // A client that knows just user and token repeats the request. It gets the purse as it was
        // after one payment, and 1300 is the starting 300 plus a single grant of 1000.
        var player = new TestPlayer(Server.ActionUrl) { UserId = Wren.UserId, Token = Wren.Token };

        Assert.Equal(201, (await player.Post("pay", purchase)).Get<Purse>("purse")!.Cents);
        await player.Post("player");
        Assert.Equal(1300, player.Record.GoldNum);
    }

    [Fact]
    public async Task A_standing_pack_is_sold_out_until_Monday()
    {
        int[] all = [Pack, GemPack];
        Assert.Equal(all, await Offers());
        // GemPack has not been bought yet at this point, so pay refuses it because it is sold
        // through gem_gift.
        await Buys("pay", (Pack, 200), (Pack, 400), (TooEarly, 400), (GemPack, 400));
        await Buys("gem_gift", (GemPack, 200), (GemPack, 400), (Pack, 400));
        Assert.Equal((10, 14), (Wren.InBag(Wheat), Wren.Record.GemNum));
        Assert.Empty(await Offers());

        Server.Clock.Advance(3 * Calendar.Day);
        Assert.Equal(all, await Offers());

        async Task<int[]> Offers() => (await Wren.Login("Wren's device")).Get<ResidentGiftList>("resident_gift_list")!.ResidentGiftIds ?? [];
    }

    [Fact]
    public async Task A_subscription_is_free_once_and_ends_by_itself()
    {
        int now = Server.Clock.Now;
        await Buys("pay", (Trial, 200), (Trial, 400), (Week, 200));
        Assert.Equal((now + 14 * Calendar.Day, false), (Wren.Record.VipEndTime, Wren.Record.VipFree));

        // nothing has renewed it, and the next one does not begin in the past
        Server.Clock.Advance(15 * Calendar.Day);
        await Buys("pay", (Week, 200));
        // 15 days gone plus 7 make 22; counted from the old end it would be 14 + 7 = 21.
        Assert.Equal(now + 22 * Calendar.Day, Wren.Record.VipEndTime);
    }

    private async Task Buys(string action, params (int Id, int Code)[] purchases)
    {
        // The id stands on both sides so that a failure names the purchase.
        foreach (var (id, code) in purchases) Assert.Equal((id, code), (id, (await Wren.Post(action, new { id })).Code));
    }
}
