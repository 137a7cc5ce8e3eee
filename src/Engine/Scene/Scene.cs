namespace QuayMeadow.Engine;

/// <summary>The running scene: who gets updates, who leaves at the end of the frame, what a reload keeps.</summary>
internal static class Scene
{
    // in order of first activation; a sleeping component keeps its place
    private static readonly List<Component> starting = [], updating = [], lateUpdating = [], listening = [];
    private static readonly List<Node> leaving = [], kept = [];
    private static readonly List<Component> batch = [];
    private static bool buried;

    public static Node Root { get; private set; } = NewRoot();

    /// <summary>Called at a component's first switching on.</summary>
    public static void Join(Component component)
    {
        var hooks = Hooks.Of(component.GetType());
        starting.Add(component);
        if (hooks.Update) updating.Add(component);
        if (hooks.LateUpdate) lateUpdating.Add(component);
        if (hooks.Host) listening.Add(component);
    }

    public static void Update()
    {
        if (starting.Count > 0)
        {
            batch.AddRange(starting);
            starting.Clear();
            foreach (var component in batch)
            {
                component.Start();
                // switched off before its first frame: asked again when it is on
                if (!component.Running && !component.Destroyed) starting.Add(component);
            }
            batch.Clear();
        }
        for (int i = 0, count = updating.Count; i < count; i++)
        {
            var component = updating[i];
            try { component.Update(); }
            catch (Exception e) { Log.Error(e, component); }
        }
    }

    public static void LateUpdate()
    {
        for (int i = 0, count = lateUpdating.Count; i < count; i++)
        {
            var component = lateUpdating[i];
            try { component.LateUpdate(); }
            catch (Exception e) { Log.Error(e, component); }
        }
    }

    public static void Tell(Action<Component> message)
    {
        for (int i = 0, count = listening.Count; i < count; i++) Guard.Run(listening[i], message);
    }

    public static void DestroyLater(Node node)
    {
        if (!node.Destroyed && !leaving.Contains(node)) leaving.Add(node);
    }

    public static void Keep(Node node) => kept.Add(node);

    /// <summary>Nodes that were destroyed in this frame leave now.</summary>
    public static void Sweep()
    {
        // a node's last hook may destroy others
        for (int i = 0; i < leaving.Count; i++) leaving[i].DestroyNow();
        leaving.Clear();
        if (!buried) return;
        buried = false;
        updating.RemoveAll(static it => it.Destroyed);
        lateUpdating.RemoveAll(static it => it.Destroyed);
        listening.RemoveAll(static it => it.Destroyed);
        starting.RemoveAll(static it => it.Destroyed);
    }

    public static void Buried() => buried = true;

    /// <summary>Destroys all that is not kept.</summary>
    public static void Clear()
    {
        kept.RemoveAll(static it => it.Destroyed);
        for (int i = Root.ChildCount - 1; i >= 0; i--)
            if (!kept.Contains(Root.Child(i))) Root.Child(i).DestroyNow();
        Sweep();
    }

    /// <summary>Starts from nothing, for the next run in the same process.</summary>
    public static void Reset()
    {
        kept.Clear();
        Clear();
        Root.DestroyNow();
        Sweep();
        Root = NewRoot();
    }

    private static Node NewRoot()
    {
        var root = new Node("scene");
        root.ActivateAsRoot();
        return root;
    }
}
