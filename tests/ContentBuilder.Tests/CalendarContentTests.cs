/*
 * Checks the game's real event tables, not made-up ones: the calendar must have no gap, and what
 * is open to players must lead to a layout or map that exists. Both tests read typed rows through
 * Rows from sources that are loaded once for the class.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder.Tests;

public sealed class CalendarContentTests
{
    private static readonly Source[] sources = Source.ReadAll(TableContentTests.Content);

    private static List<TimedEventConfig> Events => Rows<TimedEventConfig>();

    /// <summary>Seasons last all the time: they alone make no week special.</summary>
    [Fact]
    public void No_hour_of_the_four_weeks_is_without_an_event()
    {
        var events = Events.Where(static it => it.weeks < 4).ToList();
        // Any fixed time will do; RunOf gives the start of the four-week run around it.
        int begins = Calendar.RunOf(new() { weeks = 4 }, 1_800_000_000).Begins;
        // From a week before the run to a week after it, 6 * 168 = 1008 hours, so that the seams
        // between runs are tried too.
        for (int time = begins - Calendar.Week; time < begins + 5 * Calendar.Week; time += Calendar.Hour)
        {
            Assert.Contains(events, it => Calendar.RunOf(it, time).IsOn(time));
            // Exactly one event with a ranking may run at a time: none fails as well as two.
            Assert.Single(events, it => it.rank_activity_id != 0 && Calendar.RunOf(it, time).IsOn(time));
        }
    }

    /// <summary>Whoever takes "closed" out of a row has built what it leads to.</summary>
    [Fact]
    public void What_is_open_to_players_leads_somewhere()
    {
        var windows = Rows<ActivityCalendarIDConfig>().ToDictionary(static it => it.ID, static it => $"layouts/{it.view_name}.xml");
        // A view_id or map_id of 0 means none and is left out.
        var missing = from row in Events.Where(static it => it.closed == 0)
            from path in row.details.Where(static it => it.view_id != 0).Select(it => windows[it.view_id])
                .Concat(row.details.Select(static it => it.map_id).Append(row.map_id).Where(static it => it != 0).Select(static it => $"maps/{it}/objects.json"))
            where !sources.Any(it => it.Path == path)
            select $"{row.id}: {path}";
        Assert.Empty(missing);
    }

    private static List<T> Rows<T>() => [.. TableSource.Read<T>(sources).Rows.Values.Select(static it => (T)it.Row)];
}
