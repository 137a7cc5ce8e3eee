using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What the islands ask of the player: one task leads to the next, and each pays once.</summary>
internal static class Tasks
{
    /// <summary>The client asks after each login, and whenever the player comes to a map.</summary>
    [ServerAction("task_list")]
    public static void List(Call call)
    {
        foreach (var book in Books(call))
        {
            book.CatchUp();
            book.Tell();
        }
        call.Reply("finished_tasks", Finished(call));
    }

    /// <param name="task_id">A task whose goals are all reached.</param>
    /// <param name="is_change">On an event's map that is open again: see <see cref="ActivityRetro"/>.</param>
    [ServerAction("task_get")]
    public static void Claim(Call call, int task_id, string is_change = "")
    {
        var (book, task) = Open(call, task_id);
        call.Require((TaskKind)task.TaskType != TaskKind.EventMap, $"Task {task_id} pays by itself");
        book.Close(task);
        Finish(call, call.Tables.Find<TaskMainConfig>(task.ConfigId)!, is_change);
    }

    /// <param name="task_id">A goal, which gems reach.</param>
    [ServerAction("task_sub_finish")]
    public static void Buy(Call call, int task_id) =>
        call.Require(Books(call).Any(book => book.Buy(task_id)), $"Nobody asks for {task_id}");

    [Hears]
    public static void OnDid(Call call, Did deed)
    {
        foreach (var book in Books(call))
            book.Count(deed);
        // who has lost the way in a maze is not asked to come back for a reward
        while (new TaskBook(call, TaskBook.Island).FindReached(TaskKind.Maze) is { } task)
            Claim(call, task.Id);
    }

    /// <summary>Whoever is asked for a building may have one in the bag.</summary>
    [Hears]
    public static void OnPlaced(Call call, Placed deed)
    {
        if (!deed.IsNew)
            new TaskBook(call, TaskBook.Island).CatchUp();
    }

    [Hears]
    public static void OnBuilt(Call call, Built deed)
    {
        if (deed.Building.Status != 0)
            new TaskBook(call, TaskBook.Island).NoteStage(deed.Building);
    }

    [Hears]
    public static void OnLevel(Call call, LevelReached _) => BeginNext(call);

    [Hears]
    public static void OnEntered(Call call, Entered deed) => BeginNext(call, deed.MapId);

    /// <summary>Nobody is asked any more for what belongs to an event that is over. What was earned there waits among the prizes.</summary>
    [Hears]
    public static void OnEnded(Call call, EventEnded deed)
    {
        var book = new TaskBook(call, TaskBook.Island);
        foreach (var task in book.Of(deed.Run.Event.map_id, TaskKind.Special))
        {
            if (book.HasReached(task.ConfigId))
                foreach (var (id, count) in RewardsOf(call, call.Tables.Find<TaskMainConfig>(task.ConfigId)!))
                    call.GivePrize(id, count);
            book.Forget(it => it == task);
        }
    }

    extension(Call call)
    {
        /// <summary>Whether the player is at it now.</summary>
        public bool HasTask(int configId) => new TaskBook(call, TaskBook.Island).Has(configId);

        /// <summary>Whether all that it asks for is done, also when its reward waits.</summary>
        public bool HasReached(int configId) => call.HasFinished(configId) || new TaskBook(call, TaskBook.Island).HasReached(configId);

        /// <summary>Whether its reward has been taken.</summary>
        public bool HasFinished(int configId) => Finished(call).ConfigIds.Contains(configId);

        /// <summary>Points lead from reward to reward: whoever passes one finds it among their prizes.</summary>
        public void PayScore(TaskMainConfig row, int before, int after)
        {
            foreach (var (at, (id, count)) in row.reward_points.Zip(RewardsOf(call, row)))
            {
                if (before < at && at <= after)
                    call.GivePrize(id, count);
            }
        }

        /// <summary>All that a map asks for can be done again.</summary>
        public void ForgetTasks(int mapId)
        {
            new TaskBook(call, TaskBook.Island).Forget(it => it.MapId == mapId);
            Finished(call).ConfigIds.RemoveAll(id => call.Tables.Find<TaskMainConfig>(id)?.map_id == mapId);
        }

        /// <summary>As if the player had done all that it asks for.</summary>
        public void SkipTask(int configId)
        {
            new TaskBook(call, TaskBook.Island).Forget(it => it.ConfigId == configId);
            Finish(call, call.Tables.Find<TaskMainConfig>(configId)!);
        }

        /// <summary>Neighbours ask only for what the player can make by now, or with the next level.</summary>
        public bool MayBeAsked(TaskMainConfig row) => !row.IsTooEarly(call.Player.Level + 1);

        /// <summary>A neighbour asks for something, once.</summary>
        public void BeginForNeighbour(TaskMainConfig row)
        {
            call.Require(call.MayBeAsked(row), $"It is too early for {row.id}");
            var book = new TaskBook(call, TaskBook.Neighbours);
            if (!book.Has(row.id) && !call.HasFinished(row.id))
                book.Begin(row);
        }
    }

    private static void Finish(Call call, TaskMainConfig row, string change = "")
    {
        Finished(call).ConfigIds.Add(row.id);
        call.Reply("finished_tasks", Finished(call));
        foreach (var (id, count) in call.Change(row.map_id, RewardsOf(call, row), change))
            call.Award(id, count);
        call.Happened(new Did(GoalKind.FinishTask, row.id));
        BeginNext(call);
    }

    private static FinishedTasks Finished(Call call) => call.Get<FinishedTasks>("finished_tasks");

    private static TaskBook[] Books(Call call) => [new(call, TaskBook.Island), new(call, TaskBook.Neighbours)];

    private static (TaskBook, MainTask) Open(Call call, int id)
    {
        foreach (var book in Books(call))
        {
            if (book.Find(id) is { } task)
                return (book, task);
        }
        throw new Refusal($"There is no task {id}");
    }

    /// <param name="arrivedOn">The map that the player is just coming to.</param>
    private static void BeginNext(Call call, int arrivedOn = 0)
    {
        var book = new TaskBook(call, TaskBook.Island);
        foreach (var row in call.Tables.All<TaskMainConfig>())
        {
            bool isOver = call.RunOn(row.map_id) is { } run && !run.IsOn(call.Now);
            if (row.Kind != TaskKind.Neighbour && !isOver && (row.map_id == arrivedOn || call.HasEntered(row.map_id)) && IsDue(call, row) && !book.Has(row.id) && !call.HasFinished(row.id))
                book.Begin(row);
        }
    }

    private static bool IsDue(Call call, TaskMainConfig row) => row.Start switch
    {
        TaskStart.AfterAll => row.condition.All(call.HasFinished),
        TaskStart.AfterAny => row.condition.Any(call.HasFinished),
        TaskStart.Level => !row.IsTooEarly(call.Player.Level),
        _ => true,
    };

    private static IEnumerable<(int Id, int Count)> RewardsOf(Call call, TaskMainConfig row)
    {
        if (row.reward_ids.Count == 0)
            return [];
        int entered = call.KnownMap(call.Tables.Find<MapConfig>(row.map_id)?.MainMap ?? 0)?.EnterLevel ?? 0;
        int which = TaskRules.RewardOf(row, call.Tables.Find<MapConfig>, entered, call.Tables.Numbers("task_reward_by_level"));
        return row.reward_ids[which].Items.Zip(row.reward_nums[which].Items);
    }
}
