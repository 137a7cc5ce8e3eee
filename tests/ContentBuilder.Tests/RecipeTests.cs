/*
 * Checks rules that tie recipes, buildings, tasks and orders together across tables. Each test
 * writes a few tables into a ContentFixture, builds, and compares one kind of problem line with
 * the expected text, where null or an empty list means that the rule is kept. The result of Build
 * is ignored and other problems are filtered out, so the tables need to hold only what the rule
 * looks at.
 */
namespace QuayMeadow.ContentBuilder.Tests;

public sealed class RecipeTests
{
    /// <summary>Wheat from level 1, sugar from level 11: a cake that opens at level 5 must not need sugar.</summary>
    [Theory]
    [InlineData(100, null)]
    [InlineData(101, "content/tables/ItemCompose.json:3: 200 opens at level 5, but 101 can be had from level 11 on")]
    [InlineData(102, "content/tables/ItemCompose.json:3: nobody can have 102")]
    public void A_recipe_needs_only_what_its_player_can_have(int ingredient, string? mistake)
    {
        using var content = new ContentFixture();
        // Item 102 has a row with level 1, yet no building makes it: a level alone does not mean
        // that a player can have it.
        content.Write("tables/Item.json", $"[{string.Join(",", Item(100, 1), Item(101, 11), Item(102, 1), Item(200, 5))}]");
        content.Write("tables/MapBuilding.json", """
            [{ "id": 20001, "name": "", "desc": "", "res_name": [], "icon": [], "unlock": [1], "price": [5], "compose_item_id": [100, 101, 200], "compose_item_num": [1, 1, 1] }]
            """);
        content.Write("tables/ItemCompose.json", $$"""
            [{ "id": 100, "cost_id": [2], "cost_num": [1] },
             { "id": 101, "cost_id": [2], "cost_num": [1] },
             { "id": 200, "cost_id": [{{ingredient}}], "cost_num": [1] }]
            """);

        content.Build();

        // FirstOrDefault gives null when no line matches, which is what the good case expects.
        Assert.Equal(mistake, content.Last.Problems.Lines.FirstOrDefault(it => it.Contains("ItemCompose.json:3")));
    }

    [Theory]
    [InlineData(11, null)]
    [InlineData(10, "content/tables/TaskMain.json:1: 1 asks at level 10 for 101, which can be had from level 11 on")]
    public void A_neighbour_asks_only_for_what_the_player_can_have(int level, string? mistake)
    {
        using var content = new ContentFixture();
        content.Write("tables/Item.json", $"[{Item(101, 11)}]");
        content.Write("tables/MapBuilding.json", """[{ "id": 20001, "name": "", "desc": "", "res_name": [], "icon": [], "unlock": [1], "price": [5], "compose_item_id": [101], "compose_item_num": [1] }]""");
        content.Write("tables/ItemCompose.json", """[{ "id": 101, "cost_id": [2], "cost_num": [1] }]""");
        // The level goes into the condition, and sub task 5 asks for item 101, which opens at
        // level 11. A task at level 11 passes and one at 10 does not, so the same level is enough.
        content.Write("tables/TaskMain.json", $$"""[{ "id": 1, "task_type": 3, "type": 4, "condition": [{{level}}], "sub_task_ids": [5] }]""");
        content.Write("tables/TaskSub.json", """[{ "id": 5, "task_type": 15, "demand": 1, "goto_param": 101 }]""");

        content.Build();

        Assert.Equal(mistake, content.Last.Problems.Lines.FirstOrDefault(static it => it.Contains("asks at level")));
    }

    [Theory]
    [InlineData(6, null)]
    [InlineData(5, "content/tables/ItemCompose.json:1: an order pays 5 experience for 200, but 6 for what goes into it")]
    public void Work_is_worth_something_to_who_orders_it(int experience, string? mistake)
    {
        using var content = new ContentFixture();
        content.Write("tables/Item.json", $"[{Item(100, 1)}, {Item(200, 1)}]");
        // Three of item 100 at 2 experience each make 6. An order for 200 that pays 6 is accepted,
        // one that pays 5 is not.
        content.Write("tables/ItemCompose.json", """[{ "id": 200, "cost_id": [100], "cost_num": [3] }]""");
        content.Write("tables/ItemOrder.json", $$"""[{ "id": 100, "exp_num": 2 }, { "id": 200, "exp_num": {{experience}} }]""");

        content.Build();

        Assert.Equal(mistake, content.Last.Problems.Lines.FirstOrDefault(static it => it.Contains("experience")));
    }

    [Theory]
    [InlineData(1, 100, 100)]
    [InlineData(1, 101, 100, "there is no ItemCompose 100")]
    [InlineData(1, 100, 101, "there is no MapCropsModel 100")]
    [InlineData(2, 100, 101)]                                        // a workshop shows no crops
    [InlineData(2, 101, 101, "there is no ItemCompose 100")]
    public void What_a_building_offers_it_can_make_and_a_field_can_show(int type, int recipe, int model, params string[] mistakes)
    {
        using var content = new ContentFixture();
        content.Write("tables/MapBuilding.json", $$"""[{ "id": 20001, "type": {{type}}, "compose_item_id": [100], "compose_item_num": [1] }]""");
        // Both items have a row, so a recipe or model for 101 in place of 100 leaves just that one
        // thing missing.
        content.Write("tables/Item.json", $"[{Item(100, 1)}, {Item(101, 1)}]");
        content.Write("tables/ItemCompose.json", $$"""[{ "id": {{recipe}} }]""");
        content.Write("tables/MapCropsModel.json", $$"""[{ "id": {{model}} }]""");

        content.Build();

        // Compares all lines about compose_item_id, so one too many fails as well.
        Assert.Equal(mistakes.Select(static it => $"content/tables/MapBuilding.json:1: compose_item_id: {it}"), content.Last.Problems.Lines.Where(static it => it.Contains("compose_item_id")));
    }

    /// <summary>
    /// With two dollar signs a single brace is plain text, as JSON needs it, and only double braces
    /// insert a value.
    /// </summary>
    private static string Item(int id, int unlock) => $$"""{ "id": {{id}}, "name": "", "desc": "", "icon": [], "unlock": {{unlock}} }""";
}
