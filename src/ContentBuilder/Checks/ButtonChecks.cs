using System.Collections;
using QuayMeadow.Engine;
using QuayMeadow.Game;

namespace QuayMeadow.ContentBuilder;

/// <summary>Finds buttons that no class of their layout knows: they would give way to the finger, and do nothing.</summary>
internal static class ButtonChecks
{
    /// <param name="layout">built, with its fields filled</param>
    public static IEnumerable<string> DeadButtonsOf(Node layout)
    {
        List<Component> parts = [];
        layout.InChildren(parts, inactive: true);
        HashSet<Node> known = [layout, .. parts.SelectMany(NodesOf), .. parts.Where(AnswersItself).Select(static it => it.Node)];
        // a cell may give way as well, and its class knows it by another part
        return parts.OfType<PressFeel>().Select(static it => it.Node).Where(it => it.Name.StartsWith("btn", StringComparison.Ordinal) && !known.Contains(it)).Select(static it => it.Name);
    }

    private static bool AnswersItself(Component part) => part is not PressFeel && part.GetType().Assembly == typeof(PressFeel).Assembly;

    /// <summary>All that the fields of a class or record lead to.</summary>
    private static IEnumerable<Node> NodesOf(object owner) =>
        from member in TypeModel.Of(owner.GetType()).Bound
        from value in member.Get(owner) is IEnumerable several ? several.Cast<object?>() : [member.Get(owner)]
        from node in value switch { null => [], Node node => [node], Component part => [part.Node], _ => NodesOf(value) }
        select node;
}
