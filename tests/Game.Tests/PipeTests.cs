/*
 * Solves the three pipe levels of the cellar as a player would, by taps, and checks that the
 * server counts each one once and opens the sluice after the last. GoDown leads to the cellar,
 * Begin starts the next level at the pump house, and Play turns the pipes until the water runs
 * through. Play gets the right positions from Solve, a search over the level's table, so no
 * solution is written down here. Cells in that table and pipes on the map are matched by position,
 * which rests on the order that Things gives.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The pipes in the Clock Cellar, and the sluice that waits for their water.</summary>
public sealed class PipeTests : IDisposable
{
    private const int Fair = 100, Cellar = 101, PumpHouse = 24051, Pipe = 24050, Sluice = 24097, OpenSluice = 24090;

    private readonly GameFixture game = new GameFixture().Login();

    private static PipeRollManager Pipes => PipeRollManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Three_levels_lead_water_to_the_sluice()
    {
        GoDown();
        Assert.False(game.Ask("finish_pipe", Won));                  // nobody is that quick
        int thick = FogManager.Instance.GetFogData()!.Count(static it => it != 0);
        for (int level = 0; level < 3; level++)
        {
            Begin();
            // No verdict may stand before a pipe is turned; Play expects it after its last tap.
            Assert.False(Pipes.is_judgment);
            Play();
            Headless.Advance(2);
            Assert.True(Pipes.Underway);                             // the player sees where the water has come to
            Headless.Until(static () => !Pipes.Underway);
            // the player is told that there is more
            if (level < 2) Assert.Same(Things(PumpHouse)[0].mBaseGameObject, GuideArrow.Instance!.GetFollowObj);
        }
        Headless.Until(static () => Things(OpenSluice).Count == 1);
        Assert.Empty(Things(Sluice));
        Headless.Until(static () => GuideArrow.Instance!.GetFollowObj == Things(OpenSluice)[0].mBaseGameObject);     // the way on
        Assert.True(FogManager.Instance.GetFogData()!.Count(static it => it != 0) < thick);
        // With this wait, haste cannot be the reason for the refusal below: there is no fourth
        // level to finish.
        game.Advance(3);
        Assert.False(game.Ask("finish_pipe", Won));
        GameFixture.Tap(Things(PumpHouse)[0]);
        Assert.False(Pipes.Underway);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void A_level_counts_once_though_its_answer_was_lost_and_lies_as_the_player_has_left_it()
    {
        using var line = game.OverFaultyLine();
        game.Login();
        GoDown();
        Begin();
        // The server counts the first level, but the client does not hear of it and has to ask
        // again. If that counted twice, the next level would be 3 and not 2.
        line.Faults.Enqueue(Fault.AnswerLost);
        Play();
        Headless.Until(static () => !Pipes.Underway, 30);
        Begin();
        Assert.Equal(2, Pipes.CurConfig!.id);
        int[] before = Lie();
        // Picks a pipe that has to be turned for the solution. Springs and drains are not among
        // the keys, so this one is free to turn and the tap is sure to change something.
        GameFixture.Tap(Things(Pipe)[Solve(Pipes.CurConfig)!.First(it => it.Value != before[it.Key]).Key]);
        int[] left = Lie();
        Assert.NotEqual(before, left);
        GameFixture.Enter(Fair);
        Assert.False(Pipes.Underway);
        GameFixture.Enter(Cellar);
        Begin();
        Assert.Equal(2, Pipes.CurConfig!.id);
        Assert.Equal(left, Lie());

        static int[] Lie() => [.. Things(Pipe).Select(static it => ((BuilldPipeRollGameObject)it.mBaseGameObject!).Direction)];
    }

    /// <summary>
    /// Made anew at each use, as the pump house can be looked up only once the cellar has been
    /// entered.
    /// </summary>
    private static Form Won => new() { { "item_id", Things(PumpHouse)[0].id }, { "map_id", Cellar } };

    private void GoDown()
    {
        game.RiseTo(9);
        game.WaitForEvent(Fair);
        GameFixture.EnterInPeace();
        GameFixture.Enter(Cellar);
    }

    private void Begin()
    {
        GameFixture.Tap(Things(PumpHouse)[0]);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ConfirmView));
        Headless.Step(30);
        Headless.Tap("btn_ok");
        Headless.Until(static () => Pipes.Underway);
        // The server refuses a level that is finished too soon, and Play takes hardly any time, so
        // the time is let pass here.
        game.Advance(3);
    }

    private static void Play()
    {
        var level = Pipes.CurConfig!;
        var (pipes, lie) = (Things(Pipe), Solve(level)!);
        foreach (var (cell, direction) in lie)
        {
            int steps = Directions(level, cell).Count;
            // Counts from the direction in the table, not from how the pipe lies now, so Play
            // suits only a level nobody has touched. A tap turns by one and wraps round: with four
            // directions, from 3 to 1 goes over 0 and takes two taps.
            for (int now = level.pipe_rool_list[cell].type; now != direction; now = (now + 1) % steps) GameFixture.Tap(pipes[cell]);
        }
        Assert.True(Pipes.is_judgment);
    }

    /// <summary>Follows the water from the springs, and tries each way in which the next pipe takes it on.</summary>
    /// <returns>how the pipes have to lie that matter</returns>
    private static Dictionary<int, int>? Solve(PipeRollListConfig level)
    {
        var cells = level.pipe_rool_list;
        int[] springs = [.. All(level.rev_point)], drains = [.. All(level.terminus)];
        return Run([], [.. springs], new(springs.SelectMany(it => Ends(it, cells[it].type))));

        IEnumerable<int> All(int[] kinds) => Enumerable.Range(0, cells.Count).Where(it => kinds.Contains(cells[it].id));

        // each end leads from a pipe to the next
        IEnumerable<(int From, int To)> Ends(int cell, int direction)
        {
            // Cells are numbered row by row. In a level 5 wide, cell 7 has x = 2 and the
            // neighbours 8, 6, 12 and 2; the conditions keep an end from leaving the grid or
            // slipping into the next row.
            var (open, x) = (Directions(level, cell)[direction], cell % level.x);
            if (open.x == 1 && x < level.x - 1) yield return (cell, cell + 1);
            if (open.x1 == 1 && x > 0) yield return (cell, cell - 1);
            if (open.z == 1 && cell + level.x < cells.Count) yield return (cell, cell + level.x);
            if (open.z1 == 1 && cell >= level.x) yield return (cell, cell - level.x);
        }

        // Searches in depth and returns null when the ends run out before the drains are wet.
        // Branches get their own wet and ends, so a failed try leaves no trace; lie can be shared
        // because it is copied before anything is added.
        Dictionary<int, int>? Run(Dictionary<int, int> lie, HashSet<int> wet, Queue<(int From, int To)> ends)
        {
            if (drains.All(wet.Contains)) return lie;
            if (!ends.TryDequeue(out var end)) return null;
            if (!wet.Contains(end.To))
            {
                bool stays = springs.Contains(end.To) || drains.Contains(end.To);
                for (int direction = 0; direction < Directions(level, end.To).Count; direction++)
                {
                    // Springs and drains keep the direction of the table. Other pipes may lie in
                    // any way that has an opening back to where the water comes from.
                    if (stays && direction != cells[end.To].type || !Ends(end.To, direction).Contains((end.To, end.From))) continue;
                    if (Run(stays ? lie : new(lie) { [end.To] = direction }, [.. wet, end.To], new([.. ends, .. Ends(end.To, direction)])) is { } solved) return solved;
                }
            }
            // Reached when the cell is wet already or when no direction led to a solution: this
            // end is given up, and the others go on.
            return Run(lie, wet, ends);
        }
    }

    private static List<PipeRollItemConfig.sub_direction> Directions(PipeRollListConfig level, int cell) => PipeRollItemConfig.GetRow(level.pipe_rool_list[cell].id)!.direction;

    /// <summary>
    /// Sorted by id, because a dictionary promises no order and the callers use the index as the
    /// number of the cell.
    /// </summary>
    private static List<BaseGameObjectData> Things(int row) => [.. MapManager.Instance.DictSceneObjData.Values.Where(it => it.resource_id == row).OrderBy(static it => it.id)];
}
