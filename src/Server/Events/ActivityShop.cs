using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The stall on an event's map. Each of its goods can be had a few times, and is there again the next time.</summary>
internal static class ActivityShop
{
    private const string Key = "activity_shop_exchange_info";

    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => Tell(call);

    [Hears]
    public static void OnBegan(Call call, EventBegan _) => Tell(call);

    /// <param name="id">A row of the shop.</param>
    [ServerAction("activity_shop_exchange")]
    public static void Exchange(Call call, int id)
    {
        var row = call.Tables.Find<ActivityShopItemConfig>(id);
        call.Require(row != null && call.OpenRunOn(row.map_id) != null, $"Nobody sells {id}");
        var bought = call.Get<ActivityShopExchangeInfo>(call.OpenRunOn(row.map_id)!.Value, Key).ExchangeItems;
        if (bought.Find(it => it.ItemId == id) is not { } entry)
            bought.Add(entry = new() { ItemId = id });
        call.Require(entry.ItemNum < row.buy_count, $"{id} is sold out");
        call.Take(row.cost_id, row.cost_num);
        entry.ItemNum++;
        call.Award(row.item_id, row.item_num);
        call.Happened(new Did(GoalKind.Buy, BuildingIds.FairStall));
        Tell(call);
    }

    /// <summary>One event with a shop runs at a time.</summary>
    private static void Tell(Call call)
    {
        var sellers = call.Tables.All<ActivityShopItemConfig>().Select(static it => it.map_id).ToHashSet();
        if (call.RunningEvents.FirstOrDefault(run => sellers.Contains(run.Event.map_id)) is { Event: not null } open)
            call.Reply(Key, call.Get<ActivityShopExchangeInfo>(open, Key));
    }
}
