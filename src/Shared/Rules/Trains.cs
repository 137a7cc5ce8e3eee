namespace QuayMeadow.Shared;

/// <summary>The railway: the client shows it, the server goes by it.</summary>
public static class Trains
{
    public const int Station = 29015;

    /// <summary>The buildings that the trains count as, in the order in which players get them.</summary>
    public static readonly int[] Rows = [29011, 29016, 29017];

    /// <param name="academy">what its levels make of the time</param>
    public static int TripSeconds(int seconds, float academy) => (int)MathF.Ceiling(academy * seconds);

    /// <summary>What a good brings that is loaded, by the levels of its maker and of the train.</summary>
    public static int ExpFor(ItemOrderConfig row, int count, float maker, float train) => (int)MathF.Floor((maker - 1 + train) * (row.exp_num * count));
}
