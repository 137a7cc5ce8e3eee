namespace QuayMeadow.Shared;

/// <summary>The items that are counters of the player's record and never lie in the bag.</summary>
public static class ItemIds
{
    public const int Gem = 1;
    public const int Gold = 2;
    public const int Energy = 3;
    public const int Exp = 4;
}
