/*
 * Checks on the server how one player helps to load the ships of neighbours that the game plays:
 * who may load which place, what it costs, what thanks come back and how many places a day allows.
 * Robin sends the requests through Ask and Load, and ShipOf reads a ship before and after. The
 * vouchers given at the start pay for the loads, so what is left in the bag shows how often the
 * server has charged.
 */
using Player;
using QuayMeadow.Server.Tests;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Neighbours whom the game plays leave places of their ship open for help.</summary>
public sealed class HelpingTests : IDisposable
{
    private const int Ada = 2, Voucher = 10000, Clover = 11001, Neighbourly = 11, SomebodyWasQuicker = 2006, EnoughForToday = 6006;

    private readonly GameFixture game = new GameFixture().Login();
    private readonly TestPlayer robin;

    public HelpingTests()
    {
        robin = game.Meet();
        Assert.Equal(200, Ask("gm", new { gm = $"give {Voucher} 40" }).Code);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Whoever_fills_a_place_finds_a_clover_in_the_letter_of_thanks()
    {
        var ship = ShipOf(Ada);
        // An open place is one whose owner asks for help; the other index stands for a place that
        // is already loaded and therefore has nothing left to deliver.
        int open = ship.OrderHelps.FindIndex(static it => it.SendHelp), loaded = ship.OrderHelps.FindIndex(static it => !it.SendHelp);
        Assert.Equal(0, ship.OrderHelps[loaded].ItemNum);
        Assert.Equal(SomebodyWasQuicker, Load(Ada, loaded).Code);
        Assert.Equal(400, Load(NetworkManager.Instance.UserID, 0).Code);        // a stranger

        Reply? thanks = null;
        // the answer is lost, and the client asks again
        foreach (var _ in (int[])[1, 2]) thanks = Load(Ada, open, "load");
        // Both calls carried the same request id, so the second gets the answer of the first
        // again: one note, one step of the achievement and, below, one voucher less, 40 - 1 = 39.
        var note = Assert.Single(thanks!.Get<NoteList>("note_list")!.Notes);
        Assert.Equal((Ada, "Ada"), (note.UserId, note.UserName));
        Assert.Equal(1, thanks.Get<Player.AchievementList>("achievement_list")!.AchievementInfoes.Find(static it => it.AchId == Neighbourly)!.Progress);
        Assert.Equal((39, robin.UserId), (robin.InBag(Voucher), ShipOf(Ada).OrderHelps[open].HelpUserId));

        Assert.Equal(2, Ask("batch_claim_note").Get<NoteList>("note_list")!.Notes[0].NoteRewardStatus);
        Assert.Equal(1, robin.InBag(Clover));
        // The first claim has taken the clover, and with nothing left to claim the request is
        // refused.
        Assert.Equal(400, Ask("batch_claim_note").Code);
        game.Server.Clock.Advance(Calendar.Day);
        ship = ShipOf(Ada);
        // A new day brings the ship back with places to fill.
        Assert.Contains(ship.OrderHelps, static it => it.ItemNum > 0);
        Assert.Equal(MerchantShips.Rows, ship.RewardIds.Count);
    }

    [Fact]
    public void Ten_places_a_day_are_enough()
    {
        var codes = new List<int>();
        for (int host = 1; host <= 9; host++)
        {
            foreach (var (index, place) in ShipOf(host).OrderHelps.Index())
                if (place.ItemNum > 0) codes.Add(Load(host, index).Code);
        }
        // Nine ships offer more open places than are allowed. The first ten loads succeed, and the
        // eleventh meets the limit of the day.
        Assert.Equal([.. Enumerable.Repeat(200, 10), EnoughForToday], codes.Take(11));
        game.Server.Clock.Advance(Calendar.Day);
        Assert.Equal(200, Load(Ada, ShipOf(Ada).OrderHelps.FindIndex(static it => it.SendHelp)).Code);
    }

    /// <summary>
    /// Host 1 has its ship in another answer than the rest, under another name.
    /// </summary>
    private OrderShipInfo ShipOf(int host) => host == 1
        ? Ask("social_like_info", new { like_user_id = host }).Get<OrderShipInfo>("npc_ship_info")!
        : Ask("visit_map", new { visit_user_id = host }).Get<OrderShipInfo>("order_ship_info")!;

    /// <summary>
    /// A fresh id makes each load a request of its own; a caller that wants to repeat one passes
    /// the id itself.
    /// </summary>
    private Reply Load(int host, int index, string? request_id = null) =>
        Ask("deliver_item_ship", new { index, use_voucher = 1, help_user_id = host, request_id = request_id ?? Guid.NewGuid().ToString("N") });

    private Reply Ask(string action, object? fields = null) => GameFixture.Let(robin.Post(action, fields));
}
