/*
 * Sets the active children that have a rectangle into cells of one size. The wanted size and the
 * placing both go through the private Measure, which counts those children and derives columns and
 * rows from the room. Place then numbers them in order and turns each number into a column and a
 * row.
 */
using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>Children as cells of one size, row by row from the upper left, or column by column from the top.</summary>
public sealed class Grid : Layout
{
    [InLayout("cell")] public Vector2 CellSize { get; set => Set(ref field, value); } = new(100);
    public Vector2 Spacing { get; set => Set(ref field, value); }

    /// <summary>Cells in a row; 0 for as many as fit.</summary>
    public int Columns { get; set => Set(ref field, value); }

    /// <summary>Fills columns, with as many cells as fit. The first one is at the side that <see cref="Layout.Align"/> names.</summary>
    public bool Down { get; set => Set(ref field, value); }

    private protected override Vector2 Measure() => Measure(Node.Rect!.SizeNow - new Vector2(Padding.X + Padding.Z, Padding.Y + Padding.W), out _, out _);

    private protected override void Place(RectF area)
    {
        var size = Measure(new(area.Width, area.Height), out int columns, out int rows);
        var spare = new Vector2(area.Width, area.Height) - size;
        // Lower left corner of the first cell; y runs upwards, so the cell height comes off the
        // top.
        var start = new Vector2(area.X + spare.X * Align.X, area.Top - spare.Y * (1 - Align.Y) - CellSize.Y);
        for (int i = 0, cell = 0; i < Node.ChildCount; i++)
        {
            if (Placed(i) is not { } rect) continue;
            var (column, row) = Down ? (cell / rows, cell % rows) : (cell % columns, cell / columns);
            if (Down && Align.X > 0.5f) column = columns - 1 - column;
            rect.Size = CellSize;
            rect.PutCorner(start + new Vector2(column, -row) * (CellSize + Spacing));
            cell++;
        }
    }

    private Vector2 Measure(Vector2 room, out int columns, out int rows)
    {
        int cells = 0;
        for (int i = 0; i < Node.ChildCount; i++)
            if (Placed(i) != null) cells++;
        if (Down)
        {
            rows = Fitting(room.Y, 1);
            // Rounds up: 7 cells in 3 rows take (7 + 2) / 3 = 3 columns.
            columns = (cells + rows - 1) / rows;
            return SizeOf(columns, Math.Min(cells, rows));
        }
        columns = Columns > 0 ? Columns : Fitting(room.X, 0);
        rows = (cells + columns - 1) / columns;
        return SizeOf(Math.Min(cells, columns), rows);

        // One gap is added because n cells have n - 1 gaps: 320 with cells of 100 and spacing 10
        // gives 330 / 110 = 3. At least 1, since the count is a divisor.
        int Fitting(float length, int axis) => Math.Max(1, (int)((length + Spacing[axis]) / (CellSize[axis] + Spacing[axis])));
        // Without cells, taking off the last gap would go below zero.
        Vector2 SizeOf(int across, int down) => Vector2.Max(Vector2.Zero, new Vector2(across, down) * (CellSize + Spacing) - Spacing);
    }

    private protected override void CopyState(Component source)
    {
        base.CopyState(source);
        var from = (Grid)source;
        CellSize = from.CellSize;
        Spacing = from.Spacing;
        Columns = from.Columns;
        Down = from.Down;
    }
}
