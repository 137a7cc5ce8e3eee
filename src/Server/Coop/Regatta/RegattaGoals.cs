using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Counts what players do anyway for the task that they have taken.</summary>
internal static class RegattaGoals
{
    /// <summary>The player's task, and its row. Most deeds are none of its business, and cost no look at the board.</summary>
    private const string Watched = "regatta_task";

    [Hears]
    public static void OnDid(Call call, Did deed)
    {
        var watched = call.Get<WatchedTask>(Watched);
        if (watched.Id == 0 || call.Tables.Find<OrderCoopConfig>(watched.Row) is not { } row || !deed.IsFor(row.Goal)) return;
        var task = call.Rows<RegattaTask>().Find($"Id = {watched.Id}");
        if (task?.State != RegattaTasks.Doing || call.EndOf(task) <= call.Now)
        {
            watched.Id = 0;
            return;
        }
        task = task with { Progress = Math.Min(row.target_num, task.Progress + deed.Count) };
        if (task.Progress == row.target_num)
        {
            call.Change(task with { State = RegattaTasks.Done, Score = call.RewardOf(task).Score });
            return;
        }
        // how far they are is nobody else's business
        call.Rows<RegattaTask>().Keep(task);
        call.Tell(call.Show(task));
    }

    extension(Call call)
    {
        public void Watch(RegattaTask task)
        {
            var watched = call.Get<WatchedTask>(Watched);
            (watched.Id, watched.Row) = (task.Id, task.Row);
        }
    }
}
