using Player;

namespace QuayMeadow.Shared;

/// <summary>
/// The rift and the maze are another island each time: the map's file says where something lies, a message what it is.
/// The rows are those of whoever asks: the game or the server.
/// </summary>
public sealed class ChangingIslands(
    IReadOnlyDictionary<int, MapResourceConfig> resources, IEnumerable<RiftReplaceResourceConfig> replacements, Func<int, RiftMapConfig?> island)
{
    private readonly Dictionary<(int Type, int Width, int Depth), int[]> alike =
        resources.Values.GroupBy(static it => (it.type, it.size_x, it.size_y), static it => it.id).ToDictionary(static it => it.Key, static it => it.ToArray());

    private readonly RiftReplaceResourceConfig[] replacements = [.. replacements];

    /// <summary>The kinds of resources that are swapped on an island.</summary>
    public IEnumerable<RiftReplaceResourceConfig> KindsOn(int mapId) => replacements.Where(it => it.res_replace_id == island(mapId)?.res_replace_id);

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

        // where a type is listed twice, the later row counts
        int kind = KindsOn(now.MapId).LastOrDefault(it => it.series.Contains(made.type))?.id ?? -1;
        if (group.ReplaceRes.Find(it => it.Key == kind) is not { } next || !alike.TryGetValue((next.Value, made.size_x, made.size_y), out var choice))
            return thing.resource_id;
        // the same island gives each cell the same on every visit, and the next one something else
        long place = (long)thing.logic_pos.y * width + thing.logic_pos.x + now.Time;
        return choice[(place % choice.Length + choice.Length) % choice.Length];
    }
}
