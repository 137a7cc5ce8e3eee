using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A task that a member does whom the game plays.</summary>
/// <param name="Number">Among those of the week.</param>
internal readonly record struct CrewDeed(int UserId, int Number, OrderCoopConfig Task, int Score, int Begins, int Ends);

/// <summary>What a cooperative has done in one week, and when. Where it stands at any moment follows from it.</summary>
/// <param name="Rowers">From when to when each member was there.</param>
internal sealed record CrewLog(List<(int Time, int Score)> Points, List<(int From, int To)> Rowers)
{
    public int ScoreAt(int time) => Points.Where(it => it.Time <= time).Sum(static it => it.Score);

    /// <summary>Seconds that its members have rowed.</summary>
    public int EffortAt(int time) => Rowers.Sum(it => Math.Clamp(time, it.From, it.To) - it.From);
}

/// <summary>
/// Members whom the game plays do as many tasks as the division allows. Which ones, and when, follows from the week: nobody has to be
/// there, and nothing of it is kept before one of them leaves.
/// </summary>
internal static class CrewDeeds
{
    /// <summary>Percent of the time that a task may take.</summary>
    private const int Fastest = 75, Slowest = 98;

    /// <summary>Their tasks have no rows that could count them.</summary>
    private const int FirstTaskId = 1_000_000_000;

    extension(Call call)
    {
        public List<CrewDeed> DeedsIn(CrewWeek race) => [.. call.PlayedMembersOf(race.Crew).SelectMany(it => call.DeedsOf(it, race))];

        public IEnumerable<CrewDeed> DeedsOf(CrewMember member, CrewWeek race)
        {
            var tasks = call.TasksUpTo((PlayedCrews.Find(member.UserId) ?? Neighbours.Find(member.UserId))?.First ?? 0);
            int count = tasks.Count == 0 ? 0 : call.RulesOf(race.Division).task_num_max, turn = RegattaWeek.Lasts / (count + 1);
            // they do not all sit down to work at the same hour
            int first = race.Dates.Begins + call.Throw(turn, member.UserId, race.Week);
            for (int number = 0; number < count; number++)
            {
                int dice = call.Throw(1 << 30, member.UserId, race.Week, number);
                var task = tasks[dice % tasks.Count];
                int lasts = task.last_time * TaskBoard.Minute / 100 * (Fastest + dice / 100 % (Slowest - Fastest));
                int begins = first + number * turn + dice / 10_000 % Math.Max(1, turn - lasts);
                if (begins >= member.Joined) yield return new(member.UserId, number, task, call.RewardOf(task, race.Dates).Score, begins, begins + lasts);
            }
        }

        /// <summary>Tasks for players of this level. Who is in a cooperative has come far enough for some.</summary>
        public List<OrderCoopConfig> TasksUpTo(int level) => [.. call.Tables.All<OrderCoopConfig>().Where(it => it.open_level <= Math.Max(level, call.CrewRules.min_level))];

        public CrewLog LogOf(CrewWeek race)
        {
            var (week, taken) = (race.Dates, call.TakenFrom(race));
            var members = call.MembersOf(race.Crew);
            var rowers = members
                .Where(it => it.Joined < week.Ends && (it.UserId < Accounts.FirstId || taken.Exists(task => task.UserId == it.UserId) || call.Of(it.UserId).Player.IsJoinCoopActivity))
                .Select(it => (Math.Max(week.Begins, it.Joined), week.Ends));
            // nobody makes it easier for the others by leaving
            var gone = taken.Where(it => !members.Exists(member => member.UserId == it.UserId)).GroupBy(static it => it.UserId).Select(it => (it.Min(static task => task.Time), week.Ends));
            return new(
                [.. taken.Where(static it => it.Counted > 0).Select(static it => (it.Counted, it.Score)), .. call.DeedsIn(race).Select(static it => (it.Ends, it.Score))],
                [.. rowers, .. gone]);
        }

        public Player.CooperativeActivityTask Show(CrewDeed deed) => new()
        {
            Id = FirstTaskId + deed.UserId * 100 + deed.Number, ConfigId = deed.Task.id, Status = RegattaTasks.Doing, Time = deed.Begins, UserId = deed.UserId,
            Avatar = call.ProfileOf(deed.UserId)?.Avatar ?? 0, Progress = deed.Task.target_num * (call.Now - deed.Begins) / (deed.Ends - deed.Begins),
        };
    }
}
