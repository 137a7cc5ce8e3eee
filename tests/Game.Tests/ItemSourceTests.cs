/*
 * Feeds small building and resource tables to the loader through TableHost.ReadFile and checks the
 * maps from item to source that TaskDataManager builds from them. The order matters: ReadFile is
 * set first, GDSManager.Init loads the tables, and InitItemOutputMap reads them. These tables are
 * static state, so Dispose clears them and takes the reader away.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Which buildings make an item, and which resources yield it.</summary>
public sealed class ItemSourceTests : IDisposable
{
    private const int Wheat = 10030, Prize = 10700, Fodder = 10254;

    private readonly TaskDataManager tasks = new();

    public ItemSourceTests() => TableHost.ReadFile = static path => path switch
    {
        "GDS/MapBuilding.dat" => TableModel.Write(new MapBuildingList
        {
            configs =
            {
                new() { id = 20009 },
                new() { id = 20003, compose_item_id = [Wheat, Fodder, Wheat] },
                new() { id = 20010, compose_item_id = [Fodder] },
                new() { id = 20050, compose_item_id = [Prize, Wheat], type = (int)BuildType.Lottery },
            },
        }),
        "GDS/MapResource.dat" => TableModel.Write(new MapResourceList { configs = { new() { id = 30002, output_id = [Wheat, Wheat] }, new() { id = 30001, output_id = [Wheat] } } }),
        _ => [],
    };

    public void Dispose()
    {
        GDSManager.Clear();
        TableHost.ReadFile = static _ => null;
    }

    [Fact]
    public void Each_source_counts_once_however_often_the_tables_load()
    {
        // Loads twice on the same manager, as a map that is only added to would then name its
        // sources twice.
        for (int start = 0; start < 2; start++)
        {
            GDSManager.Init();
            tasks.InitItemOutputMap();
        }
        // Wheat stands twice in the row of 20003 and counts once; the lottery 20050 lists it too
        // and is left out.
        Assert.Equal([20003], tasks.GetOutputBuilding(Wheat)!.Select(it => it.id));
        // 20009 names no products, yet it is a source of Fodder and comes last, though its row is
        // the first.
        Assert.Equal([20003, 20010, 20009], tasks.GetOutputBuilding(Fodder)!.Select(it => it.id));
        Assert.Equal([30002, 30001], tasks.GetMapResourceIDsByOutput(Wheat)!);
        Assert.Null(tasks.GetMapResourceIDsByOutput(Prize));
        // a prize is no product: nobody has to build anything for it
        Assert.Equal((null, true, false), (tasks.GetOutputBuilding(Prize), tasks.CanOutputByID(Prize), tasks.CanOutputByID(Wheat)));
    }
}
