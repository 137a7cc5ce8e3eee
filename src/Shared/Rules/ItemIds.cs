namespace QuayMeadow.Shared;

/// <summary>The items that rules know by their row.</summary>
public static class ItemIds
{
    // counters of the player's record, which never lie in the bag
    public const int Gem = 1;
    public const int Gold = 2;
    public const int Energy = 3;
    public const int Exp = 4;
    /// <summary>An hour in which somebody works for the player.</summary>
    public const int WorkerTime = 5;

    /// <summary>Loads a crate that nobody has goods for.</summary>
    public const int Voucher = 10000;
    /// <summary>Hurries an animal.</summary>
    public const int WarmMash = 10073;
    public const int Popper = 10099;
    /// <summary>Lies in the chest that an old cow or sheep leaves.</summary>
    public const int GoldenBell = 10254;
    /// <summary>Stands for what the ship brings home.</summary>
    public const int HarbourPay = 10272;
    /// <summary>Stands for a boat that has come home from its trip.</summary>
    public const int BoatBack = 10562;
    public const int Clover = 11001;
    /// <summary>A piece of a mural, until the player has it: then it is one of the picture's own.</summary>
    public const int MuralPiece = 11123;
    /// <summary>Hits a target as well as the wheel allows.</summary>
    public const int LuckyCork = 19026;
    /// <summary>What the regatta pays, and its shop takes.</summary>
    public const int CoopCoin = 12001;
}
