/*
 * Checks which picture names BuildGameObject.GetResName picks from status, rotation, the plan
 * switch and what was brought. The constructor lays its own two tables over those of MapTest, and
 * the theory puts one building on the map per row and sets its state by hand. Four buildings
 * differ in which columns they fill, so that each stands for another branch of the choice.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Which picture a building shows on the map.</summary>
public sealed class BuildingModelTests : MapTest
{
    private const int Hut = 20001, Cart = 20002, Shrine = 20003, Lantern = 20004;

    public BuildingModelTests() : base(8, 8)
    {
        // There are two stages, so status 1 shows "one", status 2 shows "two" and status 3 finds
        // nothing and falls back to the building's own picture.
        List<PBstringArray> stages = [new() { Items = ["one", "one"] }, new() { Items = ["two", "two"] }];
        // The reader of the base class is kept before it is replaced. The new one hands it every
        // other path, and the map still finds its tables.
        var read = TableHost.ReadFile;
        TableHost.ReadFile = path => path switch
        {
            "GDS/MapBuilding.dat" => TableModel.Write(new MapBuildingList
            {
                configs =
                {
                    new() { id = Hut, res_name = ["hut", "hut"], mirror_res_name = ["tuh", "tuh"], stage_cost = { new() }, stage_res_name = stages, simple_mirror_res_name = ["plan", "plan"] },
                    new() { id = Cart, res_name = ["cart", "cart"], type = (int)BuildType.Decorate, stage_res_name = stages },
                    new() { id = Shrine, res_name = ["shrine", "shrine"], stage_res_name = stages, simple_res_name = ["plan", "plan"] },
                    new() { id = Lantern, res_name = ["lantern", "lantern"], type = (int)BuildType.MakeSnowman, stage_res_name = stages },
                },
            }),
            "GDS/GloballySharedResource.dat" => TableModel.Write(new GloballySharedResourceList { configs = { new() { id = Lantern, cost_num = [5] } } }),
            _ => read(path),
        };
        Table.ClearAll();
    }

    /// <summary>
    /// The shrine has stage pictures but neither a stage cost nor the type Decorate, so status 2
    /// changes nothing. Turned, at status 0, it shows its own picture even in the plan.
    /// </summary>
    [Theory]
    [InlineData(Hut, 0, false, false, "hut")]
    [InlineData(Hut, 0, true, false, "tuh")]
    [InlineData(Hut, 2, true, false, "two")]
    [InlineData(Hut, 3, false, false, "hut")]        // no picture for this step
    [InlineData(Hut, 1, false, true, "plan")]        // the plan's other side stands in
    [InlineData(Cart, 2, false, false, "two")]       // decorated, though it has no steps to pay
    [InlineData(Shrine, 2, false, false, "shrine")]
    [InlineData(Shrine, 0, true, true, "shrine")]
    [InlineData(Lantern, 1, false, false, "one")]    // by what was brought, not by its status
    public void It_shows_how_far_it_has_come(int building, int status, bool turned, bool simple, string model)
    {
        var data = Put(building, 0, 0, shown: false);
        (data.status, data.rotate) = (status, turned ? OBJ_ROTATE.RIGHT : OBJ_ROTATE.LEFT);
        data.SetSimpleShow(simple);
        // Progress 7 has passed the single step at 5, so one step is reached and the first stage
        // is due.
        if (building == Lantern) MapBuildingManager.Instance.RpSnowManData(new() { GloballyResources = { new() { MapId = Map.CurMapId, ItemId = data.id, Progress = 7 } } });
        Assert.Equal([model, model], BuildGameObject.GetResName(data));
    }
}
