using Player;

namespace QuayMeadow.Shared;

/// <summary>
/// The rift and the maze are another island each time: the map's file says where something lies, a message what it is.
/// The rows are those of whoever asks: the game or the server.
/// </summary>
public sealed class ChangingIslands(
    IReadOnlyDictionary<int, MapResourceConfig> resources, IEnumerable<RiftReplaceResourceConfig> replacements, Func<int, RiftMapConfig?> island)
{
    /// <summary>The row that swaps a type of resources in a set. Where a set lists a type twice, the later row counts.</summary>
    private readonly Dictionary<(int Set, int Type), int> _res_replace_dict =
        replacements.SelectMany(static it => it.series, static (row, type) => (Key: (row.res_replace_id, type), row.id))
            .GroupBy(static it => it.Key, static it => it.id).ToDictionary(static it => it.Key, static it => it.Last());

    private readonly Dictionary<(int Type, int Width, int Depth), int[]> _map_res_list =
        resources.Values.GroupBy(static it => (it.type, it.size_x, it.size_y), static it => it.id).ToDictionary(static it => it.Key, static it => it.ToArray());

    /// <summary>The rows that swap something on an island.</summary>
    public IEnumerable<int> KindsOn(int map_id) => _res_replace_dict.Where(it => it.Key.Set == island(map_id)?.res_replace_id).Select(static it => it.Value).Distinct();

    /// <summary>The row that swaps a type of resources on an island, or -1.</summary>
    public int GetRiftReplaceId(int map_id, int type) => island(map_id) is { } row ? _res_replace_dict.GetValueOrDefault((row.res_replace_id, type), -1) : -1;

    /// <summary>What could stand in each other's place.</summary>
    public int[]? GetMapResListBySize(int type, int size_x, int size_y) => _map_res_list.GetValueOrDefault((type, size_x, size_y));

    /// <summary>The resource that something on the island is this time.</summary>
    /// <param name="thing">As the map's file has it.</param>
    /// <param name="width">Of the map, in cells.</param>
    /// <param name="now">What the island is this time.</param>
    public int ResourceOf(MapObject thing, int width, RiftMapData now)
    {
        if (thing.type != OBJECT_TYPE.RESOURCE || now is { MapId: 0 } or { Status: RIFT_STATUS.LOCKED }) return thing.resource_id;
        if (thing.rift_group_id == 0) return now.ReplaceSingles.Find(it => it.Key == thing.id)?.Value ?? thing.resource_id;
        if (now.ReplaceGroups.Find(it => it.GroupId == thing.rift_group_id) is not { } group || !resources.TryGetValue(thing.resource_id, out var made))
            return thing.resource_id;

        int kind = GetRiftReplaceId(now.MapId, made.type);
        if (group.ReplaceRes.Find(it => it.Key == kind) is not { } next || GetMapResListBySize(next.Value, made.size_x, made.size_y) is not { } choice)
            return thing.resource_id;
        // the same island gives each cell the same on every visit, and the next one something else
        long place = (long)thing.logic_pos.y * width + thing.logic_pos.x + now.Time;
        return choice[(place % choice.Length + choice.Length) % choice.Length];
    }
}
