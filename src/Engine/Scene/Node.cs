/*
 * Holds the scene tree: each node keeps its children and components in order, and a local place
 * from which its world matrix is worked out on demand. Changes to place, turn or scale only mark
 * matrices stale from that node down; the next read of World rebuilds them through the parents.
 * Activity runs down the tree as well: SetParent and Active lead to Activate or Deactivate, which
 * keep NameIndex in step and wake or put to sleep the components. DestroyNow deactivates, unlinks
 * and then buries the whole subtree, in that order.
 */
using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>
/// One place in the scene tree: a name, a transform and the components that give it looks and behaviour.
/// A new node is loose: it joins the scene, and its components wake, when it gets a parent.
/// </summary>
public sealed class Node
{
    /// <summary>
    /// Shared by all nodes without such states, so nothing may ever be added to it; AddState swaps
    /// in a list of the node's own first.
    /// </summary>
    private static readonly List<ISubtreeState> None = [];

    private readonly List<Node> children = [];
    private readonly List<Component> components = [];
    private Vector3 localPosition;
    private float angle;
    private Vector2 scale = Vector2.One;
    private Matrix3x2 world = Matrix3x2.Identity;
    /// <summary>
    /// While this is true it is true for all nodes below as well. World keeps that rule by
    /// refreshing the parents before it clears the flag, and MarkWorldStale relies on it.
    /// </summary>
    private bool worldStale = true;

    public Node(string name, Node? parent = null)
    {
        Name = name;
        if (parent != null) SetParent(parent, false);
    }

    /// <summary>The node above all others of the running scene.</summary>
    public static Node Root => Scene.Root;

    public string Name
    {
        get;
        set
        {
            if (field == value) return;
            // The index finds a chain by the node's current name, so the node must come out under
            // the old name before the field changes and go back in under the new one.
            if (ActiveInTree) NameIndex.Remove(this);
            field = value;
            if (ActiveInTree) NameIndex.Add(this);
        }
    }

    public Node? Parent { get; private set; }
    public int ChildCount => children.Count;
    public int ComponentCount => components.Count;
    public bool Destroyed { get; internal set; }

    /// <summary>Whether this node and all above it are active.</summary>
    public bool ActiveInTree { get; private set; }

    /// <summary>The UI rectangle; null for everything that lies in the world.</summary>
    public Rect? Rect { get; private set; }

    public int Layer { get; set; }

    /// <summary>What this node itself draws: at most one thing.</summary>
    internal Drawable? Drawable { get; set; }

    /// <summary>What gives this node's children their places.</summary>
    internal Layout? Layout { get; set; }

    /// <summary>What changes the drawing of everything from here down: canvases, clips, fades.</summary>
    internal List<ISubtreeState> SubtreeStates { get; private set; } = None;

    /// <summary>How many nodes lie above.</summary>
    internal int Depth
    {
        get
        {
            int depth = 0;
            for (var above = Parent; above != null; above = above.Parent) depth++;
            return depth;
        }
    }

    /// <summary>
    /// Links that belong to NameIndex; both are null while the node is out of the index.
    /// </summary>
    internal Node? NextOfName, PreviousOfName;

    public Node Child(int index) => children[index];
    public Component ComponentAt(int index) => components[index];

