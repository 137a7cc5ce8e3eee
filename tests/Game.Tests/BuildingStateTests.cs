/*
 * Checks how MapBuildingManager keeps the progress of buildings that grow with what is brought to
 * them. The constructor gives the house a row with three thresholds and leaves the fence without
 * one, and Tell sends progress as the server would. The tests then read back steps and claimed
 * rewards.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>What the server tells of buildings that grow with what is brought to them.</summary>
public sealed class BuildingStateTests : MapTest
{
    private readonly int lantern, other;

    public BuildingStateTests() : base(8, 8)
    {
        var read = TableHost.ReadFile;
        TableHost.ReadFile = path => path == "GDS/GloballySharedResource.dat"
            ? TableModel.Write(new GloballySharedResourceList { configs = { new() { id = House, cost_num = [100, 300, 600] } } }) : read(path);
        Table.ClearAll();
        (lantern, other) = (Put(House, 0, 0).id, Put(Fence, 4, 4).id);
    }

    private static MapBuildingManager Known => MapBuildingManager.Instance;

    /// <summary>
    /// The thresholds are 100, 300 and 600, and reaching one exactly counts: 99 gives 0, 100 gives
    /// 1, 599 gives 2. Far beyond the last it stays at 3.
    /// </summary>
    [Theory]
    [InlineData(99, 0)]
    [InlineData(100, 1)]
    [InlineData(599, 2)]
    [InlineData(9999, 3)]
    public void Steps_are_reached_one_by_one(int progress, int steps)
    {
        Tell(Map.CurMapId, lantern, progress);
        Assert.Equal(steps, Known.GetGlobalResourceStatus(lantern));
        Tell(Map.CurMapId, other, progress);
        // The fence has no row of thresholds, so no amount of progress gives it a step.
        Assert.Equal(0, Known.GetGlobalResourceStatus(other));
    }

    [Fact]
    public void What_is_claimed_stays_so_until_another_map_is_told_of()
    {
        Tell(Map.CurMapId, lantern, 300, 0);
        Tell(Map.CurMapId, other, 300);
        Tell(Map.CurMapId, lantern, 400);
        // The last message came with an empty list of claims, yet the claim on step 0 from the
        // first one is kept.
        Assert.Equal([0], Known.GetGlobalResourceInfo(lantern)!.ClaimedIndexs!);

        // News of another map drops what was known of this one, even of the fence, which the
        // message does not name.
        Tell(Map.CurMapId + 1, lantern, 900);
        Assert.Equal((0, null), (Known.GetGlobalResourceStatus(lantern), Known.GetGlobalResourceInfo(other)));
        Known.RpSnowManData(new());
        Assert.Null(Known.GetGlobalResourceInfo(lantern));
    }

    private static void Tell(int map_id, int item, int progress, params int[] claimed) =>
        Known.RpSnowManData(new() { GloballyResources = { new() { MapId = map_id, ItemId = item, Progress = progress, ClaimedIndexs = claimed } } });
}
