/*
 * Lays out cells in lines and reports the one in the middle. ReloadData runs Measure, which fills
 * itemRangeBuffer for finding visible cells and corners for placing them; Refresh then reads both
 * through CalcCellRange and PlaceOf. Both tables have one entry per item, in index order.
 */
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A grid of any length. It scrolls down with a fixed number of columns, or sideways with a fixed number of rows.</summary>
public sealed class GridView : GridBase
{
    // upper left corners of all cells, without the offsets
    private readonly List<(int X, int Y)> corners = [];

    /// <summary>Told at every movement which cell is nearest to the middle, after the one before was told false.</summary>
    public Action<Node?, bool>? onDragCenter;
    [Unbound] public Node? lastDragCenterObj;

    /// <summary>
    /// Undoes IndexToRowCol: with colLimit 3, row 2 and column 1 give 7, and 7 gives them back.
    /// </summary>
    public int RowColToIndex(int row, int col) => IsHorizontal ? row + col * rowLimit : col + row * colLimit;

    public override void Refresh(bool forceRefresh)
    {
        // Cells are handed out first, because the middle one is sought among them.
        base.Refresh(forceRefresh);
        if (!CenterChildMode || onDragCenter == null) return;
        var centred = GetCenteredObject(out _, stop: false);
        // A forced refresh may have refilled the same cell, so it is told again. The handler gets
        // null when no cell is found.
        if (!forceRefresh && centred == lastDragCenterObj) return;
        if (lastDragCenterObj.Alive()) onDragCenter(lastDragCenterObj, false);
        lastDragCenterObj = centred;
        onDragCenter(centred, true);
    }

    protected override Vector2 Measure(int count)
    {
        // The item table stays empty here, so no cell is shown.
        if (!scrollRect.Horizontal && !scrollRect.Vertical)
        {
            Logger.LogError("Not supported!", this);
            return rectTrans.Size;
        }
        HoldAtStart(Content.Rect!);
        int limit = IsHorizontal ? rowLimit : colLimit, interval = IsHorizontal ? horizontalInterval : verticalInterval;
        var view = rectTrans.Size;
        float half = view[Axis] / 2, offset = CenterChildMode ? half : 0;
        corners.Clear();
        for (int i = 0; i < count; i++)
        {
            // Items of one line share an offset; it grows only where a line begins, by the length
            // of the previous line's first cell.
            if (i > 0 && i % limit == 0) offset += GetActualLength(i - limit) + interval;
            itemRangeBuffer.Add(new(offset, GetActualLength(i)));
            // Needs the corners of the left and upper neighbours, which have lower indices.
            corners.Add(CornerOf(i));
        }
        // View 300, three cells of 100, interval 10: total 470, size 150 - 100 + 470 = 520. The
        // 220 to scroll are just the way to the last cell.
        float total = count == 0 ? offset : itemRangeBuffer[^1].offset + itemRangeBuffer[^1].length;
        // the first and the last cell can reach the middle
        view[Axis] = !CenterChildMode ? Math.Max(view[Axis], total) : count == 0 ? view[Axis] : half - GetActualLength(0) + total;
        return view;
    }

    protected override Range<int> CalcCellRange()
    {
        // Scrolling sideways makes the place negative, hence the sign.
        float place = Content.Rect!.Anchored[Axis];
        return ItemsWithin(IsHorizontal ? -place : place, ViewLength);
    }

    protected override Vector2 PlaceOf(Node cell, int index)
    {
        var (x, y) = corners[index];
        // In a view of 300 a cell of 100 is shifted by 100, so its middle lies at 150.
        int centring = CenterChildMode ? (int)ViewLength / 2 - GetActualLength(index) / 2
            : centred ? Math.Max(0, (int)(ViewLength - itemRangeBuffer[^1].offset - itemRangeBuffer[^1].length) / 2) : 0;
        return IsHorizontal ? FromCorner(cell, x + centring, y) : FromCorner(cell, x, y + centring);
    }

    protected override float WayTo(int index)
    {
        IndexToRowCol(index, out int row, out int col);
        float way = IsHorizontal ? col * (GetActualLength(index) + horizontalInterval) : row * (GetActualLength(index) + verticalInterval);
        // Content no longer than the view gives 0.
        return Math.Clamp(way, 0, Math.Max(0, Content.Rect!.SizeDelta[Axis] - ViewLength));
    }

    private (int X, int Y) CornerOf(int index)
    {
        IndexToRowCol(index, out int row, out int col);
        int left = col == 0 ? -1 : RowColToIndex(row, col - 1), above = row == 0 ? -1 : RowColToIndex(row - 1, col);
        int x = left < 0 ? 0 : corners[left].X + GetActualItemWidth(row, col - 1) + horizontalInterval;
        int y = above < 0 ? 0 : corners[above].Y + GetActualItemHeight(row - 1, col) + verticalInterval;
        return (x, y);
    }
}
