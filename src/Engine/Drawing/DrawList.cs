namespace QuayMeadow.Engine;

/// <summary>What is visible in this frame, in the order it is drawn; and which UI graphics can be touched, in the same order.</summary>
internal sealed class DrawList
{
    private readonly record struct Item(Drawable Drawable, Camera Camera, float Alpha, int Clip, bool KeepsPictures);

    /// <summary>A graphic that takes the pointer, with the clip and the camera it is seen through.</summary>
    public readonly record struct Target(Graphic Graphic, Camera Camera, int Clip);

    private readonly List<RectF> clips = [];
    private readonly List<Camera> cameras = [];
    private readonly DrawOrder<Item> items = new(4096);
    private readonly DrawOrder<Target> targets = new(512);
    private int sequence;

    public ReadOnlySpan<Target> Targets => targets.Items;
    public IReadOnlyList<RectF> Clips => clips;

    /// <summary>Names of all that is drawn, in order.</summary>
    public IEnumerable<string> Names => items.Items.ToArray().Select(it => it.Drawable.Shows);

    public void Collect(Node root)
    {
        sequence = 0;
        clips.Clear();
        clips.Add(default);
        items.Clear();
        targets.Clear();
        Camera.InOrder(cameras);
        Walk(root, new DrawState { Alpha = 1 });
        items.Sort();
        targets.Sort();
    }

    public void Paint(Painter painter)
    {
        painter.Begin();
        foreach (ref readonly var item in items.Items)
        {
            painter.Use(item.Camera, item.Clip, clips[item.Clip]);
            painter.Begin(item.Drawable, item.Alpha, item.KeepsPictures);
            item.Drawable.Draw(painter);
        }
        painter.End();
    }

    /// <summary>A new clip within the one above; areas are in units of the world.</summary>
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
        var graphic = state.InCanvas ? drawable as Graphic : null;
        bool seen = drawable.Colour.A * state.Alpha > 0, touchable = graphic is { HitTarget: true };
        if (!seen && !touchable) return;
        // effects in a window lie in the order of its pictures, unless they have an order of their own
        int own = drawable.SortingOrder, order = state.InCanvas && (graphic != null || own == 0) ? state.Order : own;
        // orders may be negative; the sequence keeps the order of the tree among equals
        ulong key = (ulong)(uint)(order + int.MinValue) << 24 | (uint)sequence++;
        for (int i = 0; i < cameras.Count; i++)
        {
            var camera = cameras[i];
            if (!camera.Shows(drawable.Node, state.Ui)) continue;
            ulong place = key | (ulong)i << 56;
            if (seen) items.Add(place, new Item(drawable, camera, state.Alpha, state.Clip, state.KeepsPictures));
            if (touchable) targets.Add(place, new Target(graphic!, camera, state.Clip));
        }
    }
}
