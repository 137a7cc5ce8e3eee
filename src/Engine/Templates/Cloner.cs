/*
 * Clones a node and everything below it in two passes that share one map from each original node
 * or component to its copy. CopyTree makes the nodes and components and fills the map; CopyFields
 * then sets the fields, sending bound references through the map. The second pass needs the full
 * map, since a field may point to a node that is copied later.
 */
using System.Collections;

namespace QuayMeadow.Engine;

/// <summary>Copies live subtrees. Handlers, routines, tweens and unbound state stay behind.</summary>
public static class Cloner
{
    // one for all: clones are made on the main thread, and lists make many
    private static readonly Dictionary<object, object> Copies = new(ReferenceEqualityComparer.Instance);

    extension(Node node)
    {
        /// <summary>A copy beside the original, or below another node. References inside the subtree point into the copy.</summary>
        public Node Clone(Node? parent = null)
        {
            Copies.Clear();
            var copy = CopyTree(node, null);
            foreach (var (from, to) in Copies)
                if (from is Component source) CopyFields(source, to);
            // The map is static and would otherwise keep originals and copies reachable until the
            // next clone.
            Copies.Clear();
            // Attached last, so that the copy joins the tree with its fields filled. With no
            // parent on either side it stays loose.
            if ((parent ?? node.Parent) is { } above) copy.SetParent(above, false);
            return copy;
        }
    }

    private static Node CopyTree(Node from, Node? parent)
    {
        var to = new Node(from.Name, parent) { Layer = from.Layer, Angle = from.Angle, Scale = from.Scale, Active = from.Active };
        Copies[from] = to;
        if (from.Rect is { } rect)
        {
            var copy = to.UseRect();
            copy.AnchorMin = rect.AnchorMin;
            copy.AnchorMax = rect.AnchorMax;
            copy.Pivot = rect.Pivot;
            copy.SizeDelta = rect.SizeDelta;
            copy.SetAnchored(rect.Anchored);
            copy.Fit = rect.Fit;
        }
        else to.LocalPosition = from.LocalPosition;
        for (int i = 0; i < from.ComponentCount; i++)
        {
            var source = from.ComponentAt(i);
            var component = (Component)Activator.CreateInstance(source.GetType())!;
            to.Add(component);
            component.CopyStateFrom(source);
            Copies[source] = component;
        }
        for (int i = 0; i < from.ChildCount; i++) CopyTree(from.Child(i), to);
        return to;
    }

    private static void CopyFields(object from, object to)
    {
        foreach (var member in TypeModel.Of(from.GetType()).Fields) member.Set(to, Copy(member, member.Get(from)));
    }

    /// <summary>
    /// A plain value is handed over as it is, so an object in it is shared by both sides, but an
    /// array is made anew even when unbound. A bound array of nodes A, B and null, with A inside
    /// the subtree and B outside, becomes A's copy, B and null.
    /// </summary>
    private static object? Copy(Member member, object? value)
    {
        if (value == null || !member.IsArray && !member.IsBound) return value;
        if (!member.IsArray) return CopyItem(member, value);
        var source = (IList)value;
        var array = Array.CreateInstance(member.ItemType, source.Count);
        for (int i = 0; i < source.Count; i++) array.SetValue(source[i] is { } item && member.IsBound ? CopyItem(member, item) : source[i], i);
        return array;
    }

    private static object CopyItem(Member member, object item)
    {
        // What lies outside the cloned subtree is not in the map and stays the original.
        if (member.Kind != MemberKind.Record) return Copies.GetValueOrDefault(item, item);
        var record = Activator.CreateInstance(item.GetType())!;
        CopyFields(item, record);
        return record;
    }
}
