using Player;

namespace QuayMeadow.Server.Tests;

public sealed class PeopleTests : ServerTest
{
    private const int Nell = 204, Bram = 203, NellsId = 700;

    [Fact]
    public async Task Who_comes_with_a_story_stays_moves_and_leaves()
    {
        Assert.Equal(400, (await Stay(Nell, NellsId, 3, 2)).Code);      // the player has not heard of her
        await Wren.Post("fte_save", new { p_node = 70001, s_node = 1, is_finish = 0, map_id = 1 });
        Assert.Equal(200, (await Stay(Nell, NellsId, 3, 2)).Code);
        var nell = await Find(NellsId);
        Assert.Equal((Nell, 3, 2, 1), (nell!.ResourceId, nell.X, nell.Y, nell.Rotate));

        Assert.Equal(200, (await Stay(Nell, NellsId, 5, 1)).Code);
        Assert.Equal((5, 1), ((await Find(NellsId))!.X, (await Find(NellsId))!.Y));

        Assert.Equal(200, (await Wren.Post("delete_npc", new { map_id = 1, npc_id = Nell, item_id = NellsId })).Code);
        Assert.Null(await Find(NellsId));
        Assert.Equal(200, (await Wren.Post("delete_npc", new { map_id = 1, npc_id = Nell, item_id = NellsId })).Code);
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
        await Wren.Post("fte_save", new { p_node = 70001, s_node = 1, is_finish = 0, map_id = 1 });
        Assert.Equal(400, (await Stay(person, id, x, y)).Code);
    }

    private Task<Reply> Stay(int person, int id, int x, int y) => Wren.Post("create_npc", new { map_id = 1, x, y, npc_id = person, rotate = 1, item_id = id });

    private async Task<MapItem?> Find(int id) =>
        (await Wren.Post("enter_map", new { map_id = 1 })).Get<MapData>("map_data")!.mapItems.Find(it => it.ItemId == id);
}
