/*
 * Checks which object the map's lookups choose when several would do: by resource, group, output
 * item, chest, cell or crop. A test lays out objects with Put, which enters them in the scene
 * dictionary and on the grid, then asks MapManager and compares the very record returned. The
 * managers are singletons, so the tests lean on MapTest to set up and clear them.
 */
namespace QuayMeadow.Game.Tests;

public sealed class MapQueryTests() : MapTest(24, 24)
{
    [Fact]
    public void The_nearest_counts_and_of_equally_near_ones_the_first()
    {
        // Counted from cell (0, 0), the next two bushes are both 5 away in a straight line and
        // this one 9, so being put down first does not help it.
        Put(Bush, 9, 0);
        var (first, second) = (Put(Bush, 3, 4), Put(Bush, 4, 3));
        Assert.Same(first, Map.GetObjectDataByResourceID(Bush, false, out var all));
        Assert.Equal(3, all.Count);

        second.status = 1;
        second.mine_sub_task_id = 50018;
        Assert.Same(second, Map.GetObjectDataByResourceID(Bush, false, out _, is_find_unfinish: true));
        Assert.Same(second, Map.GetObjectDataByResourceID(Bush, false, out _, sub_task_id: 50018));
        Assert.Null(Map.GetObjectDataByResourceID(Oak, false, out all));
        Assert.Empty(all);
    }

    /// <summary>A person, and something that nobody clears.</summary>
    [Theory]
    [InlineData(101)]
    [InlineData(Stump)]
    public void Nobody_is_led_to_what_is_hidden_behind_something_else_unless_all_else_is_far_away(int before)
    {
        Put(before, 5, 5);
        var (behind, free) = (Put(Bush, 6, 4), Put(Bush, 8, 8));
        // The bush at (6, 4) is nearer to (0, 0), yet (8, 8) wins while something stands at (5,
        // 5).
        Assert.Same(free, Map.GetObjectDataByResourceID(Bush, false, out _));
        // The grid is left as it was, so the distance must come from logic_pos.
        free.logic_pos = new(23, 23);
        Assert.Same(behind, Map.GetObjectDataByResourceID(Bush, false, out _));
    }

    [Fact]
    public void What_lies_in_fog_is_found_only_on_demand_and_first_only_on_demand()
    {
        // A fog block is 4 cells wide, so block (5, 5) covers cells 20 to 23 both ways and hides
        // the last two.
        var (open, hidden, deeper) = (Put(Bush, 1, 0), Put(Bush, 20, 20), Put(Bush, 23, 23));
        Fog.SetFog(5, 5, true, false, false);
        Assert.Same(open, Map.GetResourceByGroup(5, false, out var all));
        Assert.Equal([open.mBaseGameObject!], all);
        Assert.Same(open, Map.GetResourceByGroup(5, true, out _));
        Assert.Same(hidden, Map.GetResourceByGroup(5, true, out all, _goto_fog_first: true));
        Assert.Equal(3, all.Count);
        Assert.Same(deeper, Map.GetGameObjectData(deeper.id));
    }

    [Fact]
    public void An_item_comes_from_what_yields_it_first_of_all_and_from_any_chest_that_holds_it()
    {
        var chest = Put(Chest, 9, 9);
        Put(Bush, 1, 1);
        Assert.Same(chest, Map.GetObjectDataByOutputItem(10002, false, out _));
        // The bush row yields 10084 first and 10080 second, so 10080 finds nothing.
        Assert.Null(Map.GetObjectDataByOutputItem(10080, false, out _));
        Assert.Equal(Bush, Map.GetObjectDataByOutputItem(10084, false, out _)!.resource_id);
        Assert.Null(Map.GetChestObjDataByChestOutputId(10084, false, out _));
        Assert.Same(chest, Map.GetChestObjDataByChestID(80001, false, out _));
    }

    [Fact]
    public void Who_stands_on_a_cell_counts_unless_one_can_walk_over_it()
    {
        // The path covers cells 2 to 3 both ways, so (3, 3) lies on it; the house is 2 by 3 with
        // (9, 10) as its far corner.
        Put(Path, 2, 2);
        var house = Put(House, 8, 8);
        var person = Put(101, 1, 1);
        Assert.Equal((-1, -1, house.id, -1), (Map.GetRegistObjNotPlayer(3, 3), Map.GetRegistObjNotPlayer(1, 1), Map.GetRegistObjNotPlayer(9, 10), Map.GetRegistObjNotPlayer(5, 5)));
        Assert.Same(person, Map.GetActorObjectData(101));
        Assert.Equal((1, 0), (Map.GetBuildingFinishCountByResourceId(House), Map.GetBuildingCountByResourceId(Cow)));
    }

    [Fact]
    public void Only_fields_that_still_grow_are_told()
    {
        var (ripe, growing) = (Put(Field, 2, 2), Put(Field, 6, 6));
        // This third field has no crop data, and a crop whose EndTime equals now is already ripe,
        // which leaves one.
        Put(Field, 10, 10);
        int now = TimeManager.Instance.GetServerTime();
        CropsDataManager.Instance.UpdateCropsData(new() { ItemId = ripe.id, CropId = 10030, EndTime = now });
        CropsDataManager.Instance.UpdateCropsData(new() { ItemId = growing.id, CropId = 10030, EndTime = now + 60 });
        Assert.Equal([growing], Map.GetPlantGameObjectList(Field));
    }
}
