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

        Assert.Equal(mistake, content.Last.Problems.Lines.FirstOrDefault(it => it.Contains("ItemCompose.json:3")));

        static string Item(int id, int unlock) => $$"""{ "id": {{id}}, "name": "", "desc": "", "icon": [], "unlock": {{unlock}} }""";
    }
}
