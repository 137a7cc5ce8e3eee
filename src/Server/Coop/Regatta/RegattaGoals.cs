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
        var watched = call.Get<StructIDNum>(Watched);
        if (watched.ItemId == 0 || call.Tables.Find<OrderCoopConfig>(watched.ItemNum) is not { } row || !Asks(row, deed)) return;
        var task = call.Rows<RegattaTask>().Find($"Id = {watched.ItemId}");
        if (task?.State != RegattaTasks.Doing || call.EndOf(task) <= call.Now)
        {
            watched.ItemId = 0;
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
        call.ToldTasks.Add(call.Show(task));
    }

    extension(Call call)
    {
        public void Watch(RegattaTask task)
        {
            var watched = call.Get<StructIDNum>(Watched);
            (watched.ItemId, watched.ItemNum) = (task.Id, task.Row);
        }
    }

    private static bool Asks(OrderCoopConfig task, Did deed)
    {
        var (kind, target) = task.type switch
        {
            1 => (GoalKind.Make, task.target_id),
            2 => (GoalKind.Gain, task.target_id),
            3 => (GoalKind.Harvest, task.target_id),
            4 or 5 or 7 => (GoalKind.FillOrder, task.target_id),
            6 => (GoalKind.Clear, task.tmp_id),
            8 => (GoalKind.Sail, task.target_id),
            9 => (GoalKind.Help, 0),
            _ => default,
        };
        return deed.Kind == kind && deed.IsAbout(target);
    }
}
