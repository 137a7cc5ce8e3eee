/*
 * Tests the grid that knows what stands on which cell, on a map of 12 by 12. Registering a thing
 * claims the cells of its footprint, and from that come the block type of a cell, the order of
 * drawing and the corners that close for path finding. A cell has one owner, and others on it are
 * kept as that owner's guests. The path grid works on corners between cells, not on cells. Blocks
 * written directly and changed fog are looked at again by Grid.Update.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class MapGridTests() : MapTest(12, 12)
{
    [Fact]
    public void A_cell_belongs_to_who_came_first_but_animals_make_way()
    {
        var house = Put(House, 2, 2);
        // The house covers x 2 to 3 and y 2 to 4, so the bush falls on its ground and becomes a
        // guest.
        var bush = Put(Bush, 3, 4);
        Assert.Same(house, Grid.GetRegistObj(3, 4));
        Assert.Contains(bush, house.GetAllRegister());
        Assert.Null(Grid.GetRegistObj(4, 2));

        var cow = Put(Cow, 6, 6);
        Assert.Equal(BlockType.None, Grid.GetGridBlockType(6, 6));
        Assert.Null(Grid.GetRegistObj(7, 6));
        var fence = Put(Fence, 6, 6);
        Assert.Same(fence, Grid.GetRegistObj(6, 6));
        Assert.Contains(cow, fence.GetAllRegister());
        // The fence is three cells long in y, from 6 to 8.
        Assert.Equal(BlockType.BuildingOrRes, Grid.GetGridBlockType(6, 8));
    }

    [Fact]
    public void What_is_turned_or_moved_leaves_its_old_ground()
    {
        var house = Put(House, 2, 2);
        // Has to come before the turn, because the footprint follows from the rotation: afterwards
        // the old cell (2, 4) would no longer be part of it.
        Grid.UnRegisterObject(house);
        house.SetRotate(OBJ_ROTATE.RIGHT);
        Grid.RegisterObject(house);
        Assert.Equal(new Cell(3, 2), house.GetSize());
        Assert.Equal((BlockType.BuildingOrRes, BlockType.None), (Grid.GetGridBlockType(4, 3), Grid.GetGridBlockType(2, 4)));

        house.SetLogicPosition(new(10, 11), updateRegister: true);
        Assert.Equal((null, house), (Grid.GetRegistObj(2, 2), Grid.GetRegistObj(11, 11)));
        // Part of the house now hangs over the edge. Only cells on the map are registered; x 12
        // stays hard rock without an owner.
        Assert.Equal((BlockType.HardBlock, null), (Grid.GetGridBlockType(12, 11), Grid.GetRegistObj(12, 11)));
    }

    [Fact]
    public void Rock_fog_and_objects_show_in_this_order_after_a_full_look()
    {
        Fog.SetFog(1, 1, true, false, false);
        // The array is indexed x + y * 12, so (12, 3) and (0, 4) would both be 48. Hence the
        // bounds have to be checked before the index is used.
        Blocks[4 + 4 * 12] = 7;
        var bush = Put(Bush, 5, 5);
        Grid.Update();
        Assert.Equal((BlockType.HardBlock, BlockType.Fog, BlockType.BuildingOrRes), (Grid.GetGridBlockType(4, 4), Grid.GetGridBlockType(4, 5), Grid.GetGridBlockType(5, 5)));

        Remove(bush);
        Grid.Update();
        Assert.Equal(BlockType.Fog, Grid.GetGridBlockType(5, 5));
        // a column too far is no cell of the next row
        Assert.True(BlockManager.Instance.IsBlock(12, 3) && BlockManager.Instance.IsBlock(-1, 4) && !BlockManager.Instance.IsBlock(0, 4));
    }

    [Fact]
    public void Objects_are_drawn_after_all_that_lies_behind_them()
    {
        var (near, far, low) = (Put(Bush, 5, 3), Put(Bush, 3, 0), Put(Bush, 4, 0));
        var oak = Put(Oak, 2, 5);
        var left = Put(Bush, 3, 2);
        var path = Put(Path, 8, 8);
        var guest = Put(Stump, 3, 6);
        List<BaseGameObjectData> standing = [], walkable = [];
        Grid.ScanSort(standing, walkable);
        // Larger x lies farther back and is drawn first, and within one x the smaller y comes
        // first: (5, 3), (4, 0), (3, 0), (3, 2). The stump follows the oak.
        Assert.Equal([near, low, far, left, oak, guest], standing);
        Assert.Equal([path], walkable);
    }

    [Fact]
    public void Who_shared_a_cell_keeps_its_place_among_the_others_when_they_walk_on()
    {
        // The first cow owns the cell and the other two are its guests. Once moved they must be
        // sorted by their own places, x 9 before 8 before 5.
        BaseGameObjectData[] herd = [Put(Cow, 5, 3), Put(Cow, 5, 3), Put(Cow, 5, 3)];
        herd[2].SetLogicPosition(new(8, 3), updateRegister: true);
        herd[1].SetLogicPosition(new(9, 3), updateRegister: true);
        List<BaseGameObjectData> standing = [];
        Grid.ScanSort(standing, []);
        Assert.Equal([herd[1], herd[2], herd[0]], standing);
    }

    [Theory]
    [InlineData(6, 6, true)]    // inside a house
    [InlineData(5, 6, false)]    // along its edge
    [InlineData(9, 6, true)]    // a fence has no inside, but nobody walks through
    [InlineData(9, 7, true)]
    [InlineData(9, 8, false)]
    [InlineData(2, 2, false)]    // a path
    [InlineData(0, 11, true)]    // rock at the map's edge
    [InlineData(1, 10, false)]    // rock on one side only
    public void A_corner_is_closed_when_one_thing_lies_all_around_it(int x, int y, bool closed)
    {
        // Corner (x, y) is where the cells (x - 1, y - 1) to (x, y) meet. The house covers x 5 to
        // 6 and y 5 to 7, so corner (6, 6) has it on four sides, but (5, 6) only on two. The fence
        // closes the corners between its own cells, not the one at its end, (9, 8).
        Put(House, 5, 5);
        Put(Fence, 9, 5);
        Put(Path, 1, 1);
        Blocks[0 + 10 * 12] = Blocks[0 + 11 * 12] = 1;
        Grid.Update();
        Assert.Equal(closed, Grid.AStar_Grid.IsBlock(x, y));

        // what happens beside it changes nothing
        Remove(Put(Bush, 8, 6));
        Assert.Equal(closed, Grid.AStar_Grid.IsBlock(x, y));
    }

    [Fact]
    public void Ways_go_around_what_stands_there_and_never_between_two_closed_corners()
    {
        Assert.Equal([(3, 3), (4, 3), (5, 3), (6, 3)], Way(3, 3, 6, 3));
        // one free side is enough for a step askew, and the cheaper way to a corner counts, also when it is found later
        Grid.AStar_Grid.SetBlock(4, 7, true);
        Assert.Equal([(4, 6), (5, 7), (5, 8)], Way(4, 6, 5, 8));
        Assert.Equal([(3, 3), (3, 4), (3, 5), (3, 6), (3, 7), (4, 8), (4, 9)], Way(3, 3, 4, 9));
        Grid.AStar_Grid.SetBlock(4, 7, false);
        // A wall at x 6 from y 0 to 10, which leaves (6, 11) as the nearest gap.
        for (int y = 0; y < 11; y++) Grid.AStar_Grid.SetBlock(6, y, true);
        var around = Way(4, 5, 8, 5)!;
        Assert.Equal(((4, 5), (8, 5)), (around[0], around[^1]));
        Assert.Contains((6, 11), around);

        // along the edge of the map too
        foreach (var (x, y) in new[] { (1, 0), (0, 1), (2, 1), (1, 2) }) Grid.AStar_Grid.SetBlock(x, y, true);
        // From (0, 0) both straight steps are closed, and the step to (1, 1) would squeeze between
        // them.
        Assert.Null(Way(0, 0, 3, 3));
        // No way is found to a closed corner, nor in the next check to one off the map.
        Assert.Null(Way(3, 3, 1, 0));
        Assert.Null(Way(3, 3, 13, 3));
    }

    private static List<(int, int)>? Way(int x, int y, int x_end, int y_end) => Grid.AStar_Grid.FindPath(x, y, x_end, y_end)?.ConvertAll(it => (it.x, it.y));
}
