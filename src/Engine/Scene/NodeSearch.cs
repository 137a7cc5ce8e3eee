using System.Diagnostics.CodeAnalysis;

namespace QuayMeadow.Engine;

/// <summary>Ways to find nodes and components.</summary>
public static class NodeSearch
{
    extension(Node node)
    {
        /// <summary>The first active node of that name in tree order.</summary>
        public static Node? FindActive(string name) => NameIndex.Find(name);

        /// <summary>A child by name, or a node further down by its path "a/b". Inactive ones count.</summary>
        public Node? Find(string path)
        {
            var at = node;
            foreach (var part in path.AsSpan().Split('/'))
            {
                var name = path.AsSpan(part);
                Node? next = null;
                for (int i = 0; i < at.ChildCount && next == null; i++)
                    if (name.SequenceEqual(at.Child(i).Name)) next = at.Child(i);
                if (next == null) return null;
                at = next;
            }
            return at;
        }

        public T? Get<T>() where T : class
        {
            for (int i = 0; i < node.ComponentCount; i++)
                if (node.ComponentAt(i) is T found) return found;
            return null;
        }

        public T GetOrAdd<T>() where T : Component, new() => node.Get<T>() ?? node.Add<T>();

        /// <summary>The nearest one upwards, this node first.</summary>
        public T? InParents<T>() where T : class
        {
            for (var at = node; at != null; at = at.Parent)
                if (at.Get<T>() is { } found) return found;
            return null;
        }

        /// <summary>The first active one, depth first, this node first.</summary>
        public T? InChildren<T>() where T : class
        {
            if (!node.ActiveInTree) return null;
            var found = node.Get<T>();
            for (int i = 0; i < node.ChildCount && found == null; i++) found = node.Child(i).InChildren<T>();
            return found;
        }

        /// <summary>Adds all of this node and below to the list: depth first, this node first.</summary>
        public void InChildren<T>(List<T> found, bool inactive = false) where T : class
        {
            if (!inactive && !node.ActiveInTree) return;
            for (int i = 0; i < node.ComponentCount; i++)
                if (node.ComponentAt(i) is T match) found.Add(match);
            for (int i = 0; i < node.ChildCount; i++) node.Child(i).InChildren(found, inactive);
        }

        public string Path()
        {
            var path = node.Name;
            for (var above = node.Parent; above is { Parent: not null }; above = above.Parent) path = $"{above.Name}/{path}";
            return path;
        }
    }

    /// <summary>False for null and for what has been destroyed: ask it after every wait, load or timer.</summary>
    public static bool Alive([NotNullWhen(true)] this Node? node) => node is { Destroyed: false };

    /// <inheritdoc cref="Alive(Node?)"/>
    public static bool Alive([NotNullWhen(true)] this Component? component) => component is { Destroyed: false };
}
