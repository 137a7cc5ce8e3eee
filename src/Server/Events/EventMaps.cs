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
        var (timed, begins, _) = deed.Run;
        if (timed.map_id == 0)
            return;
        // whoever has been there already has heard it late
        if (call.KnownMap(timed.map_id)?.BeginTime != begins)
            call.ForgetMap(timed.map_id);
        call.TellMaps();
    }

    /// <summary>Nobody wakes up on a map that has closed over night, or that is another one by now.</summary>
    [Hears]
    public static void OnLogin(Call call, LoggedIn _)
    {
        if (call.RunOn(call.Player.CurrentMap) is { } run && call.KnownMap(run.Event.map_id)?.BeginTime != run.Begins)
            call.Player.CurrentMap = MapIds.Home;
    }

    extension(Call call)
    {
        /// <summary>The event that opens a map: the run that is on, else the next one. Null for all other maps.</summary>
        public EventRun? RunOn(int mapId) => call.RunOn(mapId, call.Now);

        /// <summary>The run in which the player may do something on a map.</summary>
        public EventRun? OpenRunOn(int mapId) => call.RunOn(mapId, call.Now - Patience) is { } run && run.Begins <= call.Now ? run : null;

        /// <summary>The player's message of this name for one map. If the map is open for an event alone, the next run begins with nothing.</summary>
        public T Get<T>(int mapId, string name) where T : class, new() =>
            call.OpenRunOn(mapId) is { } run ? call.Get<T>(run, $"{name}.{mapId}") : call.Get<T>($"{name}.{mapId}");

        /// <summary>What the chart tells of it, from the week before on.</summary>
        public MapInfo? Announced(EventRun run) => call.Tables.FindMap(run.Event.map_id) == null || run.Begins - call.Now > Calendar.Week ? null
            : call.KnownMap(run.Event.map_id) is { } known && known.BeginTime == run.Begins ? known
            : new MapInfo { MapId = run.Event.map_id, MapState = MapStatus.UnLocked, BeginTime = run.Begins, Timestamp = run.Ends };

        private EventRun? RunOn(int mapId, int time) =>
            call.Programme.FirstOrDefault(it => it.map_id == mapId) is { } timed ? Calendar.RunOf(timed, time) : null;
    }
}
