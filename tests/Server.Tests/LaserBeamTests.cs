/*
 * Checks how LaserBeam turns light at mirrors and follows it across a board. Put adds a piece to
 * pieces, Trace writes the way of the light to steps, and the last step carries the result.
 */
using System.Diagnostics;
using QuayMeadow.Shared;
using static QuayMeadow.Shared.LaserDirect;

namespace QuayMeadow.Server.Tests;

public sealed class LaserBeamTests
{
    private readonly List<LaserPiece> pieces = [];
    /// <summary>
    /// Trace starts it anew on each call: after 2000 rounds it still holds one way.
    /// </summary>
    private readonly List<LaserStep> steps = [];

    /// <summary>A mirror takes light from two sides; to the other two it turns its back.</summary>
    [Theory]
    [InlineData(Forward, Forward, Right)]
    [InlineData(Forward, Left, Back)]
    [InlineData(Back, Back, Left)]
    [InlineData(Back, Right, Forward)]
    [InlineData(Left, Left, Forward)]
    [InlineData(Left, Back, Right)]
    [InlineData(Right, Right, Back)]
    [InlineData(Right, Forward, Left)]
    [InlineData(Forward, Back, None)]
    [InlineData(Back, Left, None)]
    [InlineData(Left, Right, None)]
    [InlineData(Right, Back, None)]
    public void A_mirror_turns_light_by_a_corner(LaserDirect mirror, LaserDirect arrives, LaserDirect leaves) => Assert.Equal(leaves, LaserBeam.Reflect(mirror, arrives));

    [Theory]
    [InlineData(LaserObjType.In, Forward, false, LaserCastResult.Solved)]
    [InlineData(LaserObjType.In, Right, false, LaserCastResult.NoReciever)]         // it looks the other way
    [InlineData(LaserObjType.In, Forward, true, LaserCastResult.NoReciever)]
    [InlineData(LaserObjType.BlockRed, None, false, LaserCastResult.Block)]
    [InlineData(LaserObjType.BlockBlue, None, false, LaserCastResult.Block)]
    [InlineData(LaserObjType.Out, Forward, false, LaserCastResult.NoReciever)]
    [InlineData(LaserObjType.Column, Forward, false, LaserCastResult.NoReciever)]
    public void Light_ends_at_the_first_thing_in_its_way(LaserObjType kind, LaserDirect faces, bool hidden, LaserCastResult ends)
    {
        Put(LaserObjType.Out, 3, 0, Forward);
        Put(LaserObjType.In, 3, 9, Forward);
        // The piece under test stands between the source at y = 0 and a receiver at 9 that would
        // take the light. Solved therefore means the nearer receiver, and a hidden one still stops
        // the beam.
        Put(kind, 3, 5, faces, hidden);
        // It stands one column beside the beam and must not matter.
        Put(LaserObjType.BlockRed, 4, 2, None);
        LaserBeam.Trace(pieces, steps);
        Assert.Equal(ends, steps[^1].Result);
        // A piece that neither takes nor blocks the light gets no step of its own, which leaves
        // one.
        Assert.Equal(ends == LaserCastResult.NoReciever ? 1 : 2, steps.Count);
    }

    [Fact]
    public void Twelve_mirrors_cost_less_than_a_tenth_of_a_millisecond()
    {
        Put(LaserObjType.Out, 0, 0, Forward);
        // A staircase: a mirror that faces Left turns Back to Right, and one that faces Right
        // turns Right to Back. After six rounds the beam runs down column 6 to the receiver.
        for (int i = 0; i < 6; i++)
        {
            Put(LaserObjType.Column, i, i + 1, Left);           // down, then to the right
            Put(LaserObjType.Column, i + 1, i + 1, Right);      // and down again
        }
        Put(LaserObjType.In, 6, 9, Forward);
        // The best of many rounds counts, as the first ones include compiling and any may be
        // interrupted.
        double best = double.MaxValue;
        for (int i = 0; i < 2000; i++)
        {
            long begins = Stopwatch.GetTimestamp();
            LaserBeam.Trace(pieces, steps);
            best = Math.Min(best, Stopwatch.GetElapsedTime(begins).TotalMilliseconds);
        }
        // The source, twelve mirrors and the receiver make 14 steps.
        Assert.Equal((14, LaserCastResult.Solved), (steps.Count, steps[^1].Result));
        Assert.InRange(best, 0, 0.1);
        TestContext.Current.TestOutputHelper?.WriteLine($"{best:0.0000} ms");
    }

    /// <summary>
    /// Ids count up from 1 in the order of the calls.
    /// </summary>
    private void Put(LaserObjType kind, int x, int y, LaserDirect faces, bool hidden = false) => pieces.Add(new(pieces.Count + 1, new(x, y), kind, faces, hidden));
}
