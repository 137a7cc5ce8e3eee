/*
 * Follows the links between tasks, their goals and the things on maps, and reports those that lead
 * nowhere or in a circle. Run checks each task for its conditions and for loops, each goal for the
 * rows it names, and then the gates on each map against the goals of the task they wait for. Table
 * reads a table when it is first asked for and keeps it for all of these checks.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>Finds tasks that could never begin or end, and things on the maps that wait for one that does not ask for them.</summary>
internal sealed class TaskChecks
{
    private const string MainFile = "content/tables/TaskMain.json", SubFile = "content/tables/TaskSub.json";

    private readonly Source[] sources;
    private readonly Problems problems;
    private readonly TableSource tasks, goals;
    private readonly Dictionary<Type, TableSource> tables = [];

    private TaskChecks(Source[] sources, Problems problems)
    {
        this.sources = sources;
        this.problems = problems;
        // Table reads from the sources field, so this has to come after that is set.
        tasks = Table<TaskMainConfig>();
        goals = Table<TaskSubConfig>();
    }

    public static Step Step(Source[] sources)
    {
        Source[] read = [.. sources.Where(it => it.IsIn("tables") || it.IsIn("texts") || it.Path.StartsWith("maps/") && it.Name is "objects" or "letters")];
        return new Step("tasks", read, output => new TaskChecks(read, output.Problems).Run());
    }

    private void Run()
    {
        foreach (var (line, row) in tasks.Rows.Values) CheckTask(line, (TaskMainConfig)row);
        foreach (var (line, row) in goals.Rows.Values) CheckGoal(line, (TaskSubConfig)row);
        // Without a single task, each gate on a map would be told as waiting for one that does not
        // ask for it, so the locks are checked only when there are tasks.
        if (tasks.Rows.Count > 0) CheckLocks();
    }

    private void CheckTask(int line, TaskMainConfig task)
    {
        if (task.sub_task_ids.Length == 0) problems.Add(MainFile, line, $"{task.id} asks for nothing");
        if (task.Start != TaskStart.Arrival && task.condition.Length == 0) problems.Add(MainFile, line, $"{task.id} needs a condition");
        foreach (int before in Before(task).Where(it => Find(it) == null)) problems.Add(MainFile, line, $"{task.id} waits for {before}, which does not exist");
        // The same walk serves twice: Before looks back over the tasks that have to be done first,
        // next_task looks ahead over those that follow.
        if (Returns(task, Before)) problems.Add(MainFile, line, $"{task.id} waits for itself");
        if (Returns(task, static it => it.next_task)) problems.Add(MainFile, line, $"{task.id} follows on itself");
    }

    private void CheckGoal(int line, TaskSubConfig goal)
    {
        if (goal.demand < 1) problems.Add(SubFile, line, $"{goal.id} demands nothing");
        // A Target of 0 names nothing in particular and passes. Clear may name a single
        // MapResource or the group that several of them share; kinds not listed here are not
        // looked up.
        bool exists = goal.Target == 0 || goal.Kind switch
        {
            GoalKind.Clear => Has<MapResourceConfig>(goal.Target) || Table<MapResourceConfig>().Rows.Values.Any(it => ((MapResourceConfig)it.Row).group == goal.Target),
            GoalKind.Repair or GoalKind.Place or GoalKind.Build or GoalKind.Win or GoalKind.Shoot => Has<MapBuildingConfig>(goal.Target),
            GoalKind.Gain or GoalKind.Collect or GoalKind.Spend or GoalKind.HandIn => Has<ItemConfig>(goal.Target),
            GoalKind.OpenChest => Has<MapChestConfig>(goal.Target),
            GoalKind.EnterMap => Has<MapConfig>(goal.Target),
            GoalKind.HearStory => Has<StoryConfig>(goal.Target),
            GoalKind.FinishTask => Find(goal.Target) != null,
            _ => true,
        };
        if (!exists) problems.Add(SubFile, line, $"{goal.id} is about {goal.Target}, which does not exist");
        // A goto_type of 0 has no place to lead to, so it is right only while show_goto is 0 too;
        // types not listed here pass.
        bool leads = (TaskGotoType)goal.goto_type switch
        {
            TaskGotoType.Market or TaskGotoType.Build => Has<MapBuildingConfig>(goal.goto_param),
            TaskGotoType.Resource => Has<MapResourceConfig>(goal.goto_param),
            TaskGotoType.ResourceByOutput => Has<ItemConfig>(goal.goto_param),
            TaskGotoType.Chest => Has<MapChestConfig>(goal.goto_param),
            TaskGotoType.Map => Has<MapConfig>(goal.goto_param),
            TaskGotoType.NPC => Has<NPCConfig>(goal.goto_param),
            0 => goal.show_goto == 0,
            _ => true,
        };
        if (!leads) problems.Add(SubFile, line, $"{goal.id} leads to {goal.goto_param}, which does not exist");
        // whoever only wants to read the goal would be on the way there: between the maps of an event nobody asks first
        if (goal.show_goto == 1 && Table<MapConfig>().Rows.Values.Any(it => ((MapConfig)it.Row) is { map_main: not 0 } below && (below.id == goal.goto_map_id || below.map_main == goal.goto_map_id)))
            problems.Add(SubFile, line, $"{goal.id} leads to another map without a question and needs show_goto 2: then only its button does");
        // other maps have something else in that place
        if ((TaskGotoType)goal.goto_type == TaskGotoType.ByUniqueId && goal.goto_map_id == 0) problems.Add(SubFile, line, $"{goal.id} leads to one thing and needs its goto_map_id");
    }

    /// <summary>
    /// What waits for a task can be touched only during that task, so the task has to ask for it, and not for gems instead. Nor for
    /// others of its kind: the task would be over, and the gate stand. And it needs a name that no other gate there has.
    /// </summary>
    private void CheckLocks()
    {
        var kinds = new MapKinds(sources);
        var texts = TextBuilder.Read(sources);
        foreach (int map in Table<MapConfig>().Rows.Keys)
        {
            var things = MapThings.Of(map, kinds, sources).All;
            var gates = things.Where(static it => it.Object.lock_task_id != 0).ToList();
            // whoever hears that one of them comes first would go to the other
            if (Languages.All.SelectMany(language => gates.GroupBy(it => NameOf(it.Row, language))).FirstOrDefault(static it => it.Count() > 1) is { } twins)
                Tell(map, $"{string.Join(" and ", twins.Select(static it => $"{it.Row} at {it.Object.logic_pos}"))} wait for a task, and all are called {twins.Key}");
            foreach (var gate in gates)
            {
                int task = gate.Object.lock_task_id;
                // The first goal of the task that asks for this gate counts; an unknown task, or
                // one without such a goal, gives null and is told below.
                var goal = Find(task)?.sub_task_ids.Select(FindGoal).FirstOrDefault(it => it != null && Asks(it, gate.Row));
                // With a demand of 3 and 4 things that suit the goal, the other 3 would do and the
                // gate may stay; with 3 in all, the others are only 2 and the gate has to go.
                // Things locked by a task that comes before or after this one are not counted.
                if (goal == null) Tell(map, $"{gate.Row} waits for task {task}, which does not ask to clear it without gems");
                else if (things.Count(it => it != gate && Asks(goal, it.Row) && !IsAnotherTime(it.Object.lock_task_id, task)) is var others && others >= goal.demand)
                    Tell(map, $"{gate.Row} at {gate.Object.logic_pos} may be left standing: task {task} is done with {others} others of its kind");
            }
        }

        // A thing that is no resource, or whose name has no text, goes by its row number, so two
        // gates of the same row still count as twins.
        string NameOf(int row, string language) => kinds.Find<MapResourceConfig>(row)?.name is { } key && texts.Texts.TryGetValue(key, out var name) ? name.In(language) : $"{row}";

        // The comparison with 0 keeps a goal without a Target from matching resources whose group
        // is 0.
        bool Asks(TaskSubConfig goal, int row) =>
            goal is { Kind: GoalKind.Clear, speed_cost: 0 } && (goal.Target == row || goal.Target != 0 && kinds.Find<MapResourceConfig>(row)?.group == goal.Target);

        bool IsAnotherTime(int other, int task) => TaskRules.Follows(other, task, Find) || TaskRules.Follows(task, other, Find);

        void Tell(int map, string mistake) => problems.Add($"content/maps/{map}/objects.json", 0, mistake);
    }

    /// <summary>
    /// Only for these two starts does condition hold task ids; for TaskStart.Level a 12 is a level,
    /// and following it as a task would give false links.
    /// </summary>
    private static int[] Before(TaskMainConfig task) => task.Start is TaskStart.AfterAll or TaskStart.AfterAny ? task.condition : [];

    /// <summary>Whether the way from task to task comes back to where it began.</summary>
    private bool Returns(TaskMainConfig start, Func<TaskMainConfig, int[]> next)
    {
        // Ids already met are passed over, or a loop that leaves out the start would never end:
        // where 1 leads to 2, 2 to 3 and 3 back to 2, the walk from 1 gives false and the one from
        // 2 true.
        var seen = new HashSet<int>();
        var open = new Stack<int>(next(start));
        while (open.TryPop(out int id))
        {
            if (id == start.id) return true;
            if (!seen.Add(id) || Find(id) is not { } task) continue;
            foreach (int further in next(task)) open.Push(further);
        }
        return false;
    }

    private TaskMainConfig? Find(int id) => tasks.Rows.TryGetValue(id, out var found) ? (TaskMainConfig)found.Row : null;

    private TaskSubConfig? FindGoal(int id) => goals.Rows.TryGetValue(id, out var found) ? (TaskSubConfig)found.Row : null;

    private bool Has<T>(int id) => Table<T>().Rows.ContainsKey(id);

    private TableSource Table<T>() => tables.TryGetValue(typeof(T), out var known) ? known : tables[typeof(T)] = TableSource.Read<T>(sources);
}
