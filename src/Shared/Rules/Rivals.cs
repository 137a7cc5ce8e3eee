namespace QuayMeadow.Shared;

/// <summary>
/// Those who take part in a contest without being players. What one of them has by now is the sum of their visits so far, and those
/// follow from contest, rival and time: it never falls, and is the same whenever somebody looks.
/// </summary>
public static class Rivals
{
    /// <summary>Those on the islands around the player, and those in the world.</summary>
    public const int First = 40, Count = 20, FirstInWorld = 1_000_000_001, CountInWorld = 999;

    /// <summary>All in the world compete with players of every level.</summary>
    public const int LevelOfWorld = 25;

    private const int MostVisits = 4, Awake = 16 * Calendar.Hour, Orders = 5;

    public static bool Is(int userId) => userId - First is >= 0 and < Count || userId - FirstInWorld is >= 0 and < CountInWorld;

    /// <summary>What somebody has in the end who comes three times a day. The last target is for those who come more often.</summary>
    public static int Diligence(RankActivityConfig contest, int level) => contest.target is [.., var last] ? last.target_point * (45 + Math.Min(level, 40)) / 100 : 0;

    /// <param name="diligence">see <see cref="Diligence"/>: one or two of twenty come to more, most to much less</param>
    public static int ScoreOf(int rival, RankActivityConfig contest, EventRun run, int diligence, int time)
    {
        // all of a group differ, and nobody is the best each time
        float keen = ((rival % Count * 7 + Throw(Count)) % Count + Throw(100, rival) / 100f) / Count;
        float day = diligence * (0.1f + 1.2f * keen * keen * keen) * Calendar.Day / (run.Ends - run.Begins);
        int least = (RankActivityType)contest.type == RankActivityType.Marathon ? Orders : 1;
        int score = 0;
        // each has a morning of their own; that of the first day may have been before it all began
        for (int morning = run.Begins - Throw(Calendar.Day, rival, 1); morning < Math.Min(time, run.Ends); morning += Calendar.Day)
        {
            int visits = 1 + Throw(MostVisits, rival, morning);
            for (int i = 0; i < visits; i++)
            {
                int luck = Throw(1000, rival, morning, i), when = morning + (i * 1000 + luck) * (Awake / 1000) / visits;
                if (when < run.Begins || when >= run.Ends || when > time) continue;
                score += Math.Max(1, (int)(day / visits * (600 + luck % 10 * 90) / 1000 / least)) * least;
            }
        }
        return score;

        int Throw(int sides, params ReadOnlySpan<int> about) => Dice.Throw(run.Begins, sides, about);
    }
}
