using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>
/// A wheel: one column whose items come again and again, in both directions. Rows count from the first item at the start
/// and are negative above it.
/// </summary>
public sealed class GridLoopView : GridBase
{
    private float turn;

    /// <summary>The row's own number, wherever it is on the wheel.</summary>
    public int RowColToIndexAbsolute(int row, int col) => IsHorizontal ? row + col * rowLimit : col + row * colLimit;

    /// <summary>The item that a cell shows.</summary>
    public int RowColToIndexRelative(int row, int col) => Item(RowColToIndexAbsolute(row, col));

    protected override Vector2 Measure(int count)
    {
        scrollRect.Movement = ScrollMovement.Free;
        if (!scrollRect.Horizontal && !scrollRect.Vertical)
        {
            Logger.LogError("Not supported!", this);
            return rectTrans.Size;
        }
        HoldAtStart(Content.Rect!);
        turn = 0;
        for (int i = 0; i < count; i++)
        {
            int length = GetActualLength(i);
            itemRangeBuffer.Add(new(turn, length));
            turn += length + (IsHorizontal ? horizontalInterval : verticalInterval);
        }
        return rectTrans.Size;
    }

    protected override Range<int> CalcCellRange()
    {
        if (turn <= 0) return default;
        float place = IsHorizontal ? -Content.Rect!.Anchored.X : Content.Rect!.Anchored.Y;
        int first = (int)MathF.Floor(place / turn) * itemRangeBuffer.Count;
        while (WayOf(first) + itemRangeBuffer[Item(first)].length <= place) first++;
        int last = first;
        while (WayOf(last) <= place + ViewLength) last++;
        return new(first, last - first + 1);
    }

    protected override Vector2 PlaceOf(Node cell, int index) => IsHorizontal ? FromCorner(cell, (int)WayOf(index), 0) : FromCorner(cell, 0, (int)WayOf(index));

    protected override float WayTo(int index)
    {
        if (turn <= 0) return 0;
        return CenterChildMode ? WayOf(index) - ((int)ViewLength / 2 - GetActualLength(index) / 2) : WayOf(index);
    }

    /// <summary>From the first item at the start to a row, however many turns away.</summary>
    private float WayOf(int index)
    {
        int item = Item(index), count = itemRangeBuffer.Count;
        return (index - item) / count * turn + itemRangeBuffer[item].offset;
    }

    private int Item(int index)
    {
        int count = itemRangeBuffer.Count;
        return count == 0 ? 0 : (index % count + count) % count;
    }
}
