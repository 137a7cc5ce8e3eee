using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>
/// What lists and grids share. They stand on a scroll view; an item has a cell only while it is in view, and cells that
/// leave are used again. The owner tells how many items there are and fills the cells. It may be asked to fill a cell
/// again at every movement.
/// </summary>
public abstract class RecyclingView : Component
{
    /// <summary>Along the way that scrolls: where something begins and how long it is.</summary>
    public readonly record struct Range<T>(T offset, T length);

    private readonly List<int> leaving = [];
    private readonly Dictionary<int, string> names = [];
    private Node? _content;
    private Tween? move;

    /// <summary>How many items there are.</summary>
    public Func<int> getItemCountHandler;
    /// <summary>A click between the cells.</summary>
    public Action? onClickContent;
    /// <summary>What cells are copies of.</summary>
    public Node item_temp;
    /// <summary>Items that need less than the view lie in its middle.</summary>
    public bool centred;

    protected readonly Queue<Node> item_pool = [];
    protected readonly Dictionary<int, Node> currentItems = [];
    protected readonly List<Range<float>> itemRangeBuffer = [];

    public ScrollView scrollRect { get; set; } = null!;
    public Rect rectTrans => Node.Rect!;

    /// <summary>What moves when the list is scrolled.</summary>
    public Node Content
    {
        get
        {
            if (_content != null) return _content;
            _content = scrollRect.Content ??= NewContent();
            _content.Rect!.Anchored = default;
            EventListener.Get(_content).onClick = _ => onClickContent?.Invoke();
            return _content;
        }
    }

    /// <summary>It moves by itself, and the finger cannot move it.</summary>
    public bool IsGliding => move is { Running: true };

    protected virtual bool ContentTakesClicks => true;
    protected bool IsHorizontal => scrollRect.Horizontal;
    /// <summary>0 when it scrolls sideways, 1 when it scrolls down.</summary>
    protected int Axis => IsHorizontal ? 0 : 1;
    protected float ViewLength => rectTrans.Size[Axis];

    /// <summary>Asks for the items anew. The place that is shown stays.</summary>
    public void ReloadData()
    {
        scrollRect = Node.Get<ScrollView>()!;
        scrollRect.Changed = OnScrolled;
        itemRangeBuffer.Clear();
        Content.Rect!.SizeDelta = Measure(getItemCountHandler());
        Refresh(true);
    }

    /// <summary>Gives cells to what has come into view and takes them from what has left.</summary>
    /// <param name="forceRefresh">fill the others again too</param>
    public virtual void Refresh(bool forceRefresh)
    {
        var range = CalcCellRange();
        int end = range.offset + range.length;
        foreach (int index in currentItems.Keys)
            if (index < range.offset || index >= end) leaving.Add(index);
        foreach (int index in leaving)
            if (currentItems.Remove(index, out var cell)) returnItemHandler(cell);
        leaving.Clear();
        for (int index = range.offset; index < end; index++)
        {
            if (currentItems.TryGetValue(index, out var cell))
            {
                if (forceRefresh) Show(cell, index);
                continue;
            }
            cell = getItemHandler();
            cell.SetParent(Content, false);
            OnCellAdded(cell, index - range.offset);
            Show(cell, index);
            cell.Name = NameOf(index);
            currentItems[index] = cell;
        }
    }

    /// <summary>Takes all cells back.</summary>
    public void Clear()
    {
        foreach (var cell in currentItems.Values) returnItemHandler(cell);
        currentItems.Clear();
    }

    /// <summary>Back to the start, with the items asked for anew.</summary>
    public void ResetPosition()
    {
        if (scrollRect == null) return;
        scrollRect.Velocity = default;
        StopMove();
        Content.Rect!.Anchored = default;
        ReloadData();
    }

    /// <summary>Null while the item is out of view.</summary>
    public Node? GetItemByIndex(int index) => currentItems.GetValueOrDefault(index);

    /// <summary>Fills the table of items and gives the size of the content.</summary>
    protected abstract Vector2 Measure(int count);
    /// <summary>The items that need a cell.</summary>
    protected abstract Range<int> CalcCellRange();
    protected abstract void Fill(Node cell, int index);
    protected abstract Vector2 PlaceOf(Node cell, int index);
    /// <summary>Ties a new cell to the edge that places count from, wherever its layout has it.</summary>
    protected virtual void HoldCell(Rect cell)
    {
        var (min, max) = (cell.AnchorMin, cell.AnchorMax);
        min[Axis] = max[Axis] = Axis;
        cell.AnchorMin = min;
        cell.AnchorMax = max;
    }

    protected virtual void OnCellAdded(Node cell, int place) { }

    /// <summary>The items within a part of the content, and the first one beyond it.</summary>
    protected Range<int> ItemsWithin(float offset, float length)
    {
        int last = itemRangeBuffer.Count - 1;
        if (last < 0) return default;
        int from = 0;
        while (from < last && itemRangeBuffer[from].offset + itemRangeBuffer[from].length <= offset) from++;
        int to = from;
        while (to < last && itemRangeBuffer[to].offset <= offset + length) to++;
        return new(from, to - from + 1);
    }

    /// <summary>Moves the content; the finger cannot while it glides.</summary>
    protected void MoveContent(Vector2 target, float seconds, Ease ease)
    {
        StopMove();
        scrollRect.Enabled = false;
        move = Tween.Anchored(Content, target, seconds).Ease(ease).OnStep(() => Refresh(false));
    }

    /// <returns>whether it was moving</returns>
    protected bool StopMove()
    {
        if (move == null) return false;
        move.Kill();
        move = null;
        scrollRect.Enabled = true;
        return true;
    }

    protected override void OnLateUpdate()
    {
        // it has arrived, or somebody else has stopped it
        if (move is { Running: false }) StopMove();
    }

    // who has closed the window has taken away what it lists
    protected override void OnDisable() => StopMove();

    private void OnScrolled() => Refresh(true);

    private void Show(Node cell, int index)
    {
        try { Fill(cell, index); }
        catch (Exception e) { Logger.LogError(e, cell); }
        cell.Rect!.Anchored = PlaceOf(cell, index);
    }

    // PERF: kept, so that scrolling to and fro allocates nothing
    private string NameOf(int index) => names.TryGetValue(index, out var name) ? name : names[index] = $"{item_temp.Name}_{index}";

    private Node getItemHandler()
    {
        var cell = item_pool.Count > 0 ? item_pool.Dequeue() : NewCell();
        cell.Active = true;
        return cell;
    }

    private Node NewCell()
    {
        var cell = item_temp.Clone(Node);
        // a tap on what a cell shows is none between the cells
        EventListener.Get(cell);
        HoldCell(cell.Rect!);
        return cell;
    }

    private void returnItemHandler(Node cell)
    {
        cell.Active = false;
        cell.SetParent(Node, false);
        item_pool.Enqueue(cell);
    }

    private Node NewContent()
    {
        var content = new Node("Content");
        content.Add<HitArea>().HitTarget = ContentTakesClicks;
        content.SetParent(Node, false);
        HoldAtStart(content.Rect!);
        return content;
    }

    /// <summary>0,0 is the place of a content that is not scrolled.</summary>
    protected void HoldAtStart(Rect content) => content.AnchorMin = content.AnchorMax = content.Pivot = IsHorizontal ? new(0, 0.5f) : new(0.5f, 1);
}
