namespace QuayMeadow.Server;

/// <summary>A cooperative somewhere in the world that players only meet in the regatta.</summary>
/// <param name="Rank">Among those that the whole world knows, from 0 on; the others come after them.</param>
internal sealed record OtherCrew(int Id, string Name, string Badge, int Rank)
{
    /// <summary>The best have the longest ships.</summary>
    public int Division => Rank switch { < 12 => 5, < 30 => 4, < 55 => 3, < 85 => 2, _ => 1 };
}

/// <summary>Who they are follows from their numbers, and nothing of them is kept.</summary>
internal static class OtherCrews
{
    private const int First = 4;

    private static readonly string[] first =
        ["Salty", "Merry", "Quiet", "Rusty", "Lucky", "Sleepy", "Brave", "Windy", "Copper", "Amber", "Tiny", "Foggy", "Sunny", "Jolly"];

    private static readonly string[] second =
        ["Gulls", "Kettles", "Anchors", "Otters", "Biscuits", "Lanterns", "Pickles", "Teapots", "Barnacles", "Goats", "Puffins", "Herrings", "Paddles", "Muffins"];

    private static readonly OtherCrew[] all =
    [
        .. Enumerable.Range(0, first.Length * second.Length).Select(static i => new OtherCrew(
            First + i, $"{first[i % first.Length]} {second[(i + i / first.Length) % second.Length]}", $"1|{9 + i % 4}|{25 + i / 4 % 2}|0|0|{1 + i % 6}", i)),
    ];

    /// <summary>The best come first.</summary>
    public static IReadOnlyList<OtherCrew> All => all;

    public static OtherCrew? Find(int crew) => crew >= First && crew < First + all.Length ? all[crew - First] : null;
}
