/*
 * Tests which goods the order board asks for, what a delivery takes and pays, and how a place gets
 * its next order by waiting or for gems. The tests that deliver use FirstOrder, which builds a
 * board and a wheat bed and enters the map. The replies to entering, listing and delivering carry
 * the places of the board, and Places reads them. An EndTime of 0 means that an order is there;
 * otherwise it is the time when the next one comes.
 */
using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestContent;
using static QuayMeadow.Server.Tests.TestMap;

namespace QuayMeadow.Server.Tests;

public class OrderTests : ServerTest
{
    /// <summary>
    /// Seconds until a place that has been delivered from has an order again.
    /// </summary>
    private const int Refill = 300;

    [Theory]
    [InlineData(new int[0], new int[0])]
    [InlineData(new[] { Bed }, new[] { Wheat })]
    [InlineData(new[] { Mill }, new[] { Flour })]       // wheat can be gathered; bread asks for a higher level
    [InlineData(new[] { Bed, Mill, Cow }, new[] { Wheat, Milk, Flour })]
    public async Task Neighbours_ask_for_what_the_player_can_make(int[] buildings, int[] goods)
    {
        // The spots come out as (1, 0), (2, 0) and (1, 3) for up to three buildings.
        foreach (var (i, building) in buildings.Index()) await Place(building, 1 + i % 2, i / 2 * 3);

        var board = await Enter();

        // One good or none gives three places, more give six. With nothing to make, the places are
        // there but waiting.
        Assert.Equal(goods.Length < 2 ? 3 : 6, board.Count);
        Assert.All(board, it => Assert.Equal(goods.Length == 0, it.EndTime > 0));
        var asked = board.SelectMany(static it => it.OrderLists).Select(static it => it.ItemId).ToHashSet();
        Assert.Subset(goods.ToHashSet(), asked);
        // one of three may have its turn another day
        Assert.InRange(asked.Count, Math.Min(2, goods.Length), goods.Length);
    }

    [Fact]
    public async Task Every_other_order_can_be_filled_within_ten_minutes()
    {
        // Bread asks for a higher level, so the experience comes first; otherwise its absence from
        // the odd orders would prove nothing.
        await Wren.Gets(ItemIds.Exp, 15);
        foreach (var (i, building) in new[] { Bed, Mill, Cow }.Index()) await Place(building, 1 + i % 2, i / 2 * 3);
        var board = await Enter();
        Assert.DoesNotContain(Bread, board.Where(static it => it.OrderId % 2 == 1).SelectMany(static it => it.OrderLists).Select(static it => it.ItemId));
    }

    [Fact]
    public async Task A_delivery_takes_the_goods_and_pays_once()
    {
        var order = await FirstOrder();
        var (gold, exp) = (Wren.Record.GoldNum, Wren.Record.Exp);
        int wanted = order.OrderLists.Single().ItemNum;
        // One short is refused and takes nothing. Two more make wanted + 1, so exactly one wheat
        // must be left after the delivery.
        await Wren.Gets(Wheat, wanted - 1);
        Assert.Equal((400, wanted - 1), ((await Deliver(order)).Code, Wren.InBag(Wheat)));
        await Wren.Gets(Wheat, 2);

        var delivered = await Deliver(order);

        Assert.Equal((1, gold + 3 * wanted, exp + wanted), (Wren.InBag(Wheat), Wren.Record.GoldNum, Wren.Record.Exp));
        Assert.Equal(Server.Clock.Now + Refill, Places(delivered)[0].EndTime);
        Assert.Equal(400, (await Deliver(order)).Code);
        // After 299 seconds the place still waits, after 300 it has an order.
        Server.Clock.Advance(Refill - 1);
        Assert.NotEqual(0, (await Board())[0].EndTime);
        Server.Clock.Advance(1);
        Assert.Equal(0, (await Board())[0].EndTime);
    }

