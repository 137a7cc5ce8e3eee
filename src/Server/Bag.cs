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
        var price = call.Tables.Find<ItemConfig>(item_id)?.sell_price ?? 0;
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
            var item = call.Tables.Find<ItemConfig>(id);
            // keys, pictures and pieces of sets have no price: they are found
            call.Require(item is { level: > 0 } && id > ItemIds.Exp && (item.unlock <= call.Player.Level || call.Tables.All<WishingPoolConfig>().Any(it => it.cost_ids.Contains(id))),
                $"Item {id} is not for sale");
            // divided, for a count can be so large that its price is a small number again
            call.Require(count <= call.Count(ItemIds.Gem) / item.level, $"The player has no gems for {count} of item {id}");

            call.Take(ItemIds.Gem, count * item.level);
            call.Give(id, count);
        }
    }
}
