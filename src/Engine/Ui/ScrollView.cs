using System.Numerics;

namespace QuayMeadow.Engine;

public enum ScrollMovement
{
    /// <summary>Can be pulled beyond its ends and springs back.</summary>
    Elastic,
    Clamped,
    /// <summary>Has no ends.</summary>
    Free,
}

/// <summary>A window on a larger content, which is dragged, thrown and wheeled along.</summary>
public sealed class ScrollView : Component, ISubtreeState, IPotentialDrag, IBeginDrag, IDrag, IEndDrag, IScroll
{
    private const float WheelStep = 160;

    public bool Horizontal;
    public bool Vertical;
    public ScrollMovement Movement = ScrollMovement.Elastic;
    /// <summary>Goes on gliding when it is let go.</summary>
    public bool Inertia = true;

    private Vector2 pressed, grip, seen;
    private bool dragging, passing;

    /// <summary>Called in the late update whenever the content has moved, whoever moved it.</summary>
    public Action? Changed { get; set; }

    /// <summary>What moves: the child of this name, unless another is set.</summary>
    [Unbound] public Node? Content { get => field ??= Node.Find("Content"); set; }

    /// <summary>Canvas units a second.</summary>
    [Unbound] public Vector2 Velocity { get; set; }

    /// <summary>How much of the content lies under the lower edge, in canvas units.</summary>
    [Unbound] public float Below => Content is { Rect: { } } ? Node.Rect!.Area.Y - ContentArea().Y : 0;

    void ISubtreeState.Apply(ref DrawState state, DrawList list) =>
        state.Clip = list.AddClip(state.Clip, Node.Rect!.AreaNow.Around(Node.World));

    public void OnPotentialDrag(PointerEvent e)
    {
        Velocity = default;
        pressed = e.Position;
        Input.PassUp(e);
    }

    public void OnBeginDrag(PointerEvent e)
    {
        // a row of cards in a list: whoever pulls across it means the list
        var way = Vector2.Abs(e.Position - pressed);
        bool across = Horizontal != Vertical && (Horizontal ? way.Y > way.X : way.X > way.Y);
        passing = across && Node.Parent?.InParents<ScrollView>() != null;
        if (passing) Input.PassUp(e);
        else if (Content is { Rect: { } content })
        {
            dragging = true;
            grip = content.Anchored - e.In(Node);
        }
    }

    public void OnDrag(PointerEvent e)
    {
        if (passing) Input.PassUp(e);
        if (!dragging || Content is not { Rect: { } content }) return;
        var target = Allowed(grip + e.In(Node), content.Anchored);
        var beyond = Overshoot(target - content.Anchored);
        if (Movement == ScrollMovement.Clamped) target -= beyond;
        // the further it is pulled out, the less it follows
        else if (Movement == ScrollMovement.Elastic) target -= beyond - Rubber(beyond);
        content.Anchored = target;
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (passing) Input.PassUp(e);
        dragging = passing = false;
    }

    public void OnScroll(PointerEvent e)
    {
        var way = Vertical ? new Vector2(0, -e.Wheel) : Horizontal ? new Vector2(e.Wheel, 0) : default;
        if (Content == null || way == default || Movement != ScrollMovement.Free && Overshoot(way) != default)
        {
            Input.PassUp(e);
            return;
        }
        if (Inertia) Velocity += way * WheelStep * Glide.SpeedForWay;
        else MoveBy(way * WheelStep);
    }

    protected override void OnLateUpdate()
    {
        if (Content is not { Rect: { } content }) return;
        if (dragging)
        {
            // the cell that was dragged may be gone
            if (Input.Phase == TouchPhase.None) dragging = false;
            else Velocity = Vector2.Lerp(Velocity, (content.Anchored - seen) / Math.Max(Time.Delta, 0.001f), Math.Min(1, Time.Delta * 10));
        }
        else Settle();
        if (content.Anchored == seen) return;
        seen = content.Anchored;
        Guard.Run(Changed, this);
    }

    protected override void OnEnable()
    {
        if (Content is { Rect: { } content }) seen = content.Anchored;
    }

    protected override void OnDisable()
    {
        dragging = passing = false;
        Velocity = default;
    }

    private void Settle()
    {
        var beyond = Movement == ScrollMovement.Free ? default : Overshoot(default);
        if (beyond == default && Velocity == default) return;
        var (speed, way) = (Velocity, Vector2.Zero);
        for (int axis = 0; axis < 2; axis++)
        {
            if (beyond[axis] == 0 || Movement != ScrollMovement.Elastic) way[axis] = Inertia ? Glide.Slow(ref speed, axis) : 0;
            else way[axis] = Glide.SpringBack(ref speed, axis, beyond[axis]);
        }
        Velocity = Inertia || beyond != default ? speed : default;
        MoveBy(way);
    }

    private void MoveBy(Vector2 way)
    {
        var content = Content!.Rect!;
        if (Movement == ScrollMovement.Clamped && Overshoot(way) is var beyond && beyond != default)
        {
            way -= beyond;
            Velocity = default;
        }
        content.Anchored = Allowed(content.Anchored + way, content.Anchored);
    }

    /// <summary>Takes the new place only on the axes that scroll.</summary>
    private Vector2 Allowed(Vector2 target, Vector2 now) => new(Horizontal ? target.X : now.X, Vertical ? target.Y : now.Y);

    private Vector2 Rubber(Vector2 beyond)
    {
        var room = Node.Rect!.Size;
        return new Vector2(Glide.Rubber(beyond.X, room.X), Glide.Rubber(beyond.Y, room.Y));
    }

    /// <summary>How far the content would leave its ends behind after a move.</summary>
    private Vector2 Overshoot(Vector2 move)
    {
        var (view, area) = (Node.Rect!.Area, ContentArea());
        var low = new Vector2(area.X, area.Y) + move;
        var size = new Vector2(area.Width, area.Height);
        // a content that is smaller than the view stays where its pivot holds it
        var spare = Vector2.Max(Vector2.Zero, new Vector2(view.Width, view.Height) - size);
        low -= spare * Content!.Rect!.Pivot;
        var high = low + size + spare;
        return new Vector2(
            !Horizontal ? 0 : low.X > view.X ? low.X - view.X : high.X < view.Right ? high.X - view.Right : 0,
            !Vertical ? 0 : low.Y > view.Y ? low.Y - view.Y : high.Y < view.Top ? high.Y - view.Top : 0);
    }

    /// <summary>Where the content is, as the view sees it.</summary>
    private RectF ContentArea()
    {
        var area = Content!.Rect!.Area.Around(Matrix3x2.CreateScale(Content.Scale));
        return area with { X = area.X + Content.LocalPosition.X, Y = area.Y + Content.LocalPosition.Y };
    }
}
