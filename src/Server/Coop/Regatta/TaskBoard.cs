using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A task of a cooperative's board, also when it has left the board with whoever took it.</summary>
/// <param name="Row">Of <see cref="OrderCoopConfig"/>.</param>
/// <param name="State">One of <see cref="RegattaTasks"/>.</param>
/// <param name="Time">When it has cooled down, was reserved or taken.</param>
/// <param name="IsSecret">Nobody knows what it asks for before they take it.</param>
/// <param name="Released">When its last reservation ended.</param>
/// <param name="Score">What it brings the cooperative once it is done.</param>
/// <param name="Counted">When it did so.</param>
[Rows(key: nameof(Id), $"{nameof(Crew)}, {nameof(Week)}", $"{nameof(UserId)}, {nameof(Week)}")]
internal sealed record RegattaTask(
    int Id, int Crew, int Week, int Place, int Row, int State, int Time, bool IsSecret = false, int UserId = 0, int Progress = 0, int Released = 0, int Score = 0, int Counted = 0);

/// <summary>What stands on the boards of the cooperatives, and who has had which task.</summary>
internal static class TaskBoard
{
    public const int Minute = 60;

    /// <summary>Some tasks are there for players who have not come quite so far.</summary>
    private const int LevelsAhead = 2;

    /// <summary>One in so many is a secret.</summary>
    private const int Secrets = 8;

    private const string Bought = "regatta_bought";

    public static RegattaTask Release(RegattaTask task, int time) => task with { State = RegattaTasks.Open, UserId = 0, Time = time, Released = time };

    extension(Call call)
    {
        public int CoolDown => call.Tables.Number("coop_task_cd") * Minute;

        /// <summary>When whoever has taken a task must have done it.</summary>
        public int EndOf(RegattaTask task) => Math.Min(new RegattaWeek(task.Week).Ends, task.Time + (call.Tables.Find<OrderCoopConfig>(task.Row)?.last_time ?? 0) * Minute);

        public (int Score, int Coins) RewardOf(RegattaTask task) => call.RewardOf(call.Tables.Find<OrderCoopConfig>(task.Row), new(task.Week));

        /// <param name="week">What its season is about pays more.</param>
        public (int Score, int Coins) RewardOf(OrderCoopConfig? task, RegattaWeek week) =>
            task == null ? default
            : !call.PrizesOf(week.FirstOfSeason).season_task_target.Contains(task.target_id) ? (task.points, task.coin)
            : (RegattaTasks.WithBonus(task.points, call.Tables.Number("coop_task_super_score_buf")), RegattaTasks.WithBonus(task.coin, call.Tables.Number("coop_task_super_coin_buf")));

        /// <summary>What members have taken this week, whatever became of it.</summary>
        public List<RegattaTask> TakenFrom(CrewWeek race) =>
            call.Rows<RegattaTask>().Where($"Crew = {race.Crew} AND Week = {race.Week} AND UserId > 0 AND State <> {RegattaTasks.Reserved}");

        /// <summary>What the player's client is told of the board.</summary>
        public List<CooperativeActivityTask> ToldTasks => call.Reply<CooperativeActivityTaskList>("cooperative_activity_task_list").CooperativeActivityTasks;

        /// <summary>Of several steps in one request, the client hears of the last.</summary>
        public void Tell(CooperativeActivityTask task)
        {
            call.ToldTasks.RemoveAll(it => it.Id == task.Id);
            call.ToldTasks.Add(task);
        }

        /// <summary>Keeps what has become of tasks, and tells all members.</summary>
        public void Change(params RegattaTask[] tasks)
        {
            foreach (var task in tasks)
            {
                if (task.State == RegattaTasks.Deleted) call.Rows<RegattaTask>().Remove($"Id = {task.Id}");
                else call.Rows<RegattaTask>().Keep(task);
            }
            foreach (var member in call.RealMembersOf(tasks[0].Crew))
                foreach (var task in tasks) call.Of(member.UserId).Tell(call.Show(task));
        }

        /// <summary>The player's task counts for the cooperative from now on, and they get their coins.</summary>
        public void Credit(RegattaTask task)
        {
            call.Change(task with { State = RegattaTasks.Claimed, Counted = call.Now });
            call.Give(ItemIds.CoopCoin, call.RewardOf(task).Coins);
            var crew = call.CrewOf(task.Crew);
            call.Rows<Crew>().Keep(crew with { TasksDone = crew.TasksDone + 1 });
        }

