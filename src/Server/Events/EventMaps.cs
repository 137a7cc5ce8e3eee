using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Maps that are open while an event runs, and new the next time.</summary>
internal static class EventMaps
{
    /// <summary>Seconds in which the server still takes what was on its way when a map closed.</summary>
    private const int Patience = 60;

    [Hears]
    public static void OnBegan(Call call, EventBegan deed)
    {
        if (deed.Run.Event.map_id == 0)
            return;
        // whoever has been there already has heard it late
        foreach (int mapId in call.Tables.MapIds.Where(it => call.RunOn(it)?.Event == deed.Run.Event && call.KnownMap(it)?.BeginTime != deed.Run.Begins))
            call.ForgetMap(mapId);
        call.TellMaps();
    }

    /// <summary>Nobody wakes up on a map that has closed over night, or that is another one by now.</summary>
    [Hears]
    public static void OnLogin(Call call, LoggedIn _)
    {
        if (call.RunOn(call.Player.CurrentMap) is { } run && call.KnownMap(call.Player.CurrentMap)?.BeginTime != run.Begins)
            call.Player.CurrentMap = MapIds.Home;
    }

    extension(Call call)
    {
        /// <summary>The event that opens a map, and what lies below it: the run that is on, else the next one. Null for all other maps.</summary>
        public EventRun? RunOn(int mapId) => call.RunOn(mapId, call.Now);

        /// <summary>The run in which the player may do something on a map.</summary>
        public EventRun? OpenRunOn(int mapId) => call.RunOn(mapId, call.Now - Patience) is { } run && run.Begins <= call.Now ? run : null;

        /// <summary>The player's message of this name for one map. If the map is open for an event alone, the next run begins with nothing.</summary>
        public T Get<T>(int mapId, string name) where T : class, new() =>
            call.OpenRunOn(mapId) is { } run ? call.Get<T>(run, $"{name}.{mapId}") : call.Get<T>($"{name}.{mapId}");

        /// <summary>What the chart tells of it, from the week before on.</summary>
        public MapInfo? Announced(int mapId, EventRun run) => call.Tables.FindMap(mapId) == null || run.Begins - call.Now > Calendar.Week ? null
            : call.KnownMap(mapId) is { } known && known.BeginTime == run.Begins ? known
            : new MapInfo { MapId = mapId, MapState = MapStatus.UnLocked, BeginTime = run.Begins, Timestamp = run.Ends };

        private EventRun? RunOn(int mapId, int time) =>
            call.Tables.Find<MapConfig>(mapId) is { } map && call.Programme.FirstOrDefault(it => it.map_id == map.MainMap) is { } timed ? Calendar.RunOf(timed, time) : null;
    }
}
