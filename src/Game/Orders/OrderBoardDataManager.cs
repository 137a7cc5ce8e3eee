using Player;

namespace QuayMeadow.Game;

/// <summary>What hangs on the order board, and what the player does with it. The server thinks of the orders.</summary>
public sealed class OrderBoardDataManager : SessionSingleton<OrderBoardDataManager>
{
    /// <summary>Milliseconds from one delivery to the next.</summary>
    public const int COOL_DOWN_TIME = 10000;

    private readonly List<OrderBoardItemData> order_items = [];
    private OrderBoardReward? item_reward_data;
    private readonly RequestGate gate = new();

    /// <summary>Server time in milliseconds; 0 = nothing has been delivered yet.</summary>
    public ulong last_deliver_time { get; private set; }

    public List<OrderBoardItemData> GetOrderItemData() => order_items;

    [Reply("order_board_info", order: 1)]
    public void RpOrderBoardList(OrderBoardInfo data)
    {
        order_items.Clear();
        order_items.AddRange(data.OrderBoardItems.Select(static it => new OrderBoardItemData(it)));
        OrderBoardView.instance?.UpdateOrderBoardInfo();
        OrderBoardBuildGameObject.instance?.UpdateOrderSlots();
    }

    [Reply("order_board_reward", order: 1)]
    public void OnRpItemRewards(OrderBoardReward data) => item_reward_data = data;

    /// <summary>The items that the last order has paid; null when none has paid any.</summary>
    public OrderBoardReward? GetItemRewards() => item_reward_data;

    /// <summary>How much of the pause after a delivery is over; from 1 on there may be another.</summary>
    public float GetDeliverCoolDown() => (float)(double)(TimeManager.Instance.GetServerTimeMS() - last_deliver_time) / COOL_DOWN_TIME;

    /// <summary>Whole seconds until there may be another delivery.</summary>
    public int GetDeliverWait() => Math.Max(0, (int)Math.Ceiling((1 - GetDeliverCoolDown()) * COOL_DOWN_TIME / 1000));

    /// <param name="order">the player has all that it asks for, or buys the rest</param>
    /// <param name="buy">for gems</param>
    /// <param name="done">called when the server has paid</param>
    public void RequestDeliver(OrderBoardItemData order, bool buy, Action done)
    {
        if (gate.Request(buy ? "gem_deliver_order_board" : "deliver_order_board", new() { { "index", order.OrderId }, { "map_id", MapManager.Instance.CurMapId } }, done))
            last_deliver_time = TimeManager.Instance.GetServerTimeMS();
    }

    public void RequestDelete(OrderBoardItemData order) => gate.Request("delete_order_board", new() { { "index", order.OrderId } });

    /// <summary>Gems bring the next order at once.</summary>
    public void RequestSpeedUp(OrderBoardItemData place)
    {
        var form = new Form { { "index", place.OrderId }, { "status", 0 } };
        if (AdsDataManager.Instance.GetAdsFutureByType(AdsUIType.OrderBoard) is { } offer && offer.building_id == place.OrderId) form.Add("ad_id", offer.id);
        gate.Request("speed_order_board", form);
    }

    /// <summary>An advert that was watched does.</summary>
    public void RequestAdsSpeedUp(int order_id, int ad_id) => gate.Request("speed_order_board", new() { { "index", order_id }, { "ad_id", ad_id }, { "status", 1 } });

    /// <summary>A wait is over. It is asked for again and again, until the board has changed.</summary>
    public void RequestOrderList() => gate.Ask("order_board_list");
}
