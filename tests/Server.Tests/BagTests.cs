using static QuayMeadow.Server.Tests.TestContent;

namespace QuayMeadow.Server.Tests;

public class BagTests : ServerTest
{
    [Theory]
    [InlineData(Wheat, 5, 200, 310, 0)]
    [InlineData(Wheat, 6, 400, 300, 5)]             // more than there are
    [InlineData(Wheat, -1, 400, 300, 5)]
    [InlineData(Keepsake, 1, 400, 300, 5)]          // nobody buys it
    public async Task Goods_are_sold_for_gold(int item, int count, int code, int gold, int wheatLeft)
    {
        await Wren.Gets(Wheat, 5);
        await Wren.Gets(Keepsake, 1);

        var reply = await Wren.Post("sell_item", new { item_id = item, count });

        Assert.Equal(code, reply.Code);
        Assert.Equal((gold, wheatLeft), (Wren.Record.GoldNum, Wren.InBag(Wheat)));
    }

    [Fact]
    public async Task Food_is_eaten_when_it_is_gained()
    {
        int energy = Wren.Record.PowerNum;
        await Wren.Gets(Biscuit, 2);
        Assert.Equal((energy + 10, 0), (Wren.Record.PowerNum, Wren.InBag(Biscuit)));
    }

    [Theory]
    [InlineData("10030", "20", 200, 0, 20)]
    [InlineData("10030,10062", "14,2", 200, 0, 14)]
    [InlineData("10030,10062", "15,2", 400, 20, 0)]      // a gem too few: nothing is bought
    [InlineData("10030,10700", "1,1", 400, 20, 0)]       // what has no price is not for sale
    [InlineData("10062", "1431655766", 400, 20, 0)]      // the price of so many is 2 again
    [InlineData("10030,10105", "1,1", 400, 20, 0)]       // bread comes with level 2
    [InlineData("10030,2", "1,1", 400, 20, 0)]           // gold is bought in the shop
    [InlineData("10030", "1,1", 400, 20, 0)]
    [InlineData("10030", "-1", 400, 20, 0)]
    [InlineData("10030", "2147483647", 400, 20, 0)]
    [InlineData("10030", "many", 400, 20, 0)]
    public async Task Missing_goods_are_bought_with_gems(string ids, string nums, int code, int gems, int wheat)
    {
        var reply = await Wren.Post("buy_missing_ingredients", new { ids = $$"""{"Items":[{{ids}}]}""", nums = $$"""{"Items":[{{nums}}]}""" });

        Assert.Equal(code, reply.Code);
        Assert.Equal((gems, wheat), (Wren.Record.GemNum, Wren.InBag(Wheat)));
    }
}
