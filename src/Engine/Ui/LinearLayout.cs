using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>Children side by side, from the left.</summary>
public sealed class Row() : LinearLayout(0);

/// <summary>Children below each other, from the top.</summary>
public sealed class Column() : LinearLayout(1);

public abstract class LinearLayout : Layout
{
    private readonly int along, across;

    /// <param name="axis">0 for x, 1 for y</param>
    private protected LinearLayout(int axis) => (along, across) = (axis, 1 - axis);

    public float Spacing { get; set => Set(ref field, value); }

    /// <summary>Becomes smaller as a whole where it has too little room: for words that stand beside a picture.</summary>
    public bool Shrinks { get; set => Set(ref field, value); }

    private protected override Vector2 Measure()
    {
        var sum = Vector2.Zero;
        bool first = true;
        for (int i = 0; i < Node.ChildCount; i++)
        {
            if (Placed(i) is not { } rect) continue;
            var size = rect.SizeNow;
            sum[along] += first ? size[along] : size[along] + Spacing;
            sum[across] = Math.Max(sum[across], size[across]);
            first = false;
        }
        return sum;
    }

    private protected override void Place(RectF area)
    {
        var room = new Vector2(area.Width, area.Height);
        var low = new Vector2(area.X, area.Y);
        float needed = Measure()[along];
        if (Shrinks) Node.Scale = new(needed > room[along] && room[along] > 0 ? room[along] / needed : 1);
        float spare = room[along] - needed;
        // y runs upwards, lines from the top
        float pen = along == 0 ? area.X + spare * Align.X : area.Top - spare * (1 - Align.Y);
        for (int i = 0; i < Node.ChildCount; i++)
        {
            if (Placed(i) is not { } rect) continue;
            var size = rect.SizeNow;
            var corner = low + (room - size) * Align;
            corner[along] = along == 0 ? pen : pen - size.Y;
            rect.PutCorner(corner);
            pen += along == 0 ? size.X + Spacing : -size.Y - Spacing;
        }
    }

    private protected override void CopyState(Component source)
    {
        base.CopyState(source);
        var from = (LinearLayout)source;
        (Spacing, Shrinks) = (from.Spacing, from.Shrinks);
    }
}
