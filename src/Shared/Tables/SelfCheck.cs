namespace QuayMeadow.Shared;

/// <summary>What the tables' checks of themselves have in common. They look at what is loaded, load nothing, and run to the end.</summary>
internal static class SelfCheck
{
    public static bool AnyFails<T>(IEnumerable<T> all, Func<T, bool> fails)
    {
        var any = false;
        foreach (var one in all)
            any |= fails(one);
        return any;
    }

    public static bool Dangles(IEnumerable<int> ids, Func<int, bool> exists) => ids.Any(id => id != 0 && !exists(id));

    /// <summary>Whether something cleared, opened or told can leave this on the map.</summary>
    public static bool IsLeftBehind(int id) => MapBuildingConfig.config.ContainsKey(id)
        || MapResourceConfig.config.ContainsKey(id) || MapChestConfig.config.ContainsKey(id);

    public static bool LacksAsset(int id, List<string> asset, string table) =>
        asset.Count > 0 && !TableHost.CheckAsset(id, asset, table);

    /// <summary>Bundle names are lower case; the tables may write them otherwise.</summary>
    public static bool LacksIcon(int id, List<string> icon, string table) =>
        icon.Count > 0 && !TableHost.CheckAsset(id, [icon[0].ToLowerInvariant(), .. icon.Skip(1)], table);
}
