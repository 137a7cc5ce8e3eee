/*
 * Runs GDSManager.Check over hand-made tables and looks at its verdict, where true means that a
 * fault was found. Check writes each list to the file named after its type, has GDSManager load
 * the tables and passes the verdict on. A path that nobody has written reads as an empty table, so
 * a case meets only its own rows. The hooks of TableHost and the loaded tables are static, which
 * is why Dispose puts them back after each case.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The tables' checks of themselves, over tables that hold only what each case puts in.</summary>
public sealed class TableCheckTests : IDisposable
{
    private readonly Dictionary<string, byte[]> files = [];
    private readonly List<string> assets = [];

    public TableCheckTests()
    {
        TableHost.ReadFile = path => files.GetValueOrDefault(path, []);
        // Refuses only an asset whose first part is exactly "lost"; true lets it pass.
        TableHost.CheckAsset = (id, asset, table) =>
        {
            assets.Add($"{table} {id}: {string.Join('/', asset)}");
            return asset[0] != "lost";
        };
    }

    public void Dispose()
    {
        GDSManager.Clear();
        TableHost.ReadFile = _ => null;
        TableHost.CheckAsset = (_, _, _) => true;
    }

    private bool Check(params object[] lists)
    {
        // ItemList goes to GDS/Item.dat, as the last four letters of the type name are cut off. A
        // second list of the same type would replace the first.
        foreach (var list in lists)
            files[$"GDS/{list.GetType().Name[..^"List".Length]}.dat"] = TableModel.Write(list);
        GDSManager.Init();
        return GDSManager.Check();
    }

    [Fact]
    public void Tables_that_fit_pass()
    {
        Assert.False(GDSManager.Check());
        Assert.False(Check(
            new NPCList { configs = [new() { id = 101 }] },
            new MapList { configs = [new() { id = 1, player_id = 101 }] },
            new MapChestModelList { configs = [new() { id = 1, res_name = ["chest", "chest"] }] },
            new StoryList { configs = [new() { id = 70001, change_to_id = [30001, 0], chest_model_id = [0] }] },
            new MapResourceList { configs = [new() { id = 30001 }] },
            new MapBuildingCostList { configs = [new() { id = 4 }] },
            new MapBuildingList
            {
                configs =
                [
                    // what is made from 90000 on is no row, and steps by level take the place of steps by copy
                    new() { id = 20001, compose_item_id = [0, 90001], level_stage_cost = [new() { Items = [4] }], stage_cost = [new() { Items = [0] }] },
                ],
            }));
    }

    /// <summary>
    /// Each list is loaded alone, so an id such as 5 points to a row that no table holds. A zero
    /// passes in a story's change_to_id but is a fault in a chest's output_id.
    /// </summary>
    public static TheoryData<object> Faults =>
    [
        new MapList { configs = [new() { id = 1 }] },
        new MapBuildingList { configs = [new() { id = 20001, stage_cost = [new() { Items = [0] }] }] },
        new MapBuildingList { configs = [new() { id = 20001, change_to_id = [5] }] },
        new MapResourceList { configs = [new() { id = 30001, output_id = [5] }] },
        new MapChestList { configs = [new() { id = 80001, output_id = [0] }] },
        new MapChestModelList { configs = [new() { id = 1 }] },
        new MapCropsModelList { configs = [new() { id = 1, res_name = [new() { Items = ["lost", "a"] }] }] },
        new ItemList { configs = [new() { id = 1, icon = ["lost", "a"] }] },
        new StoryList { configs = [new() { id = 70001, chest_model_id = [5] }] },
    ];

    [Theory]
    [MemberData(nameof(Faults))]
    public void A_fault_is_found(object list) => Assert.True(Check(list));

    [Fact]
    public void Every_row_is_looked_at_and_none_is_changed()
    {
        Check(new ItemList { configs = [new() { id = 1, icon = ["Lost", "a"] }, new() { id = 2, icon = ["ItemIcon", "B"] }, new() { id = 3 }] });
        // Row 3 has no icon and raises no question. The hook gets the names in lower case, while
        // the row itself keeps its capitals.
        Assert.Equal(["Item 1: lost/a", "Item 2: itemicon/B"], assets);
        Assert.Equal("ItemIcon", ItemConfig.GetRow(2)!.icon[0]);
    }
}
