using Player;

namespace QuayMeadow.Game.Tests;

/// <summary>How the regatta's week is told again, step by step.</summary>
public class WeekReplayTests
{
    // each cooperative: its records, then what it has in the end; the leader first
    [Theory]
    [InlineData("10 20 50; 5 40", "0 10 20 50; 0 5 22 40")]          // who has fewer records than the leader gets on all the same
    [InlineData("20 10 50; 0", "0 10 20 50; 0 0 0 0")]               // in any order; who has nothing stays at the start
    [InlineData("50; 30; 0", "0 50; 0 30; 0 0")]                     // the leader has no records
    [InlineData("5 5 30", "0 5 17 30")]                              // a step without points shares the next gain
    [InlineData("10 20 50 50 50", "0 10 20 30 40 50")]               // and so do those after the last one
    public void Everybody_moves_from_the_start_to_what_they_have(string week, string replay)
    {
        string[] rows = week.Split("; ");
        List<CooperativeRankGroup> group = [];
        var logs = new CooperativeRankGroupScoreLogs();
        foreach (string row in rows)
        {
            int[] scores = [.. row.Split(' ').Select(int.Parse)];
            group.Add(new() { CooperativeId = group.Count + 1, ActivityScore = scores[^1] });
            logs.cooperative_rank_group_score_log.AddRange(scores[..^1].Select(it => new CooperativeRankGroupScoreLog { CooperativeId = group.Count, ActivityScore = it }));
        }
        int[,] steps = WeekReplay.Of(group, logs)!;
        Assert.Equal(replay, string.Join("; ", Enumerable.Range(0, rows.Length).Select(row => string.Join(' ', Enumerable.Range(0, steps.GetLength(1)).Select(step => steps[row, step])))));
    }
}
