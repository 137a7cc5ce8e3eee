namespace QuayMeadow.Shared;

/// <summary>
/// What the orders of a marathon and the tasks of a cooperative ask for, by their type: 1 make, 2 collect from animals or by clearing, 3 harvest,
/// 4 fill orders, 5 fill ships, 6 clear, 7 send trains, 8 sail to islands, 9 help members.
/// </summary>
internal static class Errands
{
    /// <summary>What is to be done, in the player's language; null for a type that nobody knows.</summary>
    /// <param name="target">an item for the first three types, a building for the others</param>
    /// <param name="resource">what is to be cleared</param>
    public static string? Describe(int type, int target, int resource) => type switch
    {
        1 when TableHost.MakerOf(target) is { } maker => Text("complete.description.composite", maker.name, Item(target).name),
        1 => "产出错误",
        2 or 3 => Text("complete.description.output", Item(target).name),
        4 => Text("complete.description.order"),
        5 => Text("complete.description.shiporder"),
        6 => Text("complete.description.collection", Resource(resource).name),
        7 => Text("co-op_activities.127"),
        8 => Text("co-op_activities.129"),
        9 => Text("co-op_activities.128"),
        _ => null,
    };

    /// <summary>Bundle and asset of the picture that stands for it.</summary>
    public static string[] IconOf(int type, int target, int resource) => type switch
    {
        >= 1 and <= 3 => [.. Item(target).icon],
        6 => [.. Resource(resource).icon],
        >= 4 and <= 9 => [.. MapBuildingConfig.GetRow(target)!.icon],
        _ => ["itemicon", "555"],
    };

    /// <summary>The deed that counts for it, and the row that it must be about; 0 = any.</summary>
    public static (GoalKind Kind, int Target) GoalOf(int type, int target, int resource) => type switch
    {
        1 => (GoalKind.Make, target),
        2 => (GoalKind.Collect, target),
        3 => (GoalKind.Harvest, target),
        4 or 5 or 7 => (GoalKind.FillOrder, target),
        6 => (GoalKind.Clear, resource),
        8 => (GoalKind.Sail, target),
        9 => (GoalKind.Help, 0),
        _ => default,
    };

    private static ItemConfig Item(int id) => ItemConfig.GetRow(id)!;

    private static MapResourceConfig Resource(int id) => MapResourceConfig.GetRow(id)!;

    /// <param name="names">keys of texts as well</param>
    private static string Text(string key, params string[] names) => TableHost.Text(key, Array.ConvertAll(names, static it => TableHost.Text(it, [])));
}
