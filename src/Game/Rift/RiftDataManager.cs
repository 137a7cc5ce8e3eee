using Player;

namespace QuayMeadow.Game;

/// <summary>The rift: an island under the sea that is another one each time, and the keys to it.</summary>
public sealed class RiftDataManager : SessionSingleton<RiftDataManager>
{
    private RiftMapData? rift_map_data;

    private ChangingIslands Islands => field ??= new(MapResourceConfig.config, RiftReplaceResourceConfig.config.Values, RiftMapConfig.GetRow);

    [Reply("rift_map_data", order: 1)]
    public void RpRiftMapData(RiftMapData data) => rift_map_data = data;

    public bool IsRiftMap(int sceneId) => rift_map_data != null && sceneId == rift_map_data.MapId;

    /// <summary>Turns the things of the map's file into those of this rift.</summary>
    public void RefreshRiftMapData(IEnumerable<BaseGameObjectData> map_data, int width) => RefreshRiftMapData(map_data, width, rift_map_data!);

    /// <param name="map_data">changed in place</param>
    /// <param name="width">of the map, in cells</param>
    /// <param name="random_data">what the island is this time: the rift, or the maze</param>
    public void RefreshRiftMapData(IEnumerable<BaseGameObjectData> map_data, int width, RiftMapData random_data)
    {
        foreach (var data in map_data) data.resource_id = Islands.ResourceOf(data, width, random_data);
    }
}
