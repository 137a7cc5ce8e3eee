namespace QuayMeadow.Game;

/// <summary>Copies of one template for plain lists: taken when a view is filled, given back when it hides.</summary>
public sealed class UIItemPool
{
    private readonly Queue<Node> pool = [];
    private readonly Node template;

    public UIItemPool(Node template)
    {
        this.template = template;
        template.Active = false;
    }

    public Node Get(Node parent)
    {
        if (!pool.TryDequeue(out var entry))
        {
            entry = template.Clone(parent);
            entry.GetOrAdd<UIItemPoolComponent>();
        }
        entry.SetParent(parent, false);
        entry.Active = true;
        return entry;
    }

    public void Return(Node go)
    {
        go.Active = false;
        go.SetParent(Node.Root, false);
        pool.Enqueue(go);
    }

    /// <summary>Takes back every entry that is shown below a node.</summary>
    public void Clear(Node parent)
    {
        List<UIItemPoolComponent> entries = [];
        parent.InChildren(entries);
        foreach (var entry in entries) Return(entry.Node);
    }

    /// <summary>Destroys the entries that nobody uses.</summary>
    public void Destroy()
    {
        while (pool.TryDequeue(out var entry)) entry.Destroy();
    }
}

/// <summary>Marks the entries that a pool has made.</summary>
public sealed class UIItemPoolComponent : Component;
