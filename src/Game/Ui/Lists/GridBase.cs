using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>What the grid and the endless wheel share: rows and columns, and a cell that comes to rest in the middle.</summary>
public abstract class GridBase : RecyclingView, IBeginDrag, IDrag, IEndDrag, IScroll
{
    private const float UnitsPerSecond = 1000;
    /// <summary>The part of a large cell that has to be pulled away for the next one to come.</summary>
    private const float Swipe = 0.1f;

    private float drag_start;

    /// <summary>Fills a cell for a row and a column.</summary>
    public Action<Node, int, int> updateItemHandler;
    /// <summary>Sizes by row and column; without them all cells are alike.</summary>
    public Func<int, int, int>? getItemWidthHandler, getItemHeightHandler;
    /// <summary>Told which cell rests in the middle after a drag or a move.</summary>
    public Action<Node?>? onEndDragCenter;

    public int cellWidth = 100, cellHeight = 100;
    /// <summary>Room between columns, and between rows.</summary>
    public int horizontalInterval, verticalInterval;
    /// <summary>Room before the first column, and the first row.</summary>
    public int horizontalOffset, verticalOffset;
    /// <summary>Cells side by side when it scrolls down.</summary>
    public int colLimit = 3;
    /// <summary>Cells below each other when it scrolls sideways.</summary>
    public int rowLimit = 1;
    /// <summary>The cell nearest to the middle comes to rest there.</summary>
    public bool CenterChildMode;
    /// <summary>How fast it glides.</summary>
    public float CenterOnStrength = 1;

    public void IndexToRowCol(int index, out int row, out int col) =>
        (row, col) = IsHorizontal ? (index % rowLimit, index / rowLimit) : (index / colLimit, index % colLimit);

    /// <summary>The cell nearest to the middle of the view; null and -1 when there is none.</summary>
    /// <param name="index">its item</param>
    /// <param name="stop">where the content would come to rest if it went on gliding</param>
    public Node? GetCenteredObject(out int index, bool stop)
    {
        var half = rectTrans.Size / 2;
        var middle = Content.Rect!.Anchored + (IsHorizontal ? new Vector2(-half.X, 0) : new Vector2(0, half.Y));
        if (stop) middle += scrollRect.Velocity * 0.1f;
        (index, Node? nearest, float least) = (-1, null, float.MaxValue);
        foreach (var (item, cell) in currentItems)
        {
            float distance = (middle + cell.Rect!.Anchored).LengthSquared();
            if (!cell.ActiveInTree || distance >= least) continue;
            index = item;
            nearest = cell;
            least = distance;
        }
        return nearest;
    }

    /// <summary>Brings an item to the start of the view; with <see cref="CenterChildMode"/> to its middle.</summary>
    /// <param name="index">the item</param>
    /// <param name="tween">glide there</param>
    public void MoveToItemPos(int index, bool tween)
    {
        float way = WayTo(index);
        var target = IsHorizontal ? new Vector2(-way, 0) : new Vector2(0, way);
        if (tween)
        {
            float speed = CenterOnStrength == 0 ? UnitsPerSecond : CenterOnStrength * UnitsPerSecond;
            MoveContent(target, Math.Abs((target - Content.Rect!.Anchored)[Axis]) / speed, Ease.OutQuad);
        }
        else Content.Rect!.Anchored = target;
        Refresh(true);
        onEndDragCenter?.Invoke(GetItemByIndex(index));
    }

    public virtual void OnBeginDrag(PointerEvent e)
    {
        drag_start = Content.Rect!.Anchored[Axis];
        // the scroll view was off while it glided to the middle, and has missed the beginning
        if (CenterChildMode && StopMove()) scrollRect.OnBeginDrag(e);
    }

    // takes the finger while the scroll view is off
    void IDrag.OnDrag(PointerEvent e) { }

    public virtual void OnEndDrag(PointerEvent e)
    {
        if (!CenterChildMode || GetCenteredObject(out int index, stop: true) == null) return;
        if (GetActualLength(index) > ViewLength / 2) index = Turned(index);
        MoveToItemPos(index, true);
        onEndDragCenter?.Invoke(GetItemByIndex(index));
    }

    /// <summary>The wheel goes from one to the next.</summary>
    public void OnScroll(PointerEvent e)
    {
        if (CenterChildMode && e.Wheel != 0 && GetCenteredObject(out int index, stop: false) != null) MoveToItemPos(Next(index, -Math.Sign(e.Wheel)), true);
    }

    /// <summary>Nobody drags a leaf half across the view: a short swipe turns it.</summary>
    /// <param name="index">the leaf that is nearest</param>
    private int Turned(int index)
    {
        float place = Content.Rect!.Anchored[Axis], rest = IsHorizontal ? -WayTo(index) : WayTo(index), pulled = place - rest;
        if (Math.Abs(pulled) < GetActualLength(index) * Swipe || pulled * (place - drag_start) <= 0) return index;
        return Next(index, pulled > 0 == IsHorizontal ? -1 : 1);
    }

    private int Next(int index, int step) =>
        scrollRect.Movement == ScrollMovement.Free ? index + step : Math.Clamp(index + step, 0, itemRangeBuffer.Count - 1);

    /// <summary>How far the content is scrolled when the item lies where it belongs.</summary>
    protected abstract float WayTo(int index);

    protected int GetActualItemWidth(int row, int col) => getItemWidthHandler?.Invoke(row, col) ?? cellWidth;
    protected int GetActualItemHeight(int row, int col) => getItemHeightHandler?.Invoke(row, col) ?? cellHeight;

    /// <summary>Length of a cell along the way that scrolls.</summary>
    protected int GetActualLength(int index)
    {
        IndexToRowCol(index, out int row, out int col);
        return IsHorizontal ? GetActualItemWidth(row, col) : GetActualItemHeight(row, col);
    }

    protected override void HoldCell(Rect cell) => cell.AnchorMin = cell.AnchorMax = new(0, 1);

    protected override void Fill(Node cell, int index)
    {
        IndexToRowCol(index, out int row, out int col);
        updateItemHandler(cell, row, col);
    }

    /// <summary>From the upper left corner of a cell to its place in the content.</summary>
    protected Vector2 FromCorner(Node cell, int x, int y)
    {
        var pivot = cell.Rect!.Pivot;
        return new(x + horizontalOffset + (int)(pivot.X * cellWidth), -(y + verticalOffset + (int)((1 - pivot.Y) * cellHeight)));
    }
}