        /// <summary>How many tasks the player has had this week, and what became of them.</summary>
        public void TellOwnTasks(CrewWeek race)
        {
            var taken = call.TakenIn(race.Week);
            call.Reply("cooperative_activity_self_info", new CooperativeActivitySelfInfo { ReceiveCount = taken.Count, BuyTask = call.HasBoughtTask(race.Week) });
            var records = new CooperativeActivityTaskRecordList();
            records.CooperativeActivityTaskRecords.AddRange(taken.Select(static it => new CooperativeActivityTaskRecord
            {
                // the list has no word for what is done and not yet claimed
                Id = it.Id, ConfigId = it.Row, Status = it.State == RegattaTasks.Done ? RegattaTasks.Doing : it.State, Time = it.Time,
            }));
            call.Reply("cooperative_activity_task_record_list", records);
        }

        /// <summary>The tasks that the player has taken in a week, for whichever cooperative.</summary>
        public List<RegattaTask> TakenIn(int week) =>
            call.Rows<RegattaTask>().Where($"UserId = {call.UserId} AND Week = {week} AND State <> {RegattaTasks.Reserved} ORDER BY Time DESC");

        public bool HasBoughtTask(int week) => call.Get<BoughtTask>(Bought).Week == week;

        public void BuyTask(int week) => call.Get<BoughtTask>(Bought).Week = week;

        public int TasksAllowedIn(CrewWeek race) => call.RulesOf(race.Division).task_num_max + (call.HasBoughtTask(race.Week) ? 1 : 0);

        public bool IsOwn(RegattaTask task, int state) => task.UserId == call.UserId && task.State == state;

        public void RequireLevelFor(RegattaTask task) => call.Require(call.Tables.Find<OrderCoopConfig>(task.Row)?.open_level <= call.Player.Level, "The player is too young for it");

        public (RegattaTask Task, List<RegattaTask> All) TaskOf(CrewWeek race, int id)
        {
            var all = call.TasksOf(race);
            var task = all.Find(it => it.Id == id);
            call.Require(task != null, $"Task {id} is not on the board");
            return (task, all);
        }

        /// <summary>Everything on the board but what members are busy with whom the game plays. Whose time has run out goes, or is free again.</summary>
        public List<RegattaTask> TasksOf(CrewWeek race)
        {
            int reserved = call.Tables.Number("coop_task_reserve_time") * Minute;
            var tasks = new List<RegattaTask>();
            foreach (var kept in call.Rows<RegattaTask>().Where($"""
                Crew = {race.Crew} AND Week = {race.Week} AND State IN ({RegattaTasks.Open}, {RegattaTasks.Reserved}, {RegattaTasks.Doing}, {RegattaTasks.Done})
                ORDER BY Place
                """))
            {
                var task = kept;
                if (task.State == RegattaTasks.Reserved && task.Time + reserved <= call.Now) task = Release(task, task.Time + reserved);
                else if (task.State == RegattaTasks.Doing && call.EndOf(task) <= call.Now) task = task with { State = RegattaTasks.OutOfTime };
                if (task != kept) call.Rows<RegattaTask>().Keep(task);
                if (task.State != RegattaTasks.OutOfTime) tasks.Add(task);
            }
            if (tasks.Exists(static it => it.State is RegattaTasks.Open or RegattaTasks.Reserved) || !call.Tables.All<OrderCoopConfig>().Any()) return tasks;
            // the week has just begun
            for (int place = 1; place <= RegattaTasks.Places; place++)
            {
                var task = call.Draw(race, place, tasks) with { Time = race.Dates.Begins };
                call.Rows<RegattaTask>().Keep(task);
                tasks.Add(task);
            }
            return tasks;
        }

        /// <summary>Another task for a place of the board, if possible one that is not there yet. It has to cool down first.</summary>
        public RegattaTask Draw(CrewWeek race, int place, List<RegattaTask> others)
        {
            int id = call.NewId<RegattaTask>(), level = Math.Max(call.Player.Level, call.CrewRules.min_level) + LevelsAhead;
            var all = call.Tables.All<OrderCoopConfig>().ToList();
            var rows = all.FindAll(row => row.open_level <= level && !others.Exists(it => it.Row == row.id && it.State != RegattaTasks.Doing && it.State != RegattaTasks.Done));
            if (rows.Count == 0) rows = all;
            return new(id, race.Crew, race.Week, place, rows[call.Throw(rows.Count, id)].id, RegattaTasks.Open, call.Now + call.CoolDown, IsSecret: call.Throw(Secrets, id, place) == 0);
        }

        public CooperativeActivityTask Show(RegattaTask task) => new()
        {
            Id = task.Id, ConfigId = task.Row, Status = task.State, Time = task.Time, UserId = task.UserId, Avatar = call.ProfileOf(task.UserId)?.Avatar ?? 0, Progress = task.Progress,
            Index = task.Place, IsRand = task.IsSecret, ReserveTime = task.Released,
        };
    }
}
