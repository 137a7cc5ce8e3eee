using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The maps that are open to a player.</summary>
internal static class OpenMaps
{
    /// <summary>The client has seen one of them end.</summary>
    [ServerAction("refresh_map")]
    public static void Refresh(Call call) => call.TellMaps();

    /// <summary>The client must know them before it asks for anything.</summary>
    [Hears]
    public static void OnLogin(Call call, LoggedIn deed)
    {
        if (deed.IsNew && call.Options.Plenty)
        {
            foreach (var mapId in call.Tables.MapIds)
                call.Unlock(mapId);
        }
        call.TellMaps();
    }

    [Hears]
    public static void OnLevel(Call call, LevelReached _) => call.TellMaps();

    /// <summary>The last task of a map opens the next one, and a won game may open the way to what lies below.</summary>
    [Hears]
    public static void OnDid(Call call, Did deed)
    {
        if (deed.Kind == GoalKind.Win || deed.Kind == GoalKind.FinishTask && call.Tables.Find<MapConfig>(call.Tables.Find<TaskMainConfig>(deed.Target)!.map_id)?.final_task == deed.Target)
            call.TellMaps();
    }

    /// <summary>Others lead on a map from now on, because a story says so.</summary>
    /// <param name="main_actors">Their ids, joined by "|".</param>
    [ServerAction("update_main_actor")]
    public static void Lead(Call call, int map_id, string main_actors)
    {
        call.Require(call.IsMapOpen(map_id), $"Map {map_id} is not open");
        call.Require(call.Tables.All<StoryConfig>().Any(it => it.map_id == map_id && it.change_actor == main_actors && call.HasBegun(it.id))
            || call.Tables.StorySteps.Any(it => it.Leads == (map_id, main_actors) && call.HasBegun(it.Story.id)), $"No story has {main_actors} lead");
        call.ChosenFor(map_id).MainActors = main_actors;
        call.TellMaps();
    }

    /// <summary>The list shows where the player has been. Who has moved on has a day left for what is behind.</summary>
    [Hears]
    public static void OnEntered(Call call, Entered entered)
    {
        if (call.HasEntered(entered.MapId))
            return;
        var map = call.Unlock(entered.MapId);
        (map.IsEnter, map.EnterLevel) = (true, call.Player.Level);
        if (IsOfChapter(entered.MapId) && IsOfChapter(entered.MapId - 1) && call.KnownMap(entered.MapId - 1) is { } before)
            before.Timestamp = call.Now + Calendar.Day;
        call.TellMaps();

        bool IsOfChapter(int mapId) => (MapType?)call.Tables.Find<MapConfig>(mapId)?.type == MapType.NORMAL;
    }

    extension(Call call)
    {
        public bool IsMapOpen(int mapId) => call.Tables.FindMap(mapId) != null && call.Tables.Find<MapConfig>(mapId) is { } map && (MapType)map.type switch
        {
            MapType.HOME => mapId == MapIds.Home,
            // nobody is sent away: a map closes behind those who leave it
            MapType.NORMAL when call.KnownMap(mapId) is { } known => known.Timestamp == 0 || call.Now < known.Timestamp || call.Player.CurrentMap == mapId,
            MapType.NORMAL => map.unlock <= call.Player.Level && call.Tables.Find<MapConfig>(mapId - 1)?.IsDone(call.HasFinished) != false,
            MapType.RIFT => call.FormOf(mapId) is { Status: > RIFT_STATUS.LOCKED },
            MapType.MAZE => call.IsMazeOpen,
            MapType.LIMITED or MapType.ACTIVITY => call.OpenRunOn(mapId) != null,
            MapType.SUB_MAP => call.OpenRunOn(mapId) != null && (call.KnownMap(mapId) != null || call.HasWayDown(map)),
            _ => false,
        };

        public bool HasEntered(int mapId) => call.KnownMap(mapId) is { IsEnter: true };

        /// <summary>What is kept of a map once the player has been there.</summary>
        public MapInfo? KnownMap(int mapId) => call.Get<MapInfoList>("map_info_list").MapInfoes.Find(it => it.MapId == mapId);

        /// <summary>Whatever has to come before a chapter's map, from now on it is open.</summary>
        public MapInfo Unlock(int mapId)
        {
            if (call.KnownMap(mapId) is { } known)
                return known;
            var map = call.OnChart(mapId) ?? new MapInfo { MapId = mapId, MapState = MapStatus.UnLocked };
            call.Get<MapInfoList>("map_info_list").MapInfoes.Add(map);
            return map;
        }

        /// <summary>A map that begins anew: nobody has been there yet.</summary>
        public void ForgetMap(int mapId)
        {
            call.Get<MapInfoList>("map_info_list").MapInfoes.RemoveAll(it => it.MapId == mapId);
            call.ForgetChanges(mapId);
            call.ForgetTasks(mapId);
        }

        public void TellMaps()
        {
            var open = new MapInfoList();
            open.MapInfoes.AddRange(call.Tables.MapIds.Where(it => call.Tables.Find<MapConfig>(it)!.MainMap == it || call.IsMapOpen(it)).Select(call.OnChart).OfType<MapInfo>());
            foreach (var map in open.MapInfoes)
                map.MainActors = call.MainActorsOf(map.MapId);
            call.Reply("map_info_list", open);
        }

        /// <summary>What lies below a map is shut until something on that map leads there.</summary>
        private bool HasWayDown(MapConfig map) => call.Map(map.MainMap).Items.Any(it => call.Tables.Find<MapBuildingConfig>(it.ResourceId)?.goto_map_id == map.id);

        private MapInfo? OnChart(int mapId) => call.RunOn(mapId) is { } run ? call.Announced(mapId, run)
            : call.IsMapOpen(mapId) ? call.KnownMap(mapId) ?? new MapInfo { MapId = mapId, MapState = MapStatus.UnLocked } : null;

        /// <summary>Whom the player leads there: those of a story, else from some level on two, who work side by side.</summary>
        private string MainActorsOf(int mapId)
        {
            var first = call.Tables.Find<MapConfig>(mapId)!.player_id;
            // a story that gives the map back to its own person ends the choice
            if (call.ChosenFor(mapId).MainActors is not "" and var chosen && chosen != $"{first}")
                return chosen;
            return call.Tables.Number("second_actor_level") is > 0 and var level && call.Player.Level >= level ? $"{first}|{call.Tables.Number("second_actor_id")}" : $"{first}";
        }

        /// <summary>Whom a story has chosen for a map. The list itself is worked out anew each time.</summary>
        private MapInfo ChosenFor(int mapId) => call.Get<MapInfo>($"main_actors.{mapId}");
    }
}
