/*
 * Checks the build's rule that each collectable piece can be got somewhere. Each case writes
 * tables of one row, builds them and looks for one complaint, where null means that none is
 * expected.
 */
namespace QuayMeadow.ContentBuilder.Tests;

public sealed class CollectionTests
{
    /// <summary>
    /// Either way is enough: a house for the set, or a trader whose gifts include piece 101. In the
    /// last case the trader gives 100.
    /// </summary>
    [Theory]
    [InlineData(20001, 0, null)]
    [InlineData(0, 101, null)]
    [InlineData(0, 100, "content/tables/ItemCollection.json:1: 1 has no house, and no trader gives 101")]
    public void Somebody_gives_each_piece_of_a_set(int house, int traded, string? mistake)
    {
        using var content = new ContentFixture();
        content.Write("tables/ItemCollection.json", $$"""[{ "id": 1, "set_ids": [101], "house": {{house}} }]""");
        content.Write("tables/OrderBusinessman.json", $$"""[{ "id": 301, "special_gift_ids": [{{traded}}], "special_gift_counts": [1] }]""");

        content.Build();

        // Looks for this complaint alone, so others about such bare tables do not matter.
        Assert.Equal(mistake, content.Last.Problems.Lines.FirstOrDefault(static it => it.Contains("has no house")));
    }

    /// <summary>
    /// The boat's way takes two steps: the island names reward 1401, whose row holds piece 101.
    /// There is no row 1402, so that case fails.
    /// </summary>
    [Theory]
    [InlineData(83000, 0, null)]
    [InlineData(0, 1401, null)]
    [InlineData(0, 1402, "content/tables/SpecialCollection.json:1: 1 has no chest, and no boat brings home 101")]
    public void A_special_piece_lies_in_a_chest_or_comes_home_by_boat(int chest, int box, string? mistake)
    {
        using var content = new ContentFixture();
        content.Write("tables/SpecialCollection.json", $$"""[{ "id": 1, "set_ids": [101], "chest": {{chest}} }]""");
        content.Write("tables/Island.json", $$"""[{ "id": 1, "reward_drop_list": {{box}} }]""");
        content.Write("tables/OrderReward.json", """[{ "id": 1401, "item_reward_ids": [101], "item_reward_nums": [1] }]""");

        content.Build();

        Assert.Equal(mistake, content.Last.Problems.Lines.FirstOrDefault(static it => it.Contains("has no chest")));
    }
}
