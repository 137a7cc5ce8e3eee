namespace QuayMeadow.Engine;

/// <summary>What is visible in this frame, in the order it is drawn; and which UI graphics can be touched, in the same order.</summary>
internal sealed class DrawList
{
    private readonly record struct Item(Drawable Drawable, float Alpha, int Clip, int Camera);

    /// <summary>A graphic that takes the pointer, with the clip it is seen through.</summary>
    public readonly record struct Target(Graphic Graphic, int Clip);

    private readonly List<RectF> clips = [];
    private readonly List<Camera> cameras = [];
    private readonly List<Target> targets = [];
    private ulong[] keys = new ulong[4096], targetKeys = new ulong[512];
    private Item[] items = new Item[4096];
    private int count, sequence;

    public IReadOnlyList<Target> Targets => targets;
    public IReadOnlyList<RectF> Clips => clips;
    public int Count => count;

    /// <summary>Names of all that is drawn, in order.</summary>
    public IEnumerable<string> Names => items.Take(count).Select(it => it.Drawable.Shows);

    public void Collect(Node root)
    {
        count = sequence = 0;
        clips.Clear();
        clips.Add(default);
        targets.Clear();
        Camera.InOrder(cameras);
        Walk(root, new DrawState { Alpha = 1 });
        Sort(keys, items, count);
        SortTargets();
    }

    public void Paint(Painter painter)
    {
        painter.Begin();
        int current = -1;
        for (int i = 0; i < count; i++)
        {
            ref readonly var item = ref items[i];
            if (item.Camera != current) painter.Use(cameras[current = item.Camera]);
            painter.Begin(item.Drawable, item.Alpha, item.Clip);
            item.Drawable.Draw(painter);
        }
    }

    /// <summary>A new clip within the one above; areas are in world units of the UI.</summary>
    public int AddClip(int above, RectF area)
    {
        clips.Add(above == 0 ? area : area.Intersect(clips[above]));
        return clips.Count - 1;
    }

    private void Walk(Node node, DrawState state)
    {
        var changes = node.SubtreeStates;
        for (int i = 0; i < changes.Count; i++) changes[i].Apply(ref state, this);
        if (node.Drawable is { Running: true } drawable) Add(drawable, state);
        for (int i = 0, children = node.ChildCount; i < children; i++)
            if (node.Child(i) is { Active: true } child) Walk(child, state);
    }

    private void Add(Drawable drawable, in DrawState state)
    {
        int order = drawable is Graphic && state.InCanvas ? state.Order : drawable.SortingOrder;
        // orders may be negative; the sequence keeps the order of the tree among equals
        ulong key = (ulong)(uint)(order + int.MinValue) << 24 | (uint)sequence++;
        if (state.Ui && drawable is Graphic { HitTarget: true } graphic)
        {
            if (targets.Count == targetKeys.Length) Array.Resize(ref targetKeys, targets.Count * 2);
            targetKeys[targets.Count] = key;
            targets.Add(new Target(graphic, state.Clip));
        }
        if (drawable.Colour.A * state.Alpha <= 0) return;
        for (int i = 0; i < cameras.Count; i++)
        {
            if (cameras[i].Ui ? !state.Ui : state.Ui || (cameras[i].Layers & 1 << drawable.Node.Layer) == 0) continue;
            if (count == items.Length)
            {
                Array.Resize(ref items, count * 2);
                Array.Resize(ref keys, count * 2);
            }
            keys[count] = key | (ulong)i << 56;
            items[count++] = new Item(drawable, state.Alpha, state.Clip, i);
        }
    }

    private void SortTargets()
    {
        var found = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(targets);
        for (int i = 1; i < found.Length; i++)
            if (targetKeys[i] < targetKeys[i - 1]) { targetKeys.AsSpan(0, found.Length).Sort(found); return; }
    }

    private static void Sort(ulong[] keys, Item[] items, int count)
    {
        // mostly the tree is in order already
        for (int i = 1; i < count; i++)
            if (keys[i] < keys[i - 1]) { keys.AsSpan(0, count).Sort(items.AsSpan(0, count)); return; }
    }
}
