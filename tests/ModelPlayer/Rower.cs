using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>Rows with the first cooperative that is open, and takes a task in the morning: it must be done by the evening.</summary>
internal sealed class Rower(Session session)
{
    private Call Look => session.Look;

    private List<RegattaTask> Board => Look.TasksOf(Look.Race());

    /// <summary>Works on the task that the player has taken.</summary>
    public void Think(Plan plan)
    {
        if (Look.Membership == null || Look.Race().IsOver || Board.Find(it => Look.IsOwn(it, RegattaTasks.Doing)) is not { } task) return;
        var row = Look.Tables.Find<OrderCoopConfig>(task.Row)!;
        if (row.Goal.Kind is GoalKind.Make or GoalKind.Harvest) plan.Get(row.Goal.Target, row.target_num - task.Progress);
    }

    public void Row()
    {
        if (!Look.StandsAtHome(Cooperatives.Hall)) return;
        if (Look.Membership == null) session.Do("coop_join", ("coop_id", 1));
        if (Look.WonRace() != null) session.Do("coop_rank_group");
        session.Do("coop_task_list");
        if (Look.Race().IsOver) return;
        if (Board.Find(it => Look.IsOwn(it, RegattaTasks.Done)) is { } done) session.Do("coop_task_claim", ("id", done.Id));
        var taken = Look.TakenIn(Look.Race().Week);
        if (taken.Exists(it => it.State == RegattaTasks.Doing || Calendar.DayOf(it.Time) == Calendar.DayOf(Look.Now)) || taken.Count >= Look.TasksAllowedIn(Look.Race())) return;
        var open = Board.Where(it => it.State == RegattaTasks.Open && it.Time <= Look.Now).Select(it => (it.Id, Row: Look.Tables.Find<OrderCoopConfig>(it.Row)!))
            .Where(it => it.Row.open_level <= Look.Player.Level && it.Row.Goal.Kind != GoalKind.Help).ToList();
        // a harvest can be planned, much else has to happen
        if (open.Count > 0) session.Do("coop_task_accept", ("id", open.MaxBy(static it => (it.Row.Goal.Kind == GoalKind.Harvest, it.Row.last_time)).Id));
    }
}