    public bool Active
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            // Below an inactive parent, or without one, switching on is just remembered; Activate
            // picks it up when the parent wakes.
            if (value && Parent is { ActiveInTree: true }) Activate();
            else if (!value && ActiveInTree) Deactivate();
            Parent?.Layout?.Invalidate();
        }
    } = true;

    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null) return;
            var siblings = Parent.children;
            // The target is the index in the finished list. With children a, b, c, moving a to 2
            // leaves b, c and then inserts at 2, giving b, c, a. A value of 10 would be clamped to
            // 2.
            int target = Math.Clamp(value, 0, siblings.Count - 1), current = siblings.IndexOf(this);
            if (current == target) return;
            siblings.RemoveAt(current);
            siblings.Insert(target, this);
            Parent.Layout?.Invalidate();
        }
    }

    /// <summary>Position under the parent; z is a depth that callers keep, it does not sort.</summary>
    public Vector3 LocalPosition
    {
        get
        {
            // A waiting layout can still move a UI node, so layouts are run and the rectangle is
            // resolved before the stored position is read.
            if (Rect != null) { PendingLayout.Flush(); Rect.Resolve(); }
            return localPosition;
        }
        set
        {
            if (Rect != null) Rect.MoveTo(new Vector2(value.X, value.Y));
            PlaceAt(value);
        }
    }

    /// <summary>Turn in degrees, counter-clockwise; may pass 360.</summary>
    public float Angle
    {
        get => angle;
        set { if (angle != value) { angle = value; MarkWorldStale(); } }
    }

    public Vector2 Scale
    {
        get => scale;
        set { if (scale != value) { scale = value; MarkWorldStale(); } }
    }

    /// <summary>Position in the world.</summary>
    public Vector3 Position
    {
        get
        {
            PendingLayout.Flush();
            var m = World;
            float depth = 0;
            // The matrix is flat, so depth is added up separately along the parents: z 1 below a
            // parent at z 2 gives 3. Turn and scale do not touch it.
            for (var node = this; node != null; node = node.Parent) depth += node.localPosition.Z;
            return new Vector3(m.M31, m.M32, depth);
        }
        set
        {
            if (Parent == null) { LocalPosition = value; return; }
            var local = Parent.ToLocal(new Vector2(value.X, value.Y));
            LocalPosition = new Vector3(local, value.Z - Parent.Position.Z);
        }
    }

    /// <summary>From this node's space to the world's.</summary>
    internal Matrix3x2 World
    {
        get
        {
            if (!worldStale) return world;
            Rect?.Resolve();
            var local = LocalMatrix();
            // Vectors are rows here, so the left matrix applies first: the node's own place, then
            // the parent's. Reading Parent.World refreshes stale ancestors on the way.
            world = Parent == null ? local : local * Parent.World;
            worldStale = false;
            return world;
        }
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, World);

    /// <summary>
    /// A scale of 0 on this node or above leaves no inverse; the answer is then the zero vector.
    /// </summary>
    public Vector2 ToLocal(Vector2 point) =>
        Matrix3x2.Invert(World, out var inverse) ? Vector2.Transform(point, inverse) : Vector2.Zero;

    public void SetParent(Node parent, bool keepWorld = true)
    {
        if (Parent == parent) return;
        // Starts at the new parent itself, so a node cannot become its own parent either. It
        // throws before anything has changed.
        for (var above = parent; above != null; above = above.Parent)
            if (above == this) throw new InvalidOperationException($"{this.Path()} cannot be put below itself");
        // Must be measured before Leave, because these values are worked out through the old
        // parent. A node that was loose keeps its local values instead.
        var (position, turn, size) = keepWorld && Parent != null ? (Position, WorldAngle, WorldScale) : default;
        bool keep = keepWorld && Parent != null;
        Leave();
        Parent = parent;
        parent.children.Add(this);
        MarkRectStale();
        if (keep)
        {
            // The setters work against the new parent, so it must be linked by now.
            Position = position;
            Angle = turn - parent.WorldAngle;
            var above = parent.WorldScale;
            // World scale 2 below a parent of 4 becomes 0.5; an axis where the parent has 0 gets 1
            // rather than a division by zero.
            Scale = new Vector2(above.X == 0 ? 1 : size.X / above.X, above.Y == 0 ? 1 : size.Y / above.Y);
        }
        parent.Layout?.Invalidate();
        // Comes last because hooks run in here and should see the finished tree. A move between
        // two active parents calls neither, so components are not switched off and on.
        if (Active && parent.ActiveInTree && !ActiveInTree) Activate();
        else if (ActiveInTree && !parent.ActiveInTree) Deactivate();
    }

    public void SetLayer(int layer)
    {
        Layer = layer;
        foreach (var child in children) child.SetLayer(layer);
    }

    /// <summary>Makes this a UI node.</summary>
    public Rect UseRect()
    {
        if (Rect != null) return Rect;
        Rect = new Rect(this, new Vector2(localPosition.X, localPosition.Y));
        MarkRectStale();
        return Rect;
    }

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Component component)
    {
        // Attach throws if the component already has a node, so it goes before the list changes.
        // On an active node, Wake runs OnCreate and OnEnable before Add returns.
        component.Attach(this);
        components.Add(component);
        if (ActiveInTree) component.Wake();
        return component;
    }

    /// <summary>Leaves the scene at the end of the frame, with all below.</summary>
    public void Destroy() => Scene.DestroyLater(this);

    /// <summary>Leaves the scene at once.</summary>
    public void DestroyNow()
    {
        // A queued node may already have gone with its parent earlier in the same sweep.
        if (Destroyed) return;
        if (ActiveInTree) Deactivate();
        Leave();
        Bury();
    }

    internal void AddState(ISubtreeState state)
    {
        if (SubtreeStates == None) SubtreeStates = [];
        SubtreeStates.Add(state);
    }

    internal void RemoveState(ISubtreeState state) => SubtreeStates.Remove(state);

    internal void Remove(Component component)
    {
        components.Remove(component);
        component.Bury();
    }

    /// <summary>Makes the scene's root active without a parent.</summary>
    internal void ActivateAsRoot() => Activate();

    /// <summary>
    /// Moves the node without telling its rectangle, unlike the LocalPosition setter.
    /// </summary>
    internal void PlaceAt(Vector3 position)
    {
        if (localPosition == position) return;
        localPosition = position;
        MarkWorldStale();
    }

    internal void PlaceAt(Vector2 position) => PlaceAt(new Vector3(position, localPosition.Z));

    internal void MarkWorldStale()
    {
        // a stale node's children are stale too, so the walk ends early
        if (worldStale) return;
        worldStale = true;
        foreach (var child in children) child.MarkWorldStale();
    }

    internal void MarkRectStale()
    {
        if (Rect != null && !Rect.MarkStale()) return;
        // Set directly, not through MarkWorldStale: that would stop at a node already stale and
        // leave the rectangles below unmarked.
        worldStale = true;
        foreach (var child in children)
            if (child.Rect != null) child.MarkRectStale();
            else child.MarkWorldStale();
    }

    internal float WorldAngle
    {
        get
        {
            float sum = 0;
            // A plain sum that is not wrapped: 350 below 20 gives 370.
            for (var node = this; node != null; node = node.Parent) sum += node.angle;
            return sum;
        }
    }

    internal Vector2 WorldScale
    {
        get
        {
            var product = Vector2.One;
            for (var node = this; node != null; node = node.Parent) product *= node.scale;
            return product;
        }
    }

    public override string ToString() => this.Path();

    private Matrix3x2 LocalMatrix()
    {
        if (angle == 0) return new Matrix3x2(scale.X, 0, 0, scale.Y, localPosition.X, localPosition.Y);
        var (sin, cos) = MathF.SinCos(angle * (MathF.PI / 180));
        // Scales, then turns, then moves. With scale (2, 1) and angle 90, the point (1, 0) lands
        // at (0, 2) from the node's position.
        return new Matrix3x2(scale.X * cos, scale.X * sin, -scale.Y * sin, scale.Y * cos, localPosition.X, localPosition.Y);
    }

    private void Leave()
    {
        // Cuts just the link to the parent. ActiveInTree stays as it was, so callers must settle
        // it themselves.
        if (Parent == null) return;
        Parent.children.Remove(this);
        Parent.Layout?.Invalidate();
        Parent = null;
    }

    private void Activate()
    {
        // Flag and index come before the hooks, because Wake enables a component only on an active
        // node and hooks may search by name.
        ActiveInTree = true;
        NameIndex.Add(this);
        // hooks may add, remove or switch off: look again at every step
        for (int i = 0; i < components.Count && ActiveInTree; i++) components[i].Wake();
        // A child that a hook attached has already been activated by SetParent; the check keeps it
        // from entering the index twice.
        for (int i = 0; i < children.Count && ActiveInTree; i++)
            if (children[i] is { Active: true, ActiveInTree: false } child) child.Activate();
    }

    private void Deactivate()
    {
        ActiveInTree = false;
        NameIndex.Remove(this);
        for (int i = 0; i < components.Count; i++) components[i].Sleep();
        for (int i = 0; i < children.Count; i++)
            if (children[i].ActiveInTree) children[i].Deactivate();
    }

    private void Bury()
    {
        // Set before the hooks, so that a DestroyNow on this node from OnDestroy returns at once.
        // Components go before children, each last to first.
        Destroyed = true;
        for (int i = components.Count - 1; i >= 0; i--) components[i].Bury();
        for (int i = children.Count - 1; i >= 0; i--) children[i].Bury();
    }
}
