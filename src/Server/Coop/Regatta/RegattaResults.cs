using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// The week's end: places and divisions. Nothing happens by itself: a week gets its result when somebody next asks for it, however long
/// that takes.
/// </summary>
internal static class RegattaResults
{
    /// <summary>Places that lead to another division. The client draws the zones.</summary>
    public const int LastToRise = 3, FirstToFall = 13;

    /// <summary>Weeks that a cooperative still races while all its players are away.</summary>
    private const int Remembered = 12;

    /// <summary>How long a task stands in the books, should whoever did it still want their prize.</summary>
    private const int KeptFor = 52;

    /// <summary>What a member has done stays with the cooperative, also of one whom the game plays.</summary>
    [Hears]
    public static void OnLeaving(Call call, LeavesCrew deed)
    {
        var race = call.RaceOf(deed.Member.Crew);
        if (race.IsOver) return;
        foreach (var task in call.Rows<RegattaTask>().Where($"UserId = {call.UserId} AND Week = {race.Week} AND Crew = {race.Crew}"))
        {
            if (task.State == RegattaTasks.Done) call.Credit(task);
            else if (task.State == RegattaTasks.Doing) call.Change(task with { State = RegattaTasks.GivenUp });
            else if (task.State == RegattaTasks.Reserved) call.Change(TaskBoard.Release(task, call.Now));
        }
        if (call.UserId >= Accounts.FirstId) return;
        foreach (var done in call.DeedsOf(deed.Member, race).Where(it => it.Ends <= call.Now))
        {
            int id = call.NewId<RegattaTask>();
            call.Rows<RegattaTask>().Keep(new(id, race.Crew, race.Week, Place: 0, done.Task.id, RegattaTasks.Claimed, done.Begins, UserId: call.UserId, Score: done.Score, Counted: done.Ends));
        }
    }

    extension(Call call)
    {
        /// <summary>This week of a cooperative. Those that have ended since somebody last asked get their results first.</summary>
        public CrewWeek RaceOf(int crew)
        {
            int now = RegattaWeek.At(call.Now).Number;
            var race = call.Rows<CrewWeek>().Find($"Crew = {crew} AND Week <= {now} ORDER BY Week DESC LIMIT 1")
                ?? call.Begin(crew, Math.Clamp(RegattaWeek.At(call.MembersOf(crew).Select(static it => it.Joined).DefaultIfEmpty(call.Now).Min()).Number, now - Remembered, now));
            while (true)
            {
                race = call.Finish(race);
                if (race.Week == now) return race;
                race = call.Begin(crew, Math.Max(race.Week + 1, now - Remembered));
            }
        }

        /// <summary>The week with its result, if it has ended.</summary>
        public CrewWeek Finish(CrewWeek race)
        {
            if (race.IsOver || race.Dates.Ends > call.Now) return race;
            var taken = call.TakenFrom(race);
            foreach (var task in taken)
            {
                // nobody loses what they have done because they were not there to say so
                if (task.State == RegattaTasks.Done) call.Rows<RegattaTask>().Keep(task with { Counted = race.Dates.Ends });
                if (task.State == RegattaTasks.Doing) call.Rows<RegattaTask>().Keep(task with { State = RegattaTasks.OutOfTime });
            }
            call.Rows<RegattaTask>().Remove($"Crew = {race.Crew} AND (Week = {race.Week} AND State IN ({RegattaTasks.Open}, {RegattaTasks.Reserved}) OR Week < {race.Week - KeptFor})");

            var log = call.LogOf(race);
            race = call.AsOf(race, log, race.Dates.Ends) with { IsOver = true };
            if (race.Score > 0)
            {
                race = race with { Place = call.GroupOf(race, log, race.Dates.Ends).FindIndex(it => it.Crew == race.Crew) + 1 };
                // whose players were all away finds the cooperative where it was
                int step = !taken.Exists(static it => it.Score > 0 && it.UserId >= Accounts.FirstId) ? 0 : race.Place <= LastToRise ? 1 : race.Place >= FirstToFall ? -1 : 0;
                int division = call.Tables.Find<CoopRankDistributionConfig>(race.Division + step)?.id ?? race.Division;
                // those that players have claimed were counted then
                int done = log.Points.Count - taken.Count(static it => it.State == RegattaTasks.Claimed && it.UserId >= Accounts.FirstId);
                if (call.Rows<Crew>().Find($"Id = {race.Crew}") is { } crew) call.Rows<Crew>().Keep(crew with { Division = division, TasksDone = crew.TasksDone + done });
            }
            call.Rows<CrewWeek>().Keep(race);
            return race;
        }

        /// <summary>With what the cooperative has reached by now.</summary>
        public CrewWeek AsOfNow(CrewWeek race) => race.IsOver ? race : call.AsOf(race, call.LogOf(race), call.Now);

        private CrewWeek AsOf(CrewWeek race, CrewLog log, int time)
        {
            int score = log.ScoreAt(time);
            return race with
            {
                Score = score, Members = log.Rowers.Count(it => it.From < time),
                Chests = call.PrizesOf(race.Dates).target.Take(call.RulesOf(race.Division).reward_num_max).Count(it => it.target_point <= score),
            };
        }

        private CrewWeek Begin(int crew, int week)
        {
            var race = new CrewWeek(crew, week, call.CrewOf(crew).Division);
            call.Rows<CrewWeek>().Keep(race);
            return race;
        }
    }
}
