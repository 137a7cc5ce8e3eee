namespace QuayMeadow.Game;

/// <summary>A cooperative's badge: what it is made of stands in its text, see <see cref="Cooperatives.DefaultBadge"/>.</summary>
public sealed class CoopBadgeItem : Component
{
    private static readonly int[] first_badge = CoopDataManager.GetBadgeAndFlagIDs(Cooperatives.DefaultBadge);

    /// <summary>From the back to the front. The last one tells the division.</summary>
    public RawImage frame, bg, medal, frame_up;

    /// <param name="badge">from others; nothing is drawn when it is empty</param>
    /// <param name="is_build">it flies over the hall</param>
    /// <param name="coop_division">0 = the player's own cooperative's</param>
    public void SetData(string badge, bool is_build = false, int coop_division = 0) => SetData(badge == "" ? [] : CoopDataManager.GetBadgeAndFlagIDs(badge), is_build, coop_division);

    /// <inheritdoc cref="SetData(string, bool, int)"/>
    public void SetData(int[] ids, bool is_build = false, int coop_division = 0)
    {
        if (ids is not [.., var colour_id] || CooperativeColorConfig.GetRow(colour_id) is not { } colour)
        {
            foreach (var part in (RawImage[])[frame, bg, medal, frame_up]) part.SetTexture();
            return;
        }
        int division = coop_division == 0 ? CoopDataManager.Instance.GetMyCoopDivision() : coop_division;
        var rim = PartOf(ids, 0);
        frame.SetTexture(FrameOf(rim, rim?.icon, 1));
        frame_up.SetTexture(FrameOf(rim, is_build ? rim?.frame : rim?.icon, division));
        medal.SetTexture(PartOf(ids, 1)?.icon);
        bg.SetTexture(PartOf(ids, 2)?.icon);
        (bg.Colour, medal.Colour) = (ColourOf(colour.mode_color), ColourOf(colour.badge_color));
    }

    public static Colour ColourOf(string hex) => UtilsFunc.ParseColor(hex, Colour.White);

    /// <summary>The frame that everybody has grows with the division; one that was earned is always the same.</summary>
    public static IReadOnlyList<string>? FrameOf(CooperativeAvatarConfig? part, IReadOnlyList<string>? picture, int division) =>
        part is { target: 0 } && picture is [var bundle, var asset] ? [bundle, $"{asset}_{division}"] : picture;

    private static CooperativeAvatarConfig? PartOf(int[] ids, int place) => CooperativeAvatarConfig.GetRow(ids[place] == 0 ? first_badge[place] : ids[place]);
}
