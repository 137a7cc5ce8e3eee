using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Being a VIP for some time. Each subscription ends by itself.</summary>
internal static class Subscriptions
{
    private const int OfferedFrom = 7;

    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => call.RenewVipOffer();

    [Hears]
    public static void OnLevel(Call call, LevelReached _) => call.RenewVipOffer();

    extension(Call call)
    {
        /// <summary>From now on, or from the end of the last one.</summary>
        public void Subscribe(PaymentConfig offer)
        {
            var player = call.Player;
            call.Require(offer.offer_num > 0, $"{offer.id} would have to be ended by hand");
            call.Require(offer.price > 0 || player.VipFree, "The trial is over");
            player.VipEndTime = Math.Max(player.VipEndTime, call.Now) + offer.offer_num * Calendar.Day;
            call.RenewVipOffer();
            call.Reply("player", player);
        }

        private void RenewVipOffer()
        {
            var player = call.Player;
            player.VipShow = call.Options.TestShop && player.Level >= OfferedFrom;
            // who has never been one may try it
            player.VipFree = player.VipEndTime == 0;
        }
    }
}
