/*
 * Brings the purse up to date whenever it is used: login and payment both go through Purse(),
 * which recounts the cents before they are shown or spent.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The play money of each player, which the test shop takes in place of real one.</summary>
internal static class Purses
{
    [Hears]
    public static void OnLogin(Call call, LoggedIn _)
    {
        if (call.Options.TestShop) call.Reply("purse", call.Purse());
    }

    extension(Call call)
    {
        public void PayFromPurse(int cents)
        {
            var purse = call.Purse();
            call.Require(cents <= purse.Cents, $"{cents} cents are more than the {purse.Cents} in the purse");
            purse.Cents -= cents;
            call.Reply("purse", purse);
        }

        private Purse Purse()
        {
            var purse = call.Get<Purse>("purse");
            // Count receives the purse with the time of the previous count still in CountedAt, so
            // the new stamp has to come after it.
            purse.Cents = PlayMoney.Count(purse, call.Now, call.Tables.Number("play_money_week"), call.Tables.Number("play_money_most"));
            purse.CountedAt = call.Now;
            return purse;
        }
    }
}
