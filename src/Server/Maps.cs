/*
 * Takes a player onto a map: both actions first require that the map exists, so entering changes
 * nothing for an unknown id.
 */
using Player;

namespace QuayMeadow.Server;

internal static class Maps
{
    /// <summary>The client is about to load the map's files.</summary>
    [ServerAction("pre_enter")]
    public static void Announce(Call call, int map_id) =>
        call.Require(call.Tables.Map.Find(map_id) != null, $"There is no map {map_id}");

    [ServerAction("enter_map")]
    public static void Enter(Call call, int map_id)
    {
        Announce(call, map_id);
        call.Player.CurrentMap = map_id;

        // The id is part of the key, which keeps each map's record apart.
        var map = call.Get<MapData>($"map_data.{map_id}");
        map.MapId = map_id;
        call.Reply("map_data", map);
    }
}
