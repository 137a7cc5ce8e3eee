/*
 * Tests the people who come to the map with a story: Nell may stay once the story has been saved,
 * can be moved and sent away, and is looked for by entering the map again. The request names the
 * id she gets, so the tests also check which ids are refused.
 */
using Player;

namespace QuayMeadow.Server.Tests;

public sealed class PeopleTests : ServerTest
{
    /// <summary>
    /// Nell and Bram are the resource ids of two people, while NellsId is the id of her item on the
    /// map.
    /// </summary>
    private const int Nell = 204, Bram = 203, NellsId = 700;

    [Fact]
    public async Task Who_comes_with_a_story_stays_moves_and_leaves()
    {
        Assert.Equal(400, (await Stay(Nell, NellsId, 3, 2)).Code);      // the player has not heard of her
        await Wren.Post("fte_save", new { p_node = 70001, s_node = 1, is_finish = 0, map_id = 1 });
        Assert.Equal(200, (await Stay(Nell, NellsId, 3, 2)).Code);
        var nell = await Find(NellsId);
        Assert.Equal((Nell, 3, 2, 1), (nell!.ResourceId, nell.X, nell.Y, nell.Rotate));

        // The same id at another spot moves her.
        Assert.Equal(200, (await Stay(Nell, NellsId, 5, 1)).Code);
        Assert.Equal((5, 1), ((await Find(NellsId))!.X, (await Find(NellsId))!.Y));

        Assert.Equal(200, (await Wren.Post("delete_npc", new { map_id = 1, npc_id = Nell, item_id = NellsId })).Code);
        Assert.Null(await Find(NellsId));
        // Sending away somebody who has already gone still answers 200, so the request can be
        // repeated.
        Assert.Equal(200, (await Wren.Post("delete_npc", new { map_id = 1, npc_id = Nell, item_id = NellsId })).Code);
    }

    [Fact]
    public async Task Nobody_is_there_twice_or_asks_again_for_what_they_have()
    {
        await Wren.Post("fte_save", new { p_node = 70001, s_node = 1, is_finish = 0, map_id = 1 });
        foreach (int id in (int[])[NellsId, NellsId + 1, NellsId + 2]) Assert.Equal(200, (await Stay(Nell, id, 3, 2)).Code);
        // Three ids in turn leave one Nell on the map, the one with the last id.
        Assert.Equal([NellsId + 2], (await Enter()).mapItems.Where(static it => it.ResourceId == Nell).Select(static it => it.ItemId));

        await Wren.Gets(TestContent.Wheat, 9);
        var marla = new { map_id = 1, item_id = TestMap.Marla };
        Assert.Equal(200, (await Wren.Post("npc_turn_in", marla)).Code);
        // Once Marla has been given what she asked for, a change of status must not open her wish
        // again, and a second turn-in is refused too.
        Assert.Equal(400, (await Wren.Post("npc_change", new { map_id = 1, item_id = TestMap.Marla, status = 1, x = 0, y = 2, rotate = 1 })).Code);
        Assert.Equal(400, (await Wren.Post("npc_turn_in", marla)).Code);
    }

    [Theory]
    [InlineData(Bram, NellsId, 3, 2)]           // no story is about him
    [InlineData(Nell, TestMap.Marla, 3, 2)]     // somebody else
    [InlineData(Nell, TestMap.Oak, 3, 2)]
    [InlineData(Nell, 0, 3, 2)]
    [InlineData(Nell, int.MaxValue, 3, 2)]      // no building could come after her
    [InlineData(Nell, NellsId, 3, 400)]
    public async Task Nobody_else_comes(int person, int id, int x, int y)
    {
        // The story is saved first, so that a row is refused for its own values and not because
        // Nell is unknown.
        await Wren.Post("fte_save", new { p_node = 70001, s_node = 1, is_finish = 0, map_id = 1 });
        Assert.Equal(400, (await Stay(person, id, x, y)).Code);
    }

    private Task<Reply> Stay(int person, int id, int x, int y) => Wren.Post("create_npc", new { map_id = 1, x, y, npc_id = person, rotate = 1, item_id = id });

    private async Task<MapItem?> Find(int id) => (await Enter()).mapItems.Find(it => it.ItemId == id);

    private async Task<MapData> Enter() => (await Wren.Post("enter_map", new { map_id = 1 })).Get<MapData>("map_data")!;
}
