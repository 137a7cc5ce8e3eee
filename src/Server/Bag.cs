using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The bag: goods are sold for gold, and what is missing is bought with gems.</summary>
internal static class Bag
{
    [ServerAction("package")]
    public static void Show(Call call) => call.Reply("package", call.Get<Package>("package"));

    [ServerAction("sell_item")]
    public static void Sell(Call call, int item_id, int count)
    {
        var price = call.Tables.Item.Find(item_id)?.sell_price ?? 0;
        call.Require(price > 0, $"Nobody buys item {item_id}");

        call.Take(item_id, count);
        call.Give(ItemIds.Gold, price * count);
    }

    [ServerAction("buy_missing_ingredients")]
    public static void BuyMissing(Call call, int[] ids, int[] nums)
    {
        call.Require(ids.Length == nums.Length, "Each item needs its count");
        foreach (var (id, count) in ids.Zip(nums))
        {
            var item = call.Tables.Item.Find(id);
            call.Require(item != null && id > ItemIds.Exp && item.unlock <= call.Player.Level, $"Item {id} is not for sale");

            call.Take(ItemIds.Gem, count * Prices.OfMissing(item, call.Tables.Number("taskprop_clean_time")));
            call.Give(id, count);
        }
    }
}
