using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// The cooperatives that others race against. They row as hard as the one that they meet: who works well wins, however many they are.
/// Nothing of them is kept.
/// </summary>
internal static class RegattaRivals
{
    /// <summary>Brings all of them into each other's way: it has no divisor in common with their number.</summary>
    private const int Stride = 11;

    /// <summary>How they do in the end, in percent of a cooperative whose members do all that they may.</summary>
    private static readonly int[] paces = [113, 105, 99, 95, 91, 87, 83, 78, 73, 67, 61, 54, 46, 38];

    extension(Call call)
    {
        /// <summary>All who race against each other, and where they stood at a time. The best come first.</summary>
        public List<(int Crew, int Score)> GroupOf(CrewWeek race, CrewLog log, int time)
        {
            // what members do on average who were there all the time
            double mean = call.TasksUpTo(0).Select(it => call.RewardOf(it, race.Dates).Score).DefaultIfEmpty().Average();
            double full = mean * call.RulesOf(race.Division).task_num_max * log.EffortAt(time) / RegattaWeek.Lasts;
            double rest = (double)(race.Dates.Ends - time) / RegattaWeek.Lasts;
            int all = OtherCrews.All.Count - OtherCrews.Famous, lot = call.Throw(all, race.Crew, race.Week);
            var rivals = paces.Select((pace, i) =>
            {
                int rival = OtherCrews.All[OtherCrews.Famous + (lot + i * Stride) % all].Id;
                // some set off as if it were a sprint, others catch up
                double haste = call.Throw(121, rival, race.Week) / 100.0 - 0.6;
                return (rival, Score: (int)(full * pace / 100 * (1 + haste * rest) / 10) * 10);
            });
            return [.. rivals.Prepend((race.Crew, log.ScoreAt(time))).OrderByDescending(static it => it.Item2)];
        }

        /// <summary>As the group's list shows it; null for one that has been given up since.</summary>
        public CooperativeRankGroup? Describe((int Crew, int Score) one, int division)
        {
            var (name, badge) = OtherCrews.Find(one.Crew) is { } other ? (other.Name, other.Badge)
                : call.Rows<Crew>().Find($"Id = {one.Crew}") is { } crew ? (crew.Name, crew.Badge) : default;
            return name == null ? null : new() { CooperativeId = one.Crew, Name = name, BadgeAndFlag = badge, ActivityScore = one.Score, CoopLevel = division };
        }
    }
}
