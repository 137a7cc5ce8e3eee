/*
 * Keeps the player's MazeShop and renews its offers when their time is over or when the player
 * pays to skip the wait. Show restocks a shop whose EndTime has come, Exchange sells one offer,
 * and Hurry takes an advert or gems before it calls Restock, which picks new offers and sets
 * EndTime. These actions demand an open maze.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What the leaves of the maze are good for: three offers, a cheap one, a fair one and a dear one, until the next three come.</summary>
internal static class MazeTrades
{
    private const string Shop = "maze_shop";
    private const int Places = 3;

    [ServerAction("maze_shop_info")]
    public static void Show(Call call)
    {
        call.Require(call.IsMazeOpen, "The shop is closed");
        var shop = call.Get<MazeShop>(Shop);
        if (shop.EndTime <= call.ClientNow) Restock(call, shop);
        call.Reply(Shop, shop);
    }

    [Hears]
    public static void OnAdvertSought(Call call, AdvertSought sought)
    {
        // Hurry redeems the advert under the same type and building 0, so the two have to agree.
        if (call.IsMazeOpen) sought.Add(AdsUIType.Maze, building: 0, call.Get<MazeShop>(Shop).EndTime);
    }

    [ServerAction("maze_shop_exchange")]
    public static void Exchange(Call call, int index)
    {
        call.Require(call.IsMazeOpen, "The shop is closed");
        var shop = call.Get<MazeShop>(Shop);
        // An index out of range gives null and a sold offer has ItemNum 0; the check refuses both.
        // Sold offers stay in the list, so the others keep their index.
        var offer = shop.TradeInfoes.ElementAtOrDefault(index);
        call.Require(offer is { ItemNum: > 0 }, $"There is no offer {index}");
        var trade = call.Tables.Find<ActivityMarketConfig>(offer.ItemId)!;
        call.Take(call.Tables.Find<RankActivityConfig>(call.RunOn(MapIds.HedgeMaze)!.Value.Event.rank_activity_id)!.shop_cost_item_id, trade.cost_num);
        offer.ItemNum = 0;
        call.Drop(DropOutType.ClaimRewards, trade.trade_info.Select(static it => new StructIDNum { ItemId = it.item_id, ItemNum = it.item_num }));
        call.Reply(Shop, shop);
    }

    /// <summary>Brings the next offers at once.</summary>
    /// <param name="ad_id">The advert that pays; 0 = gems do.</param>
    [ServerAction("maze_shop_speed")]
    public static void Hurry(Call call, int ad_id)
    {
        var shop = call.Get<MazeShop>(Shop);
        call.Require(call.IsMazeOpen && shop.EndTime > call.Now, "The shop waits for nothing");
        if (ad_id != 0) call.Redeem(ad_id, AdsUIType.Maze, building: 0);
        else call.Take(ItemIds.Gem, Prices.OfShare(shop.EndTime - call.Now, call.Stay, call.Tables.Number("maze_shop_refresh_gem")));
        call.EndOffer(AdsUIType.Maze, building: 0);
        Restock(call, shop);
        call.Reply(Shop, shop);
    }

    private static void Restock(Call call, MazeShop shop)
    {
        var trades = call.Tables.All<ActivityMarketConfig>().OrderBy(static it => it.cost_num).Select(static it => it.id).ToArray();
        // Copied before Clear, since a lazy query would find the list empty afterwards.
        var before = shop.TradeInfoes.Select(static it => it.ItemId).ToList();
        shop.TradeInfoes.Clear();
        // With 9 trades sorted by cost, each chunk holds 3 and yields one offer; Take drops a
        // short fourth chunk. Trades of the last round are left out, and GetItems throws if that
        // empties a chunk.
        foreach (int[] alike in trades.Chunk(trades.Length / Places).Take(Places))
            shop.TradeInfoes.Add(new() { ItemId = Random.Shared.GetItems([.. alike.Except(before)], 1)[0], ItemNum = 1 });
        shop.EndTime = call.Now + call.Stay;
    }

    extension(Call call)
    {
        /// <summary>Seconds that offers stay.</summary>
        private int Stay => call.Tables.Number("maze_shop_refresh_time") * 60;
    }
}
