using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>Children as cells of one size, row by row from the upper left.</summary>
public sealed class Grid : Layout
{
    [InLayout("cell")] public Vector2 CellSize { get; set => Set(ref field, value); } = new(100);
    public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>Cells in a row; 0 for as many as fit.</summary>
    public int Columns { get; set => Set(ref field, value); }

    private protected override Vector2 Measure() => Measure(Node.Rect!.SizeNow.X - Padding.X - Padding.Z, out _);

    private protected override void Place(RectF area)
    {
        var size = Measure(area.Width, out int columns);
        var spare = new Vector2(area.Width, area.Height) - size;
        var start = new Vector2(area.X + spare.X * Align.X, area.Top - spare.Y * (1 - Align.Y) - CellSize.Y);
        for (int i = 0, cell = 0; i < Node.ChildCount; i++)
        {
            if (Placed(i) is not { } rect) continue;
            rect.Size = CellSize;
            rect.PutCorner(start + new Vector2(cell % columns, -(cell / columns)) * (CellSize + Spacing));
            cell++;
        }
    }

    private Vector2 Measure(float width, out int columns)
    {
        int cells = 0;
        for (int i = 0; i < Node.ChildCount; i++)
            if (Placed(i) != null) cells++;
        columns = Columns > 0 ? Columns : Math.Max(1, (int)((width + Spacing.X) / (CellSize.X + Spacing.X)));
        int rows = (cells + columns - 1) / columns;
        return Vector2.Max(Vector2.Zero, new Vector2(Math.Min(cells, columns), rows) * (CellSize + Spacing) - Spacing);
    }

    private protected override void CopyState(Component source)
    {
        base.CopyState(source);
        var from = (Grid)source;
        (CellSize, Spacing, Columns) = (from.CellSize, from.Spacing, from.Columns);
    }
}
