/*
 * Builds a small world in which map code runs: tables served from memory, a MapManager for map 2,
 * and the block, fog and grid managers sized to match. The constructor sets these up, and Dispose
 * clears the singletons because the next test would meet them again. Put keeps three places in
 * step, the scene dictionary, the shown object and the grid, and Remove takes an object out of
 * them again.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>A small map made in code: flat ground without fog, and a few rows to put on it.</summary>
public abstract class MapTest : UiTest
{
    /// <summary>
    /// Put derives an object's type from these numbers, so a new one needs an id in the right range
    /// as well as a row in the tables below.
    /// </summary>
    protected const int Bush = 30003, Oak = 30014, Stump = 30099, House = 20001, Fence = 20200, Path = 20201, Cow = 20009, Lighthouse = 20151, Chest = 1, Field = 20018, MineField = 20028;

    protected MapTest(int width, int height) : base(
        [.. Enumerable.Range(1, 9).Select(i => Model($"m_f_pfb{i}", "map_fog_bundle")), Model("thing", "thing")])
    {
        List<string> thing = ["thing", "thing"];
        // A table that is not listed here comes back as an empty byte array.
        TableHost.ReadFile = path => path switch
        {
            "GDS/MapResource.dat" => TableModel.Write(new MapResourceList
            {
                configs =
                {
                    new() { id = Bush, res_name = thing, size_x = 1, size_y = 1, mine_type = 1, unlock_fog = 1, group = 5, output_id = [10084, 10080] },
                    new() { id = Oak, res_name = thing, size_x = 3, size_y = 3, mine_type = 2, unlock_fog = 1, output_id = [10081] },
                    new() { id = Stump, res_name = thing, size_x = 1, size_y = 1 },
                },
            }),
            "GDS/MapBuilding.dat" => TableModel.Write(new MapBuildingList
            {
                configs =
                {
                    new() { id = House, res_name = thing, size_x = 2, size_y = 3, type = (int)BuildType.Worker, mirror_res_name = thing },
                    new() { id = Fence, res_name = thing, size_x = 1, size_y = 3 },
                    new() { id = Path, res_name = thing, size_x = 2, size_y = 2, walkable = true },
                    new() { id = Cow, res_name = thing, size_x = 2, size_y = 2, type = (int)BuildType.Livestock },
                    new() { id = Field, res_name = thing, size_x = 2, size_y = 2, type = (int)BuildType.Plant },
                    new() { id = MineField, res_name = thing, size_x = 2, size_y = 2, type = (int)BuildType.PlantMine },
                    new() { id = Lighthouse, res_name = thing, size_x = 1, size_y = 1, unlock_fog = 1 },
                },
            }),
            "GDS/MapChestModel.dat" => TableModel.Write(new MapChestModelList { configs = { new() { id = Chest, res_name = thing, size_x = 1, size_y = 1 } } }),
            "GDS/MapChest.dat" => TableModel.Write(new MapChestList { configs = { new() { id = 80001, output_id = [10002, 10084] } } }),
            _ => [],
        };
        // Drops tables read earlier, so that the next lookup goes through the reader set above.
        GDSManager.Clear();
        Map = Node.Root.Add<MapManager>();
        Map.CurMapId = 2;
        (Map.GetMapData().width, Map.GetMapData().height) = (width, height);
        Blocks = new byte[width * height];
        BlockManager.Instance.Init(width, height, Blocks);
        // One fog byte covers 4 by 4 cells, so a 24 by 24 map has 6 by 6 of them. Sides should be
        // multiples of 4, as the division drops the rest.
        FogManager.Instance.Init(width / 4, height / 4, new byte[width / 4 * (height / 4)]);
        Grid.Init(width, height);
    }

    protected MapManager Map { get; }
    protected byte[] Blocks { get; }
    protected static MapGridDataManager Grid => MapGridDataManager.Instance;
    protected static FogManager Fog => FogManager.Instance;

    /// <summary>Puts an object on the map and shows it.</summary>
    protected BaseGameObjectData Put(int resource_id, int x, int y, int id = 0, bool shown = true)
    {
        // An id of 0 asks for a fresh one, and an id already in use replaces the older entry in
        // the dictionary. The type cases are tried from left to right: 30003 is a resource, 20001
        // a building, 1 a chest and 101 an actor.
        var data = new BaseGameObjectData
        {
            id = id != 0 ? id : Map.GetUniqueID(), resource_id = resource_id, logic_pos = new(x, y), chest_id = resource_id == Chest ? 80001 : 0,
            type = resource_id switch { >= 30000 => OBJECT_TYPE.RESOURCE, >= 20000 => OBJECT_TYPE.BUILD, < 100 => OBJECT_TYPE.CHEST, _ => OBJECT_TYPE.ACTOR },
        };
        Map.DictSceneObjData[data.id] = data;
        // Without this mBaseGameObject stays unset, which is how a test gets a record that is not
        // shown yet.
        if (shown) Show(data);
        Grid.RegisterObject(data);
        return data;
    }

    protected void Remove(BaseGameObjectData data)
    {
        // The grid comes first, while the record still has its object and its entry.
        Grid.UnRegisterObject(data);
        data.DestoryGameObject(true);
        Map.DictSceneObjData.Remove(data.id);
    }

    public override void Dispose()
    {
        Fog.Clear();
        Grid.Clear();
        BlockManager.Instance.Clear();
        base.Dispose();
        // Cleared once more at the end, so that these few rows do not stay cached for the next
        // test.
        GDSManager.Clear();
        GC.SuppressFinalize(this);
    }

    private static string Model(string name, string bundle) => $"<model name=\"{name}\" bundle=\"{bundle}\"><sprite name=\"body\"/></model>";

    private static void Show(BaseGameObjectData data)
    {
        var node = new Node($"{data.id}", Node.Root);
        // Buildings need their own component; the rest, people included, get the plain one.
        BaseGameObject shown = data.type == OBJECT_TYPE.BUILD ? node.Add<BuildGameObject>() : node.Add<BaseGameObject>();
        shown.Init(data);
        // The record points to the object once Init is through.
        data.mBaseGameObject = shown;
    }
}
