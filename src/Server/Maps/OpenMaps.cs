using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The maps that are open to a player.</summary>
internal static class OpenMaps
{
    public const int Home = 1;

    /// <summary>The client has seen one of them end.</summary>
    [ServerAction("refresh_map")]
    public static void Refresh(Call call) => call.TellMaps();

    extension(Call call)
    {
        public bool IsMapOpen(int mapId) => call.Tables.FindMap(mapId) != null && call.Tables.Map.Find(mapId) is { } map && (MapType)map.type switch
        {
            MapType.HOME => mapId == Home,
            MapType.NORMAL => map.unlock <= call.Player.Level,
            _ => false,
        };

        public void TellMaps()
        {
            var visited = call.Get<MapInfoList>("map_info_list").MapInfoes;
            var open = new MapInfoList();
            open.MapInfoes.AddRange(call.Tables.MapIds.Where(call.IsMapOpen)
                .Select(id => visited.Find(it => it.MapId == id) ?? new MapInfo { MapId = id, MapState = MapStatus.UnLocked }));
            call.Reply("map_info_list", open);
        }

        /// <summary>The list shows where the player has been.</summary>
        public void RememberMap(int mapId)
        {
            var visited = call.Get<MapInfoList>("map_info_list").MapInfoes;
            if (visited.Exists(it => it.MapId == mapId))
                return;
            visited.Add(new MapInfo { MapId = mapId, MapState = MapStatus.UnLocked, IsEnter = true, EnterLevel = call.Player.Level });
            call.TellMaps();
        }
    }
}
