using Player;

namespace QuayMeadow.Game;

/// <summary>An icon on its way, and how many of its item it brings.</summary>
internal readonly record struct DropIcon(int item_id, int count)
{
    private const int GoldOfOne = 300, Most = 12;

    /// <summary>An icon for each piece or heap of gold, up to as many as the eye can follow. Together they bring exactly what dropped.</summary>
    public static List<DropIcon> Of(List<StructIDNum> drops) =>
    [
        .. from drop in drops
           where drop.ItemNum > 0
           let icons = Math.Clamp(drop.ItemId == ItemIds.Gold ? drop.ItemNum / GoldOfOne : drop.ItemNum, 1, Most)
           from i in Enumerable.Range(0, icons)
           select new DropIcon(drop.ItemId, Share(drop.ItemNum, i + 1, icons) - Share(drop.ItemNum, i, icons)),
    ];

    /// <summary>An icon of which nothing else is known.</summary>
    public static DropIcon Of(int item_id) => new(item_id, item_id == ItemIds.Gold ? GoldOfOne : 1);

    private static int Share(int count, int icon, int icons) => (int)((long)count * icon / icons);
}
