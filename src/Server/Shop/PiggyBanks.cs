using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What a player has saved in one run of an event.</summary>
/// <param name="Energy">Spent since the last gem that energy has brought.</param>
internal sealed record Savings(PiggyBankConfig Row, PiggyBank Record, KeptNumber Energy);

/// <summary>A bank that comes with an event: whatever the player does puts something in. Who buys it has all that, and it begins anew.</summary>
internal static class PiggyBanks
{
    private const string Key = "piggy_bank";

    [ServerAction("piggy_bank")]
    public static void Tell(Call call)
    {
        if (call.Savings() is { } savings) call.Reply(Key, savings.Record);
    }

    [Hears]
    public static void OnBegan(Call call, EventBegan deed)
    {
        if (deed.Run.Event.piggy_bank_id == 0 || call.Savings() is not { } savings) return;
        if (call.Options.Plenty) savings.Record.Progress = (savings.Row.Min + savings.Row.Max) / 2;
        Tell(call);
    }

    [Hears]
    public static void OnSpent(Call call, Spent deed)
    {
        if (deed.ItemId != ItemIds.Energy || call.Savings() is not { } savings) return;
        var (gems, rest) = Math.DivRem(savings.Energy.Value + deed.Count, savings.Row.power_step);
        savings.Energy.Value = rest;
        PutIn(call, savings, gems);
    }

    [Hears]
    public static void OnDid(Call call, Did deed)
    {
        if (deed.Kind != GoalKind.FillOrder || call.Savings() is not { } savings) return;
        PutIn(call, savings, deed.Target switch
        {
            Orders.Board => savings.Row.order_board_step,
            Trains.Station => savings.Row.order_train_step,
            MerchantShips.Harbour => savings.Row.order_ship_step,
            _ => 0,
        });
    }

    extension(Call call)
    {
        /// <summary>Breaks the bank open, if it is what has been paid for.</summary>
        public bool OpenPiggyBank(PaymentConfig offer)
        {
            if (call.Savings() is not { } savings || savings.Row.payGoodsId != offer.id) return false;
            call.Require(savings.Record.Progress >= savings.Row.Min, $"{savings.Record.Progress} is not enough to open it");
            // it breaks first
            call.Drop(DropOutType.ClaimRewardsDelay2, [new StructIDNum { ItemId = savings.Row.SavedItem, ItemNum = savings.Record.Progress }]);
            savings.Record.Progress = 0;
            Tell(call);
            return true;
        }

        /// <summary>Null when no event brings a bank, and without a shop, as nobody could open it.</summary>
        private Savings? Savings()
        {
            var run = call.Options.TestShop ? call.RunningEvents.FirstOrDefault(static it => it.Event.piggy_bank_id != 0) : default;
            if (run.Event == null) return null;
            var record = call.Get<PiggyBank>(run, Key);
            (record.ConfigId, record.EndTime) = (run.Event.piggy_bank_id, run.Ends);
            return new(call.Tables.Find<PiggyBankConfig>(record.ConfigId)!, record, call.Get<KeptNumber>(run, "piggy_bank_energy"));
        }
    }

    private static void PutIn(Call call, Savings savings, int gems)
    {
        if (gems == 0 || savings.Record.Progress >= savings.Row.Max) return;
        savings.Record.Progress = Math.Min(savings.Row.Max, savings.Record.Progress + gems);
        Tell(call);
    }
}
