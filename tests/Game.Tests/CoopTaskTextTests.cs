/*
 * Checks the sentence and the picture that OrderCoopConfig gives for several types of task, using
 * small tables written in memory. The constructor points the hooks of TableHost at them, empties
 * the table cache and then builds the map from items to the buildings that make them. That order
 * matters, as the map is drawn from the tables just read. Dispose undoes it, because the hooks and
 * caches are static and would reach into other tests.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>What a cooperative's task says and shows.</summary>
public sealed class CoopTaskTextTests : IDisposable
{
    private const int Bread = 10105, Driftwood = 10081, Bakery = 20004, Birch = 30012;

    public CoopTaskTextTests()
    {
        // A table that is not listed comes back as an empty array and so has no rows, while
        // Dispose goes back to null, which means no file.
        TableHost.ReadFile = static path => path switch
        {
            "GDS/i18n.dat" => TableModel.Write(new i18nList
            {
                configs =
                {
                    Text("bread", "Bread"), Text("wood", "Wood"), Text("bakery", "Bakery"), Text("birch", "Birch"),
                    Text("complete.description.composite", "Make {1} at the {0}."), Text("complete.description.output", "Collect {0}."),
                    Text("complete.description.order", "Fill orders."), Text("complete.description.collection", "Clear {0}."),
                },
            }),
            "GDS/Item.dat" => TableModel.Write(new ItemList
            {
                configs = { new() { id = Bread, name = "bread", icon = ["itemicon", "loaf"] }, new() { id = Driftwood, name = "wood", icon = ["itemicon", "log"] } },
            }),
            "GDS/MapBuilding.dat" => TableModel.Write(new MapBuildingList
            {
                configs = { new() { id = Bakery, name = "bakery", icon = ["itemicon", "oven"], compose_item_id = [Bread] }, new() { id = 20007, compose_item_id = [Bread] } },
            }),
            "GDS/MapResource.dat" => TableModel.Write(new MapResourceList { configs = { new() { id = Birch, name = "birch", icon = ["itemicon", "tree"] } } }),
            _ => [],
        };
        TableHost.Text = UtilsFunc.I18n;
        // Takes the first maker. Two buildings make Bread, and the Bakery is the one expected;
        // nobody makes Driftwood, so the result is null and the sentence becomes the error text.
        TableHost.MakerOf = static item => TaskDataManager.Instance.GetOutputBuilding(item)?[0];
        Table.ClearAll();
        MapBuildingConfig.Init();
        TaskDataManager.Instance.InitItemOutputMap();
    }

    public void Dispose()
    {
        Session.TearDown();
        TableHost.ReadFile = static _ => null;
        Table.ClearAll();
    }

    /// <summary>
    /// Type 6 takes its words and picture from tmp_id, here Birch, and not from the target. Type 9
    /// shows its bare key because the table has no such text. Type 10 has no sentence at all and a
    /// fixed picture.
    /// </summary>
    [Theory]
    [InlineData(1, Bread, 0, "Make Bread at the Bakery.", "loaf")]
    [InlineData(1, Driftwood, 0, "产出错误", "log")]     // nobody makes it
    [InlineData(3, Bread, 0, "Collect Bread.", "loaf")]
    [InlineData(4, Bakery, 0, "Fill orders.", "oven")]
    [InlineData(6, Bakery, Birch, "Clear Birch.", "tree")]
    [InlineData(9, Bakery, 0, "co-op_activities.128", "oven")]
    [InlineData(10, Bakery, 0, null, "555")]
    public void Each_kind_of_task_has_a_sentence_and_a_picture(int type, int target, int resource, string? sentence, string picture)
    {
        var task = new OrderCoopConfig { type = type, target_id = target, tmp_id = resource };

        Assert.Equal(sentence, task.GetDesc());
        Assert.Equal(["itemicon", picture], task.GetIcon());
    }

    private static i18nConfig Text(string id, string en) => new() { id = id, en = en };
}
