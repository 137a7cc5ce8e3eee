namespace QuayMeadow.Engine;

/// <summary>Arranges a node's children, or fits the node to them. Runs once a frame, and at once when somebody reads a place that depends on it.</summary>
public abstract class Layout : Component
{
    private static readonly List<Layout> pending = [];
    private static bool running;
    private bool waiting;

    internal void Invalidate()
    {
        if (waiting || !Enabled) return;
        waiting = true;
        pending.Add(this);
    }

    /// <summary>Places the children.</summary>
    private protected abstract void Arrange();

    internal static void Flush()
    {
        if (pending.Count == 0 || running) return;
        running = true;
        // inner groups decide the size of outer ones, so the deepest go first; each may wake the one above
        while (pending.Count > 0)
        {
            int deepest = 0, depth = -1;
            for (int i = 0; i < pending.Count; i++)
                if (pending[i].Depth is var at && at > depth) (deepest, depth) = (i, at);
            var layout = pending[deepest];
            pending.RemoveAt(deepest);
            if (!layout.Destroyed && layout.Node.ActiveInTree) Guard.Run(layout, static it => it.Arrange());
            // what it did to its own children does not wake it again
            layout.waiting = false;
        }
        running = false;
    }

    protected override void OnEnable() => Invalidate();

    private protected override void OnAttach() => Node.Layout = this;

    private protected override void OnDetach()
    {
        if (Node.Layout == this) Node.Layout = null;
    }

    private int Depth
    {
        get
        {
            int depth = 0;
            for (var node = Node; node != null; node = node.Parent) depth++;
            return depth;
        }
    }
}
