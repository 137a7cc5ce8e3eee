/*
 * Keeps one picture per player, entered twice: under the easel's resource and under the Painted
 * Sign. Save checks the easel, the sides and the data, then replaces both entries. OnShown answers
 * with the list of whoever owns the place shown, which need not be the caller's own.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Pictures that players have painted. One sees them on the easel, and on the Painted Sign at home, also as a guest.</summary>
internal static class Paintings
{
    private const string Key = "coat_paint_list";
    private const int LargestSide = 512, LongestText = 200_000;

    /// <summary>How every JPEG begins.</summary>
    private static readonly byte[] Start = [0xff, 0xd8, 0xff];

    [Hears]
    public static void OnShown(Call call, Shown shown) => call.Reply(Key, shown.Owner.Get<CoatPaintList>(Key));

    /// <param name="item_id">The easel.</param>
    /// <param name="color_content">A JPEG in base64.</param>
    [ServerAction("color_save")]
    public static void Save(Call call, int map_id, int item_id, string color_content, int width, int height)
    {
        var easel = call.Map(map_id).Reach(item_id, OBJECT_TYPE.BUILD);
        call.Require((BuildType)call.Tables.Find<MapBuildingConfig>(easel.ResourceId)!.type == BuildType.Painting, $"{item_id} is no easel");
        call.Require(width is > 0 and <= LargestSide && height is > 0 and <= LargestSide && IsPicture(color_content), "That is no picture");

        var paintings = call.Get<CoatPaintList>(Key);
        // Cleared first, so that the list holds just the two entries of the newest picture.
        paintings.CoatPaints.Clear();
        foreach (int place in (ReadOnlySpan<int>)[easel.ResourceId, BuildingIds.PaintedSign])
            paintings.CoatPaints.Add(new() { ResourceId = place, ColorContent = color_content, Width = width, Height = height });
        call.Reply(Key, paintings);
        call.Happened(new Did(GoalKind.Make, easel.ResourceId));
    }

    /// <summary>
    /// Decoded base64 is shorter than its text, so a buffer of the text's length suffices, and the
    /// cap keeps an overlong text from claiming more. The length is tested before decoding. A
    /// JPEG's text starts with "/9j/", which decodes to the three bytes of Start; fewer than three
    /// bytes fail.
    /// </summary>
    private static bool IsPicture(string text)
    {
        var bytes = new byte[Math.Min(text.Length, LongestText)];
        return text.Length <= LongestText && Convert.TryFromBase64String(text, bytes, out int count) && bytes.AsSpan(0, count).StartsWith(Start);
    }
}
