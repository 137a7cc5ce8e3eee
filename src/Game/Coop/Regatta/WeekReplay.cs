using Player;

namespace QuayMeadow.Game;

/// <summary>How the points of a group have grown through the week: a row for each cooperative, a column for each step of the replay.</summary>
public static class WeekReplay
{
    /// <summary>Everybody begins with nothing and ends with what they have; the leader's records say how many steps lie between.</summary>
    /// <returns>Null when there is nothing to replay.</returns>
    public static int[,]? Of(IReadOnlyList<CooperativeRankGroup> group, CooperativeRankGroupScoreLogs? logs)
    {
        if (group.Count == 0 || logs == null) return null;
        var scores = logs.cooperative_rank_group_score_log.ToLookup(static it => it.CooperativeId, static it => it.ActivityScore);
        int columns = scores[group[0].CooperativeId].Count() + 2;
        int[,] replay = new int[group.Count, columns];
        for (int i = 0; i < group.Count; i++)
        {
            int[] row = [0, .. scores[group[i].CooperativeId].Order().Concat(Enumerable.Repeat(group[i].ActivityScore, columns)).Take(columns - 1)];
            Smooth(row);
            for (int step = 0; step < columns; step++) replay[i, step] = row[step];
        }
        return replay;
    }

    /// <summary>No ship stands still on its way: steps without points share the next gain, and whoever has stopped early comes in with the others.</summary>
    private static void Smooth(Span<int> row)
    {
        int last = row.Length - 1;
        if (row[0] == row[last]) return;
        if (row[last - 1] == row[last])
        {
            int before = row.LastIndexOfAnyExcept(row[last]);
            row[(before + 1)..last].Fill(row[before]);
        }
        for (int from = 0, to; from < last; from = to)
        {
            to = from + 1;
            while (row[to] == row[from]) to++;
            for (int step = from + 1; step < to; step++) row[step] = (int)(row[from] + (row[to] - row[from]) * ((step - from) / (float)(to - from)));
        }
    }
}
