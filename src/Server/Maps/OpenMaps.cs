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

    /// <summary>The client must know them before it asks for anything.</summary>
    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => call.TellMaps();

    [Hears]
    public static void OnLevel(Call call, LevelReached _) => call.TellMaps();

    /// <summary>Others lead on a map from now on, because a story says so.</summary>
    /// <param name="main_actors">Their ids, joined by "|".</param>
    [ServerAction("update_main_actor")]
    public static void Lead(Call call, int map_id, string main_actors)
    {
        call.Require(call.IsMapOpen(map_id), $"Map {map_id} is not open");
        call.Require(call.Tables.Stories.Any(it => it.map_id == map_id && it.change_actor == main_actors && call.HasBegun(it.id))
            || call.Tables.StorySteps.Any(it => it.Leads == (map_id, main_actors) && call.HasBegun(it.Story.id)), $"No story has {main_actors} lead");
        call.ChosenFor(map_id).MainActors = main_actors;
        call.TellMaps();
    }

    /// <summary>The list shows where the player has been.</summary>
    [Hears]
    public static void OnEntered(Call call, Entered entered)
    {
        var visited = call.Get<MapInfoList>("map_info_list").MapInfoes;
        if (visited.Exists(it => it.MapId == entered.MapId))
            return;
        visited.Add(new MapInfo { MapId = entered.MapId, MapState = MapStatus.UnLocked, IsEnter = true, EnterLevel = call.Player.Level });
        call.TellMaps();
    }

    extension(Call call)
    {
        public bool IsMapOpen(int mapId) => call.Tables.FindMap(mapId) != null && call.Tables.Map.Find(mapId) is { } map && (MapType)map.type switch
        {
            MapType.HOME => mapId == Home,
            MapType.NORMAL => map.unlock <= call.Player.Level,
            // what one would do there is still being made
            MapType.SUB_MAP => call.Options.Developer,
            _ => false,
        };

        public bool HasEntered(int mapId) => call.Get<MapInfoList>("map_info_list").MapInfoes.Exists(it => it.MapId == mapId);

        public void TellMaps()
        {
            var visited = call.Get<MapInfoList>("map_info_list").MapInfoes;
            var open = new MapInfoList();
            open.MapInfoes.AddRange(call.Tables.MapIds.Where(call.IsMapOpen)
                .Select(id => visited.Find(it => it.MapId == id) ?? new MapInfo { MapId = id, MapState = MapStatus.UnLocked }));
            foreach (var map in open.MapInfoes)
                map.MainActors = call.MainActorsOf(map.MapId);
            call.Reply("map_info_list", open);
        }

        /// <summary>Whom the player leads there: those of a story, else from some level on two, who work side by side.</summary>
        private string MainActorsOf(int mapId)
        {
            var first = call.Tables.Map.Find(mapId)!.player_id;
            // a story that gives the map back to its own person ends the choice
            if (call.ChosenFor(mapId).MainActors is not "" and var chosen && chosen != $"{first}")
                return chosen;
            return call.Tables.Number("second_actor_level") is > 0 and var level && call.Player.Level >= level ? $"{first}|{call.Tables.Number("second_actor_id")}" : $"{first}";
        }

        /// <summary>Whom a story has chosen for a map. The list itself is worked out anew each time.</summary>
        private MapInfo ChosenFor(int mapId) => call.Get<MapInfo>($"main_actors.{mapId}");
    }
}
