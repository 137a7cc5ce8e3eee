using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Finds the room for whatever speaks or points: inside the screen, and beside all that is <see cref="Seen"/>. Areas are those of the canvas, whose middle is 0,0.</summary>
internal static class ScreenRoom
{
    /// <summary>Canvas units that the main menu takes: its counters at the upper edge, and a column of buttons at each side.</summary>
    public const int MenuHeight = 110, MenuWidth = 170;

    private const float Rim = 12, Gap = 8, Finger = 100;
    // of the canvas, from its middle to its edge
    private const float Aside = 0.6f, Up = 0.8f, Down = 0.4f;
    // a larger thing is not spoken of: it is the window itself
    private const float LargestShare = 0.15f;

    // PERF: asked in every frame in which somebody speaks
    private static readonly List<RectF> taken = [];

    private static RectF Screen
    {
        get
        {
            var canvas = GUIManager.Instance.canvasScaler;
            return new(Rim - canvas.width / 2, Rim - canvas.height / 2, canvas.width - 2 * Rim, canvas.height - 2 * Rim);
        }
    }

    /// <summary>Where neither buttons nor counters are near.</summary>
    public static RectF Middle
    {
        get
        {
            var canvas = GUIManager.Instance.canvasScaler;
            return new(-Aside * canvas.width / 2, -Down * canvas.height / 2, Aside * canvas.width, (Up + Down) * canvas.height / 2);
        }
    }

    public static RectF AreaOf(Node widget)
    {
        Span<Vector2> corners = stackalloc Vector2[4];
        widget.Rect!.Corners(corners);
        var (low, high) = (corners[0], corners[0]);
        foreach (var corner in corners) (low, high) = (Vector2.Min(low, corner), Vector2.Max(high, corner));
        // the canvas lies around the middle of its world, and is smaller there
        low /= GUIManager.Instance.canvasScaler.Node.Scale;
        high /= GUIManager.Instance.canvasScaler.Node.Scale;
        return new(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }

    public static bool Shows(RectF area) => Screen.Overlaps(area);

    /// <summary>Whether a finger that wants to touch the middle of something on the map might touch a button instead.</summary>
    public static bool Covers(RectF area)
    {
        Look(null);
        var size = Vector2.Min(new(area.Width, area.Height), new(Finger));
        var corner = area.Centre - size / 2;
        return Covered(new(corner.X, corner.Y, size.X, size.Y)) > 0;
    }

    /// <summary>Whether somebody can be there without a step aside.</summary>
    public static bool IsFree(RectF area, Seen? who)
    {
        Look(who);
        return Screen.Contains(new(area.X, area.Y)) && Screen.Contains(new(area.Right, area.Top)) && Covered(area) == 0;
    }

    /// <summary>The nearest free place. Where there is none, the one that covers least.</summary>
    /// <param name="wanted">where it would like to be, and how large it is</param>
    /// <param name="who">makes room; null = what stands on the map</param>
    public static RectF Beside(RectF wanted, Seen? who)
    {
        Look(who);
        return Fit(wanted);
    }

    /// <summary>The same for a view that speaks of the windows below it: it leaves their words to be read.</summary>
    public static RectF BesideWords(RectF wanted, LayoutBase view)
    {
        List<Label> words = [];
        GUIManager.Instance.ugui_cache_root.InChildren(words, inactive: false);
        taken.Clear();
        foreach (var label in words)
            if (label.Text != "" && label.Node.InParents<LayoutBase>() != view && AreaOf(label.Node) is var area && Shows(area)) taken.Add(area);
        return Fit(wanted);
    }

    private static void Look(Seen? who)
    {
        taken.Clear();
        Seen.Collect(taken, who);
        // words answer a tap: they are about what was tapped
        if (who is not { role: SeenAs.Words } || EventListener.LastClicked is not { Rect: not null } clicked || !clicked.Alive() || !clicked.ActiveInTree) return;
        var (area, screen) = (AreaOf(clicked), Screen);
        if (area.Width * area.Height < screen.Width * screen.Height * LargestShare) taken.Add(area);
    }

    private static RectF Fit(RectF wanted)
    {
        var screen = Screen;
        var best = Inside(wanted, screen);
        float least = Covered(best), nearest = float.MaxValue;
        if (least == 0) return best;
        int count = taken.Count;
        // flush with one thing at a side, and with another above or below
        for (int i = -1; i < 2 * count; i++)
        {
            float x = i < 0 ? wanted.X : i < count ? taken[i].X - wanted.Width - Gap : taken[i - count].Right + Gap;
            for (int j = -1; j < 2 * count; j++)
            {
                float y = j < 0 ? wanted.Y : j < count ? taken[j].Y - wanted.Height - Gap : taken[j - count].Top + Gap;
                var place = Inside(wanted with { X = x, Y = y }, screen);
                float way = Vector2.DistanceSquared(place.Centre, wanted.Centre);
                if (least == 0 && way >= nearest) continue;
                float covered = Covered(place);
                if (covered > least || covered == least && way >= nearest) continue;
                (best, least, nearest) = (place, covered, way);
            }
        }
        return best;
    }

    /// <summary>The nearest place within a room. What is too large for it stands at its lower left.</summary>
    public static RectF Inside(RectF area, RectF room) => area with
    {
        X = Math.Clamp(area.X, room.X, Math.Max(room.X, room.Right - area.Width)),
        Y = Math.Clamp(area.Y, room.Y, Math.Max(room.Y, room.Top - area.Height)),
    };

    private static float Covered(RectF area)
    {
        float sum = 0;
        foreach (var other in taken)
        {
            if (!area.Overlaps(other)) continue;
            var part = area.Intersect(other);
            sum += part.Width * part.Height;
        }
        return sum;
    }
}
