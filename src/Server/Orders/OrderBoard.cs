/*
 * Keeps the order board, a list of places where EndTime 0 means an order hangs open and a later
 * time means the place still waits. Show is the centre: it adds missing places, has orders written
 * where the wait is over, and replies with the board. Delivering takes the goods and pays; like
 * discarding, it ends in Close, which starts a new wait and calls Show. Hurry cuts a wait short
 * for gems or an advert, and Show then writes the order.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The board by the jetty, where neighbours pin what they need.</summary>
internal static class OrderBoard
{
    private const int Places = 6, LaterPlaces = 9, LaterLevel = 12, PlacesOfAKind = 3, Refill = 300;

    [Hears]
    public static void OnEntered(Call call, Entered deed)
    {
        if (deed.MapId == MapIds.Home) Show(call);
    }

    /// <summary>Where a wait is over, the next order hangs.</summary>
    [ServerAction("order_board_list")]
    public static void Show(Call call)
    {
        var board = call.Get<OrderBoardInfo>("order_board_info");
        var places = board.OrderBoardItems;
        // Made only when a place is missing or due, and then used for both steps.
        OrderWriter? writer = null;
        // The kinds of goods limit growth: one kind allows 3 places, two allow 6, and none still
        // allows 3. Places that hang already stay, even above that limit.
        int most = call.Player.Level < LaterLevel ? Places : LaterPlaces;
        // six notes that ask for the same look like one
        if (places.Count < most) most = Math.Min(most, PlacesOfAKind * Math.Max(1, (writer = new(call)).Kinds));
        while (places.Count < most) places.Add(new OrderInfo { OrderId = places.Count + 1, EndTime = call.Now });

        // Places just added end their wait now, so they are written in this same pass. Where the
        // writer finds nothing, the wait starts again.
        foreach (var place in places.Where(it => it.EndTime > 0 && it.EndTime <= call.Now))
            if (!(writer ??= new(call)).Write(place, places)) place.EndTime = call.Now + Refill;
        call.Reply("order_board_info", board);
    }

    /// <summary>One order is soon there. Several are a wait, and the last of them comes at once.</summary>
    [Hears]
    public static void OnAdvertSought(Call call, AdvertSought sought)
    {
        var awaited = call.Get<OrderBoardInfo>("order_board_info").OrderBoardItems.FindAll(it => it.EndTime > call.Now);
        // With nothing to ask for, Hurry would end in a refusal, so no advert is offered.
        if (awaited.Count == 0 || new OrderWriter(call).Kinds == 0) return;
        // With waits of 100 and 250 seconds, the offer names the place with 250 and counts 350.
        var last = awaited.MaxBy(static it => it.EndTime)!;
        sought.Add(AdsUIType.OrderBoard, last.OrderId, last.EndTime, seconds: awaited.Sum(it => it.EndTime - call.Now));
    }

    [ServerAction("deliver_order_board")]
    public static void Deliver(Call call, int index, int map_id)
    {
        var order = call.OpenOrder(index);
        foreach (var line in order.OrderLists) call.Take(line.ItemId, line.ItemNum);
        Pay(call, order, call.Map(map_id));
    }

    /// <summary>The player gives what they have, and gems for the rest.</summary>
    [ServerAction("gem_deliver_order_board")]
    public static void DeliverForGems(Call call, int index, int map_id)
    {
        var order = call.OpenOrder(index);
        // Of 5 wanted with 3 in the bag, 3 are taken and gems pay for 2.
        foreach (var line in order.OrderLists) call.TakeOrBuy(line);
        Pay(call, order, call.Map(map_id));
    }

    [ServerAction("delete_order_board")]
    public static void Discard(Call call, int index)
    {
        call.Require(Orders.CanDiscard(call.Player.Level), "Nobody of this level throws orders away");
        Close(call, call.OpenOrder(index));
    }

    /// <param name="status">1 = an advert pays, not gems.</param>
    [ServerAction("speed_order_board")]
    public static void Hurry(Call call, int index, int status, int ad_id = 0)
    {
        var place = call.Place(index);
        call.Require(place.EndTime > 0, $"Order {index} is there already");
        // A wait may have run out since the last Show, and then counts as 0 seconds.
        call.PayToSkip(Orders.GemsToSkip(Math.Max(0, place.EndTime - call.Now)), status, cost_id: 0, ad_id, AdsUIType.OrderBoard, index);
        // Now, not 0: Show passes over a 0, and the old order would count as open again.
        place.EndTime = call.Now;
        Show(call);
        // A failed write has moved EndTime 300 seconds on, so only a written order passes.
        call.Require(place.EndTime == 0, "Nobody can ask for anything yet");
    }

    private static void Close(Call call, OrderInfo order)
    {
        // Set before Show, which would otherwise send the finished order as still open.
        order.EndTime = call.Now + Refill;
        Show(call);
    }

    private static void Pay(Call call, OrderInfo order, PlayerMap map)
    {
        call.Require(map.Items.Any(static it => it.ResourceId == Orders.Board), $"There is no order board on map {map.Id}");
        float laboratory = Buffs.OutputFactor(call.RunningBuffs, call.Tables.Find<LaboratoryConfig>, Orders.Board);
        int vip = call.IsVip ? call.Tables.Number("vip_order_gold_up") : 0;
        var (gold, exp) = (default(OrderPay), default(OrderPay));
        foreach (var line in order.OrderLists)
        {
            var worth = call.Tables.Find<ItemOrderConfig>(line.ItemId)!;
            // The academy's factors depend on what makes the goods on this map, so they are sought
            // line by line; laboratory and VIP touch only the gold.
            int maker = call.MakerOn(map, line.ItemId);
            gold += Orders.GoldFor(worth, line.ItemNum, call.AcademyFactor(maker, AcademyUpgrade.Gold), laboratory, vip);
            exp += Orders.ExpFor(worth, line.ItemNum, call.AcademyFactor(maker, AcademyUpgrade.Exp));
        }
        call.Give(ItemIds.Gold, gold.Total);
        if (order.WithTools)
        {
            call.Give(order.FirstReward, 1);
            call.Reply<OrderBoardReward>("order_board_reward").ItemRewards.Add(new StructIDNum { ItemId = order.FirstReward, ItemNum = 1 });
        }
        // what a new level brings is no longer part of it
        call.Give(ItemIds.Exp, exp.Total);
        call.Happened(new Did(GoalKind.FillOrder, Orders.Board));
        Close(call, order);
    }

    extension(Call call)
    {
        private OrderInfo Place(int index)
        {
            // The index is the OrderId, which counts from 1, not the position in the list.
            var place = call.Get<OrderBoardInfo>("order_board_info").OrderBoardItems.Find(it => it.OrderId == index);
            call.Require(place != null, $"The board has no place {index}");
            return place;
        }

        private OrderInfo OpenOrder(int index)
        {
            var order = call.Place(index);
            call.Require(order.EndTime == 0, $"Order {index} has not come yet");
            return order;
        }
    }
}
