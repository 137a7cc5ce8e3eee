using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// Fills the windows of whoever looks at them: new players own plenty. A feature whose window needs more than items, such as
/// letters or friends, hears <see cref="LoggedIn"/> as this does.
/// </summary>
internal static class Plenty
{
    private const int Level = 30, Coins = 100_000, Goods = 25;

    [Hears]
    public static void Begin(Call call, LoggedIn deed)
    {
        if (!deed.IsNew || !call.Options.Plenty) return;
        call.Give(ItemIds.Exp, call.Tables.Find<RoleLevelConfig>(Level)!.exp_sum);
        call.Give(ItemIds.Gem, Coins);
        call.Give(ItemIds.Gold, Coins);
        foreach (int id in call.Tables.ItemIds.Where(id => id > ItemIds.Exp)) call.Give(id, Goods);
        Construction.FinishAll(call, MerchantShips.Harbour);
    }
}
