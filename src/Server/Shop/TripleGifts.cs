using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// Three packs on offer while an event runs, one after the other; the second is free. Who has all of them gets a last reward: at once, or
/// among the prizes when they could not wait for it.
/// </summary>
internal static class TripleGifts
{
    private const string Key = "gift_continue", LastReward = "triple_gift_last_reward", Told = "triple_gift_told";

    [Hears]
    public static void OnLogin(Call call, LoggedIn _)
    {
        if (call.TripleGift() is not { } offer) return;
        GiveLastReward(call, offer);
        call.Get<StructIDNum>(offer.Run, Told).ItemNum = 0;
    }

    [Hears]
    public static void OnEnded(Call call, EventEnded deed)
    {
        if (call.TripleGiftOf(deed.Run) is { } offer) GiveLastReward(call, offer);
    }

    /// <param name="gift_id">The pack that costs nothing.</param>
    [ServerAction("free_direct")]
    public static void TakeFree(Call call, int gift_id)
    {
        var offer = call.TripleGift();
        call.Require(offer?.Row.packs[PaymentContinueConfig.Free] == gift_id, $"{gift_id} is not free");
        call.Drop(DropOutType.ClaimRewards, Take(call, offer, PaymentContinueConfig.Free));
    }

    /// <param name="id">The offer's row.</param>
    [ServerAction("direct_last_reward")]
    public static void TakeLast(Call call, int id)
    {
        var offer = call.TripleGift();
        call.Require(offer?.Row.id == id && GiveLastReward(call, offer), $"There is no last reward of {id}");
    }

    extension(Call call)
    {
        /// <returns>Whether there is still one to be taken.</returns>
        public bool TellTripleGift()
        {
            if (call.TripleGift() is not { } offer || offer.Record.Count >= offer.Row.packs.Length) return false;
            call.Reply(Key, offer.Record);
            call.Get<StructIDNum>(offer.Run, Told).ItemNum = 1;
            EventCalendar.Tell(call);
            return true;
        }

        /// <summary>Whether there is still a pack, and the client knows of it since it has logged in: before that its window would be empty.</summary>
        public bool IsTripleGiftOpen() => call.TripleGift() is { } offer && offer.Record.Count < offer.Row.packs.Length && call.Get<StructIDNum>(offer.Run, Told).ItemNum > 0;

        /// <returns>What a pack of the offer holds; null when it is none of them.</returns>
        public IEnumerable<StructIDNum>? TakeTripleGift(PaymentConfig pack) =>
            call.TripleGift() is { } offer && Array.IndexOf(offer.Row.packs, pack.id) is >= 0 and var place ? Take(call, offer, place) : null;

        /// <summary>Null when none is on offer, and without a shop, as nobody could take it.</summary>
        private TripleOffer? TripleGift() => call.Options.TestShop ? call.RunningEvents.Select(call.TripleGiftOf).FirstOrDefault(static it => it != null) : null;

        private TripleOffer? TripleGiftOf(EventRun run)
        {
            if (call.Tables.Find<PaymentContinueConfig>(run.Event.triple_gift_id) is not { } row) return null;
            var record = call.Get<GiftContinue>(run, Key);
            (record.Id, record.GiftIds, record.EndTime) = (row.id, row.packs, run.Ends);
            return new(run, row, record);
        }
    }

    /// <summary>One after the other.</summary>
    private static IEnumerable<StructIDNum> Take(Call call, TripleOffer offer, int place)
    {
        call.Require(offer.Record.Count == place, $"{offer.Record.Count} packs are taken, and {place} should be");
        offer.Record.Count++;
        call.Reply(Key, offer.Record);
        EventCalendar.Tell(call);
        return call.Tables.Find<PaymentConfig>(offer.Row.packs[place])!.Gifts;
    }

    /// <returns>Whether it was still to be had.</returns>
    private static bool GiveLastReward(Call call, TripleOffer offer)
    {
        var given = call.Get<StructIDNum>(offer.Run, LastReward);
        if (offer.Record.Count < offer.Row.packs.Length || given.ItemNum > 0) return false;
        (given.ItemId, given.ItemNum) = (offer.Row.item_id, offer.Row.item_num);
        call.GivePrize(given.ItemId, given.ItemNum);
        return true;
    }
}

/// <summary>How many packs a player has taken in one run of an event.</summary>
internal sealed record TripleOffer(EventRun Run, PaymentContinueConfig Row, GiftContinue Record);
