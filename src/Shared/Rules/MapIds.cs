namespace QuayMeadow.Shared;

/// <summary>The maps that rules know by their row.</summary>
public static class MapIds
{
    public const int Home = 1;
    /// <summary>Its barrels cost nothing.</summary>
    public const int FernHollow = 3;
    public const int HedgeMaze = 4500;
    /// <summary>Pip's island: everybody sees the same.</summary>
    public const int SorrelRock = 7000;
}
