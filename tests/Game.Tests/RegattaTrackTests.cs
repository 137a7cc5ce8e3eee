/*
 * Checks the pure arithmetic of the regatta: the way along the track that a score gives, and the
 * scores and places of three ships as time runs between given columns of scores.
 */
namespace QuayMeadow.Game.Tests;

/// <summary>Where ships are on the track, and who is ahead.</summary>
public class RegattaTrackTests
{
    /// <summary>
    /// Each target lies 0.6 further on, however many points are between: 200 is halfway from 100 to
    /// 300, so 0.6 + 0.3 = 0.9. Beyond 600 the next 0.6 costs 5400 points, the one after it 48600.
    /// </summary>
    private static readonly int[] targets = [100, 300, 600];

    [Theory]
    [InlineData(0, 0)]
    [InlineData(50, 0.3)]
    [InlineData(100, 0.6)]
    [InlineData(200, 0.9)]
    [InlineData(600, 1.8)]
    [InlineData(3300, 2.1)]
    [InlineData(6000, 2.4)]     // ten times the last target
    [InlineData(54600, 3.0)]
    [InlineData(2_000_000_000, 5.741)]
    public void From_target_to_target_it_is_equally_far_and_beyond_the_last_one_ever_slower(int score, double position) =>
        Assert.Equal(position, RegattaTrack.PositionOf(score, targets), 0.001);

    [Fact]
    public void A_week_without_targets_has_no_way() => Assert.Equal(0, RegattaTrack.PositionOf(700, []));

    [Fact]
    public void Places_change_where_one_ship_passes_another()
    {
        // A row is a ship, a column its score at time 0, 1 and 2. Between columns the score is
        // interpolated: at 1.5 ship 0 has 10 + 30 / 2 = 25 and so has ship 1, and of equals the
        // lower index is ahead.
        var run = new RegattaRun(new[,] { { 0, 10, 40 }, { 0, 20, 30 }, { 0, 0, 0 } });
        (float, int[])[] seen = [.. new[] { 0, 0.5f, 1, 1.5f, 2 }.Select(time =>
        {
            run.Time = time;
            return (run.ScoreOf(0), new[] { run.PlaceOf(0), run.PlaceOf(1), run.PlaceOf(2) });
        })];
        Assert.Equal([0, 5, 10, 25, 40], seen.Select(static it => it.Item1));
        Assert.Equal([[1, 2, 3], [2, 1, 3], [2, 1, 3], [1, 2, 3], [1, 2, 3]], seen.Select(static it => it.Item2));
    }
}
