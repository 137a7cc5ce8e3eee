using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Gift packs that stand in the shop. Each is sold once a week, to whoever can use all that it holds.</summary>
internal static class StandingGifts
{
    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => call.TellStandingGifts();

    [Hears]
    public static void OnLevel(Call call, LevelReached _) => call.TellStandingGifts();

    extension(Call call)
    {
        /// <returns>Whether it stood there.</returns>
        public bool TakeStandingGift(PaymentConfig pack)
        {
            if (!call.OnSale().Contains(pack.id)) return false;
            call.Bought().Ids.Add(pack.id);
            call.TellStandingGifts();
            return true;
        }

        public bool CanUse(StructIDNum goods) => call.Tables.Find<ItemConfig>(goods.ItemId) is not { } item || item.unlock <= call.Player.Level;

        private void TellStandingGifts() => call.Reply("resident_gift_list", new ResidentGiftList { ResidentGiftIds = [.. call.OnSale()] });

        // without a shop nobody could take them
        private IEnumerable<int> OnSale() => !call.Options.TestShop ? [] : call.Tables.Numbers("resident_gifts").Except(call.Bought().Ids)
            .Where(id => call.Tables.Find<PaymentConfig>(id) is { } pack && pack.Gifts.All(call.CanUse));

        private BoughtGifts Bought()
        {
            var bought = call.Get<BoughtGifts>("bought_gifts");
            if (bought.WeekEnds <= call.Now)
            {
                bought.Ids.Clear();
                bought.WeekEnds = Calendar.EndOfWeek(call.Now);
            }
            return bought;
        }
    }
}
