namespace QuayMeadow.Engine;

/// <summary>All active nodes by name, as chains through the nodes themselves, so that waking one costs no memory.</summary>
internal static class NameIndex
{
    private static readonly Dictionary<string, Node> First = [];

    public static void Add(Node node)
    {
        node.PreviousOfName = null;
        First.TryGetValue(node.Name, out node.NextOfName);
        node.NextOfName?.PreviousOfName = node;
        First[node.Name] = node;
    }

    public static void Remove(Node node)
    {
        if (node.PreviousOfName != null) node.PreviousOfName.NextOfName = node.NextOfName;
        else if (node.NextOfName != null) First[node.Name] = node.NextOfName;
        else First.Remove(node.Name);
        node.NextOfName?.PreviousOfName = node.PreviousOfName;
        node.NextOfName = node.PreviousOfName = null;
    }

    /// <summary>The first in tree order.</summary>
    public static Node? Find(string name)
    {
        if (!First.TryGetValue(name, out var best)) return null;
        for (var node = best.NextOfName; node != null; node = node.NextOfName)
            if (TreeOrder(node, best) < 0) best = node;
        return best;
    }

    /// <summary>Below 0 when the first node comes earlier.</summary>
    public static int TreeOrder(Node a, Node b)
    {
        int deepA = a.Depth, deepB = b.Depth, bias = deepA.CompareTo(deepB);
        for (; deepA > deepB; deepA--) a = a.Parent!;
        for (; deepB > deepA; deepB--) b = b.Parent!;
        if (a == b) return bias;    // one lies above the other: the upper comes first
        while (a.Parent != b.Parent) (a, b) = (a.Parent!, b.Parent!);
        return a.SiblingIndex.CompareTo(b.SiblingIndex);
    }
}
