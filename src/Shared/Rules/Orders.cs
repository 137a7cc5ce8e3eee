namespace QuayMeadow.Shared;

/// <summary>What somebody gets for an order, and what each booster has added to it.</summary>
public readonly record struct OrderPay(int Base, int Academy, int Laboratory, int Vip)
{
    public int Total => Base + Academy + Laboratory + Vip;

    public static OrderPay operator +(OrderPay a, OrderPay b) =>
        new(a.Base + b.Base, a.Academy + b.Academy, a.Laboratory + b.Laboratory, a.Vip + b.Vip);
}

/// <summary>The order board: the client shows it, the server goes by it.</summary>
public static class Orders
{
    public const int Board = 20098;

    private const int SecondsOfAGem = 60, MostGems = 30, LastLevelWithoutDiscard = 8;

    /// <summary>Gold for one line of an order.</summary>
    /// <param name="row">what the good is worth</param>
    /// <param name="count">how many are delivered</param>
    /// <param name="academy">what the maker's levels make of it</param>
    /// <param name="laboratory">what the board's buffs make of it</param>
    /// <param name="vip">percent more for a VIP; 0 for everybody else</param>
    public static OrderPay GoldFor(ItemOrderConfig row, int count, float academy, float laboratory, int vip)
    {
        int plain = row.gold_num * count;
        // in this order: single precision decides about the last coin
        int all = (int)MathF.Floor((academy - 1 + 1 + (laboratory - 1)) * plain);
        int brewed = (int)MathF.Floor((laboratory - 1) * plain);
        return new(plain, all - plain - brewed, brewed, (int)((float)(vip * plain) / 100));
    }

    /// <summary>Experience for one line of an order.</summary>
    public static OrderPay ExpFor(ItemOrderConfig row, int count, float academy)
    {
        int plain = row.exp_num * count;
        return new(plain, (int)MathF.Floor(academy * row.exp_num * count) - plain, 0, 0);
    }

    /// <summary>Gems for the rest of the wait for an order.</summary>
    public static int GemsToSkip(int seconds) => Math.Min(Prices.OfTime(seconds, SecondsOfAGem), MostGems);

    /// <summary>Whether a player of this level may throw orders away.</summary>
    public static bool CanDiscard(int level) => level > LastLevelWithoutDiscard;
}
