using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A list of any length in one direction. Its items may differ in length.</summary>
public sealed class ListView : RecyclingView
{
    /// <summary>Fills the cell of an item.</summary>
    public Action<Node, int> updateItemHandler;
    /// <summary>Length of an item; without it all have <see cref="cellSize"/>.</summary>
    public Func<int, int>? GetItemSizeHandler;
    /// <summary>Told at every movement whether the end, or the start, is near.</summary>
    public Action<bool>? SlideToBottomHandler, SlideToTopmHandler;

    public int cellSize = 100;
    /// <summary>Room between two items.</summary>
    public int cellInterval;
    /// <summary>Room before the first.</summary>
    public int cellOffset;
    /// <summary>Clicks between the cells are not for this list.</summary>
    public bool hideContent;
    /// <summary>Every item keeps its cell.</summary>
    public bool noRecycle;
    /// <summary>The content may be shorter than the view.</summary>
    public bool miniContent;

    protected override bool ContentTakesClicks => !hideContent;

    /// <summary>The items on the screen, and the first one beyond.</summary>
    public Range<int> GetCurVisiableRange() => CalcVisibleItemRange();

    public override void Refresh(bool forceRefresh)
    {
        base.Refresh(forceRefresh);
        TellEnds();
    }

    /// <summary>Brings an item to the start of the view.</summary>
    /// <param name="index">the item</param>
    /// <param name="tween">glide there</param>
    /// <param name="time">seconds that it takes then</param>
    /// <param name="adaptPos">not beyond the end of the content</param>
    public void MoveToItemPos(int index, bool tween, float time, bool adaptPos)
    {
        float way = itemRangeBuffer.Count == 0 ? 0 : itemRangeBuffer[Math.Clamp(index, 0, itemRangeBuffer.Count - 1)].offset;
        if (adaptPos) way = Math.Clamp(way, 0, Math.Max(0, Content.Rect!.SizeDelta[Axis] - ViewLength));
        var target = IsHorizontal ? new Vector2(-way, 0) : new Vector2(0, way);
        if (tween) MoveContent(target, time, Ease.InOutCubic);
        else Content.Rect!.Anchored = target;
        Refresh(true);
    }

    protected override Vector2 Measure(int count)
    {
        int offset = 0;
        for (int i = 0; i < count; i++)
        {
            int length = GetItemSizeHandler?.Invoke(i) ?? cellSize;
            itemRangeBuffer.Add(new(offset, length));
            offset += length + cellInterval;
        }
        var size = rectTrans.Size;
        int total = count == 0 ? 0 : offset - cellInterval;
        if (centred) cellOffset = Math.Max(0, (int)(size[Axis] - total) / 2);
        size[Axis] = miniContent ? total : Math.Max(size[Axis], total);
        return size;
    }

    protected override Range<int> CalcCellRange()
    {
        var range = CalcVisibleItemRange();
        // one before the view, so that it is there when the list turns back
        return range.offset > 0 ? new(range.offset - 1, range.length + 1) : range;
    }

    protected override void Fill(Node cell, int index) => updateItemHandler(cell, index);

    protected override void OnCellAdded(Node cell, int place) => cell.SiblingIndex = place;

    protected override Vector2 PlaceOf(Node cell, int index)
    {
        var (offset, length) = itemRangeBuffer[index];
        var pivot = cell.Rect!.Pivot;
        float place = cellOffset + offset + (int)((IsHorizontal ? pivot.X : 1 - pivot.Y) * length);
        return IsHorizontal ? new(place, 0) : new(0, -place);
    }

    private Range<int> CalcVisibleItemRange()
    {
        if (noRecycle) return new(0, itemRangeBuffer.Count);
        var content = Content.Rect!;
        float hidden = content.Size[Axis] - ViewLength;
        float offset = IsHorizontal ? content.Pivot.X * hidden - content.Anchored.X : (1 - content.Pivot.Y) * hidden + content.Anchored.Y;
        return ItemsWithin(offset, ViewLength);
    }

    private void TellEnds()
    {
        if (SlideToBottomHandler == null && SlideToTopmHandler == null) return;
        float view = ViewLength, content = Content.Rect!.SizeDelta[Axis], place = Content.Rect.Anchored[Axis];
        // pulled beyond the end it says nothing
        if (Math.Abs(place) + view > content + 0.01f) return;
        float near = cellSize * 0.5f, passed = IsHorizontal ? -place : place;
        SlideToBottomHandler?.Invoke(content - passed - view < near);
        SlideToTopmHandler?.Invoke(passed < near);
    }
}
