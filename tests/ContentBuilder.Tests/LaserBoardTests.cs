/*
 * Proves by trying that each laser board has exactly one solution and is not solved at the start.
 * Maps yields a test case for each row of the LaserConfig table. The test collects the pieces from
 * the drawn map, traces the light once as they stand, and then once for every arrangement of the
 * mirrors.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder.Tests;

public sealed class LaserBoardTests
{
    private static readonly Source[] sources = Source.ReadAll(TableContentTests.Content);

    public static TheoryData<int> Maps => [.. TableSource.Read<LaserConfig>(sources).Rows.Keys.Cast<int>()];

    /// <summary>Tries all ways in which the mirrors can stand. Those that have to be polished first stand there, too.</summary>
    [Theory]
    [MemberData(nameof(Maps))]
    public void Light_finds_its_way_in_one_way_alone_and_not_from_the_start(int map)
    {
        var row = (LaserConfig)TableSource.Read<LaserConfig>(sources).Rows[map].Row;
        List<LaserPiece> pieces =
        [
            ..
            from thing in MapThings.Of(map, new MapKinds(sources), sources).All
            let kind = row.KindOf(thing.Row)
            where kind != LaserObjType.None
            select new LaserPiece(thing.Object.id, thing.Object.logic_pos, kind, row.FacingOf(thing.Row), false),
        ];
        List<LaserStep> steps = [];
        // Has to come before the search, which overwrites entries of pieces.
        Assert.False(Arrives());

        int[] mirrors = [.. Enumerable.Range(0, pieces.Count).Where(i => pieces[i].Kind is LaserObjType.Column or LaserObjType.BlockBlue)];
        // Each mirror takes two bits of way, so two mirrors give 16 ways. Way 6 is 0110 in bits:
        // the first mirror reads 2 and gets direction 3, the second reads 1 and gets direction 2.
        int ways = Enumerable.Range(0, 1 << (2 * mirrors.Length)).Count(way =>
        {
            foreach (int i in mirrors)
            {
                pieces[i] = pieces[i] with { Kind = LaserObjType.Column, Direct = (LaserDirect)(1 + (way & 3)) };
                way >>= 2;
            }
            return Arrives();
        });
        Assert.Equal(1, ways);

        bool Arrives()
        {
            LaserBeam.Trace(pieces, steps);
            return steps[^1].Result == LaserCastResult.Solved;
        }
    }
}