    [Fact]
    public async Task Gems_buy_only_what_is_missing()
    {
        var order = await FirstOrder();
        int wanted = order.OrderLists.Single().ItemNum;
        // Four are missing, and at a gem apiece 20 gems become 16.
        await Wren.Gets(Wheat, wanted - 4);

        Assert.Equal(200, (await Deliver(order, "gem_deliver_order_board")).Code);

        Assert.Equal((0, 16), (Wren.InBag(Wheat), Wren.Record.GemNum));
    }

    [Fact]
    public async Task Every_fifth_order_pays_a_gift_too()
    {
        // The mill is needed because two goods give six places; with wheat alone there are three,
        // and no fifth.
        await Place(Mill, 2, 3);
        await FirstOrder();
        var order = Assert.Single(await Board(), static it => it.WithTools);
        foreach (var line in order.OrderLists) await Wren.Gets(line.ItemId, line.ItemNum);

        var paid = Assert.Single((await Deliver(order)).Get<OrderBoardReward>("order_board_reward")!.ItemRewards);

        Assert.Equal((order.FirstReward, 1, 1), (paid.ItemId, paid.ItemNum, Wren.InBag(paid.ItemId)));
    }

    /// <summary>
    /// A gem buys up to 60 seconds. At once, 300 are left and cost 5 of 20 gems; after 61, the 239
    /// left cost 4.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 200, 15)]
    [InlineData(61, 0, 200, 16)]            // the last minute costs a whole gem
    [InlineData(300, 0, 400, 20)]           // the next order is there
    [InlineData(0, 1, 400, 20)]             // an advert that nobody has offered
    public async Task Gems_bring_the_next_order_at_once(int passed, int status, int code, int gems)
    {
        var order = await FirstOrder();
        await Wren.Gets(Wheat, 20);
        await Deliver(order);
        Server.Clock.Advance(passed);
        await Board();

        Assert.Equal(code, (await Wren.Post("speed_order_board", new { index = order.OrderId, status })).Code);

        Assert.Equal((code == 200 || passed == Refill, gems), ((await Board())[0].EndTime == 0, Wren.Record.GemNum));
    }

    /// <summary>
    /// For 3 * 10 = 30 gold, an academy of 1.2 adds 6 and a laboratory of 1.1 adds 3. A factor of 1
    /// adds nothing.
    /// </summary>
    [Theory]
    [InlineData(3, 10, 1.2f, 1, 0, 30, 6, 0, 0)]
    [InlineData(3, 10, 1.2f, 1.1f, 0, 30, 6, 3, 0)]
    [InlineData(7, 15, 1, 1, 10, 105, 0, 0, 10)]
    public void Boosters_add_gold(int count, int worth, float academy, float laboratory, int vip, int plain, int lessons, int brew, int bonus) =>
        Assert.Equal(new OrderPay(plain, lessons, brew, bonus), Orders.GoldFor(new() { gold_num = worth }, count, academy, laboratory, vip));

    /// <summary>
    /// Wheat is what can be made here, so the callers may count on an order with a single line of
    /// it.
    /// </summary>
    private async Task<OrderInfo> FirstOrder()
    {
        await Place(Orders.Board, 2, 1);
        await Place(Bed, 1, 0);
        return (await Enter())[0];
    }

    private async Task<int> Place(int building, int x, int y) =>
        Assert.Single((await Wren.Post("build", new { map_id = 1, x, y, resource_id = building })).Get<MapData>("map_change")!.mapItems).ItemId;

    private async Task<List<OrderInfo>> Enter() => Places(await Wren.Post("enter_map", new { map_id = 1 }));

    private async Task<List<OrderInfo>> Board() => Places(await Wren.Post("order_board_list"));

    private Task<Reply> Deliver(OrderInfo order, string action = "deliver_order_board") => Wren.Post(action, new { index = order.OrderId, map_id = 1 });

    private static List<OrderInfo> Places(Reply reply) => reply.Get<OrderBoardInfo>("order_board_info")!.OrderBoardItems;
}
