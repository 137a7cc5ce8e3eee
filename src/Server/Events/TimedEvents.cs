using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A timed event has begun. Each player who comes into the game while it runs hears it once.</summary>
internal readonly record struct EventBegan(EventRun Run);

/// <summary>A timed event is over of which the player has heard that it began, however long ago that was.</summary>
internal readonly record struct EventEnded(EventRun Run);

/// <summary>Events that come and go by the calendar. What a player has of one is kept for each run: the next one begins with nothing.</summary>
internal static class TimedEvents
{
    /// <summary>Whoever is in the game hears it with the next answer, whoever was away with the first after the login.</summary>
    [Hears]
    public static void OnDone(Call call, Done _)
    {
        var told = call.Get<ToldEvents>("told_events").Events;
        foreach (var past in told.Where(it => it.Ends <= call.Now).ToList())
        {
            told.Remove(past);
            if (call.Programme.FirstOrDefault(it => it.id == past.Id) is { } timed)
                call.Happened(new EventEnded(new(timed, past.Begins, past.Ends)));
        }
        foreach (var run in call.RunningEvents.Where(run => !told.Exists(it => it.Id == run.Event.id)).ToList())
        {
            told.Add(new() { Id = run.Event.id, Begins = run.Begins, Ends = run.Ends });
            call.Happened(new EventBegan(run));
        }
    }

    extension(Call call)
    {
        /// <summary>What comes round and can be played.</summary>
        public IEnumerable<TimedEventConfig> Programme => call.Tables.All<TimedEventConfig>().Where(static it => it.closed == 0);

        /// <summary>What is there for the player: of each event the run that is on, else the next one.</summary>
        public IEnumerable<EventRun> Events => call.Programme.Where(it => it.level <= call.Player.Level).Select(it => Calendar.RunOf(it, call.Now));

        public IEnumerable<EventRun> RunningEvents => call.Events.Where(run => run.IsOn(call.Now));

        /// <summary>The player's message of this name for one run of an event. It can still be read when the next run has begun.</summary>
        public T Get<T>(EventRun run, string name) where T : class, new() => call.Get<T>($"{name}.{run.Event.id}.{run.Begins}");
    }
}
