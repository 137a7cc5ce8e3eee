namespace QuayMeadow.Engine;

/// <summary>A figure of several pictures: each slot is a node below whose picture can be exchanged, and clips move them all.</summary>
public sealed class Skeleton : Component, IHasContent
{
    private readonly record struct Slot(Drawable? Drawable, NodeValue.State First, bool Shown);

    private SkeletonPlan? plan;
    private Slot[]? slots;
    private ClipPlayer? player;
    private NodeValue.State?[]? before;

    /// <summary>The clip that plays whenever the node becomes active.</summary>
    [InLayout("start")] public string? StartClip { get; set; }

    /// <summary>Stands still; pictures can still be attached.</summary>
    public bool Frozen { get; set { field = value; player?.Paused = Still; } }

    /// <param name="slot">name of the slot's node</param>
    /// <param name="name">name of the picture; an empty one takes it away</param>
    public void Attach(string slot, string name)
    {
        for (int i = 0; i < Slots.Length; i++)
            if (plan!.Slots[i].Node == slot) Attach(i, name);
    }

    /// <summary>Attaches the pictures of this name in all slots that have one.</summary>
    public void Skin(string name)
    {
        for (int i = 0; i < Slots.Length; i++)
            if (plan!.Slots[i].Pictures.ContainsKey(name)) Attach(i, name);
    }

    /// <summary>Plays a clip from its beginning.</summary>
    public void Play(string name, bool loop)
    {
        if (plan == null) return;
        player ??= new ClipPlayer(this, plan.Clips, before) { Paused = Still };
        for (int i = 0; i < plan.Clips.Clips.Count; i++)
            if (plan.Clips.Clips[i].Name == name) player.Play(i, loop);
    }

    /// <summary>Ends the clip and leaves everything where it stands.</summary>
    public void Clear() => player?.Stop();

    /// <summary>Puts everything where the layout has it, and the first pictures on.</summary>
    public void ResetPose()
    {
        player?.Reset();
        foreach (var (drawable, first, shown) in Slots)
            if (drawable != null) Show(drawable, first, shown);
    }

    object IHasContent.ReadContent(Element element, Action<Element, string> fail) => new SkeletonPlan(element, fail);
    void IHasContent.UseContent(object content) => plan = (SkeletonPlan)content;

    protected override void OnEnable()
    {
        player?.Paused = Still;
        if (StartClip != null && player?.Clip == null) Play(StartClip, plan?.Clips.Clips.FirstOrDefault(it => it.Name == StartClip)?.Loop == true);
    }

    protected override void OnDisable() => player?.Paused = true;

    private protected override void OnLeaveTree() => player?.Reset();

    private protected override void CopyState(Component source)
    {
        var from = (Skeleton)source;
        (plan, StartClip, Frozen, before) = (from.plan, from.StartClip, from.Frozen, from.player?.Before());
    }

    private bool Still => Frozen || !Running;

    private Slot[] Slots => slots ??= [.. (plan?.Slots ?? []).Select(it =>
    {
        var drawable = ClipPlayer.Find(Node, it.Node) is { } node ? (Drawable?)NodeValue.Picture.Find(node) : null;
        if (drawable == null) Log.Error($"The slot {it.Node} has no picture", this);
        return drawable == null ? default : new Slot(drawable, NodeValue.Picture.Get(drawable), drawable.Enabled);
    })];

    private void Attach(int slot, string name)
    {
        if (Slots[slot].Drawable is not { } drawable) return;
        var sprite = plan!.Slots[slot].Pictures.GetValueOrDefault(name);
        Show(drawable, new(default, sprite == null ? null : Assets.Load<Sprite>(sprite)), sprite != null);
    }

    private static void Show(Drawable drawable, NodeValue.State picture, bool shown)
    {
        drawable.Enabled = shown;
        NodeValue.Picture.Set(drawable, picture);
    }
}
