/*
 * Feeds TableBuilder.Build with tables written as JSON strings and checks the two things that come
 * out: the .dat files, read again through TableModel, and the mistakes told through the callback.
 * The Build helper gathers these mistakes in a list that starts empty for each test case, since
 * xunit makes a new instance of the class every time. A test then either expects the list to stay
 * empty and looks at the rows, or compares the lines in it.
 */
using System.Text;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder.Tests;

public sealed class TableBuilderTests
{
    private readonly List<string> mistakes = [];

    /// <summary>
    /// The only texts are the name and description of item 7 and the general x, so other rows must
    /// use x to find a text. Mistakes are kept as file:line: mistake, without the folder.
    /// </summary>
    private Dictionary<string, byte[]> Build(params (string Table, string Rows)[] tables) => TableBuilder.Build(
        tables.ToDictionary(it => $"content/tables/{it.Table}.json", it => Encoding.UTF8.GetBytes(it.Rows)),
        new[] { "item.name.7", "item.desc.7", "x" }.ToDictionary(static key => key, static key => new i18nConfig { id = key }),
        (file, line, mistake) => mistakes.Add($"{Path.GetFileName(file)}:{line}: {mistake}"));

    [Fact]
    public void Every_kind_of_column_arrives_in_the_game()
    {
        // The rows give each other's ids a target: the building's stages cost 4, and cost 4 takes
        // item 7.
        var files = Build(
            ("Item", """
                [
                  // comments and a last comma are welcome
                  { "id": 7, "type": 2 },
                ]
                """),
            ("MapBuildingCost", """[{ "id": 4, "cost_ids": [7], "cost_nums": [3], "desc": "x" }]"""),
            ("MapBuilding", """
                [{ "id": 20001, "name": "x", "desc": "x", "walkable": true, "stage_cost": [[4, 4], [4]], "stage_res_name": [["a", "b"]] }]
                """),
            ("MapResource", """
                [{ "id": 30001, "name": "x", "desc": "x", "time_res_name": [{ "time": 60, "b_name": "a", "a_name": "b" }] }]
                """));

        Assert.Empty(mistakes);
        var item = Assert.Single(TableModel.Read<ItemList>(files["GDS/Item.dat"]).configs);
        // Row 7 has no name column, so the key item.name.7 is made from its id. The icon and the
        // building's res_name are filled in from the id as well.
        Assert.Equal(("item.name.7", 2), (item.name, item.type));
        Assert.Equal(["itemicon", "7"], item.icon);
        var building = Assert.Single(TableModel.Read<MapBuildingList>(files["GDS/MapBuilding.dat"]).configs);
        Assert.True(building.walkable);
        Assert.Equal([4, 4], building.stage_cost[0].Items);
        Assert.Equal(["a", "b"], building.stage_res_name[0].Items);
        Assert.Equal(["b20001", "b20001"], building.res_name);
        var resource = Assert.Single(TableModel.Read<MapResourceList>(files["GDS/MapResource.dat"]).configs);
        Assert.Equal((60, "b"), (resource.time_res_name[0].time, resource.time_res_name[0].a_name));
        Assert.Empty(files["GDS/Story.dat"]);    // nobody has written it yet
    }

    [Theory]
    [InlineData("Item", """{ "id": 7, "colour": 1 }""", "there is no column colour")]
    [InlineData("Item", """{ "id": 7, "type": "2" }""", "type must be a whole number, not \"2\"")]
    [InlineData("Item", """{ "id": 7, "type": 3000000000 }""", "type must be a whole number, not 3000000000")]
    [InlineData("Item", """{ "id": 7, "details": null }""", "details must be a text, not null")]
    [InlineData("Item", """{ "id": 7, "type": 2, "type": 3 }""", "type stands there twice")]
    [InlineData("Item", """{ "id": 7 }, { "id": 7 }""", "there is another row 7")]
    [InlineData("Item", """{ "id": 8, "name": "x" }""", "desc: there is no text item.desc.8")]
    [InlineData("Bomb", """{ "id": 1, "cost_id": 9 }""", "cost_id: there is no Item 9")]
    [InlineData("ItemGift", """{ "id": 1, "reward_ids": [9], "reward_nums": [1] }""", "reward_ids: there is no Item or MapBuilding or MapChest 9")]
    [InlineData("MapBuildingCost", """{ "id": 1, "desc": "x", "cost_nums": [1] }""", "cost_nums must be as long as cost_ids")]
    [InlineData("Map", """{ "id": 1, "name": "x", "desc": "x" }""", "player_id: there is no NPC 0")]
    [InlineData("Laboratory", """{ "buff_id": 1, "name": "x", "desc": "x", "cost": [{ "item_id": 9 }] }""", "cost: item_id: there is no Item 9")]
    [InlineData("MapBuilding", """{ "id": 1, "name": "x", "desc": "x", "type": 99 }""", "type: there is no BuildType 99")]
    [InlineData("Laboratory", """{ "buff_id": 1, "name": "x", "desc": "x", "cost": [{ "item": 9 }] }""",
        "cost must be a list of { item_id, count }, not [{ \"item\": 9 }]")]
    public void A_mistake_names_file_line_and_column(string table, string row, string mistake)
    {
        Build((table, $"[\n{row}\n]"));
        Assert.Equal([$"{table}.json:2: {mistake}"], mistakes);
    }

    [Fact]
    public void A_file_without_table_and_broken_json_are_told_too()
    {
        Build(("Itme", "[]"), ("Item", "[\n  { \"id\": 7 }\n  { \"id\": 8 }\n]"));
        Assert.Equal("Itme.json:0: the game has no such table", mistakes[0]);
        Assert.StartsWith("Item.json:3: ", mistakes[1]);
    }
}
