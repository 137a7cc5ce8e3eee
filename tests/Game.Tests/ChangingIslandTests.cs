/*
 * Checks which resource a thing on a changing island turns into, using small tables made by hand
 * instead of the fixture and its server. Each case builds one thing and one state of the island
 * and compares what ResourceOf returns.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>What grows on an island that is another one each time.</summary>
public sealed class ChangingIslandTests
{
    private const int Island = 300, Width = 40, Bush = 1, Tree = 2, LargeTree = 3, Hut = 4, Ore = 10;

    /// <summary>
    /// Rows 5 and 6 share the island's res_replace_id, 7. Trees, of type 2, stand in both series
    /// and bushes only in that of row 5. The last argument knows no map but Island.
    /// </summary>
    private readonly ChangingIslands islands = new(
        new OrderedDictionary<int, MapResourceConfig>
        {
            [Bush] = new() { id = Bush, type = 1, size_x = 2, size_y = 2 },
            [Tree] = new() { id = Tree, type = 2, size_x = 2, size_y = 2 },
            [LargeTree] = new() { id = LargeTree, type = 2, size_x = 3, size_y = 3 },
            [Hut] = new() { id = Hut, type = 9, size_x = 2, size_y = 2 },
            [Ore] = new() { id = Ore, type = 4, size_x = 2, size_y = 2 },
            [11] = new() { id = 11, type = 4, size_x = 2, size_y = 2 },
            [12] = new() { id = 12, type = 4, size_x = 2, size_y = 2 },
        },
        [new() { id = 5, res_replace_id = 7, series = [1, 2] }, new() { id = 6, res_replace_id = 7, series = [2] }, new() { id = 8, res_replace_id = 1, series = [1] }],
        static id => id == Island ? new() { id = id, res_replace_id = 7 } : null);

    /// <summary>
    /// The sum must not overflow: int.MaxValue + 163 leaves 2 and gives 12, while a wrapped int
    /// would not. A negative remainder is brought back into range: 163 - 999 = -836 leaves -2,
    /// which becomes 1 and gives 11.
    /// </summary>
    [Theory]
    [InlineData(Bush, 1, 1000, 12)]                 // (4 * 40 + 3 + 1000) mod 3 = 2: the last of three
    [InlineData(Bush, 1, 1001, 10)]
    [InlineData(Bush, 1, int.MaxValue, 12)]
    [InlineData(Bush, 1, -999, 11)]
    [InlineData(Tree, 1, 1000, Bush)]               // the later row takes all trees
    [InlineData(LargeTree, 1, 1000, LargeTree)]     // nothing of that type is as large
    [InlineData(Hut, 1, 1000, Hut)]
    [InlineData(Bush, 2, 1000, Bush)]               // of that group nothing is known
    [InlineData(Bush, -1, 1000, Bush)]
    [InlineData(Bush, 0, 1000, Tree)]               // changed by itself
    [InlineData(Bush, 1, 1000, Bush, RIFT_STATUS.LOCKED)]
    [InlineData(Bush, 1, 1000, 12, RIFT_STATUS.REWARDED)]
    [InlineData(Bush, 1, 1000, Bush, RIFT_STATUS.OPENED, 0)]
    public void A_thing_becomes_another_of_its_size(int resource, int group, int time, int expected, RIFT_STATUS status = RIFT_STATUS.OPENED, int map = Island)
    {
        var now = new RiftMapData { MapId = map, Status = status, Time = time };
        now.ReplaceGroups.Add(new() { GroupId = 1, ReplaceRes = { new() { Key = 5, Value = 4 }, new() { Key = 6, Value = 1 } } });
        now.ReplaceSingles.Add(new() { Key = 99, Value = Tree });
        // Place (3, 4) at width 40 makes the 163 of the sums. Id 99 is also the key in
        // ReplaceSingles, yet that entry counts for group 0 only: groups 2 and -1 leave the bush
        // as it is.
        var thing = new MapObject { id = 99, type = OBJECT_TYPE.RESOURCE, resource_id = resource, rift_group_id = group, logic_pos = new(3, 4) };

        Assert.Equal(expected, islands.ResourceOf(thing, Width, now));
    }
}
