/*
 * Buys from the market blocks in two rounds: first what the plan lacks at a fair price, then, if
 * one of the aims asks for a purchase here, the cheapest block for gold. Shop renews the market
 * before it looks at any block, and Buy checks the purse just before it posts.
 */
using Player;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>Looks in at Silas's market, and buys what would have to be made or found.</summary>
internal sealed class Shopper(Session session, Rewards rewards)
{
    private Call Look => session.Look;

    private Player.BusinessmanMarket Market => Look.Get<Player.BusinessmanMarket>("businessman_market");

    private bool IsAskedTo => rewards.Aims.Any(static it => it.Goal.Kind == GoalKind.Buy && it.Goal.Target == BusinessmanMarkets.Building);

    public void Shop(Plan plan)
    {
        if (!Look.StandsAtHome(BusinessmanMarkets.Building)) return;
        if (Market.MarketRefreshTime <= Look.Now) session.Do("businessman_market_info");
        // If 3 of a block of 5 are missing and the row's price is 10, the block is worth 30 and is
        // bought at a cost of up to 30. The places are listed first, because each purchase
        // replaces the snapshot.
        foreach (int place in Market.MarketBlocks.Where(it => IsFair(it, plan)).Select(static it => it.Id).ToList()) Buy(place);
        // Fairness does not count here: the purchase itself is the aim. Blocks sold out in the
        // first round drop out through their count.
        if (IsAskedTo && Market.MarketBlocks.Where(it => it.Count > 0 && PaidWith(it) == ItemIds.Gold).MinBy(static it => it.Cost) is { } cheapest) Buy(cheapest.Id);
    }

    private void Buy(int place)
    {
        // The place comes from a block's Id but serves as an index, so the two have to agree.
        var block = Market.MarketBlocks[place];
        if (Look.Count(PaidWith(block)) >= block.Cost) session.Do("businessman_market_buyBlock", ("id", Market.Id), ("block_index", place), ("type", "market"));
    }

    /// <summary>What the player needs of it would usually cost as much.</summary>
    private bool IsFair(BusinessmanMarketBlock block, Plan plan) =>
        block is { Count: > 0, Type: not MarketBlockType.Chest } && Math.Min(block.Count, plan.Missing(RowOf(block).item_id)) * RowOf(block).price >= block.Cost;

    private int PaidWith(BusinessmanMarketBlock block) => block.PaidWith(RowOf(block));

    private BusinessmanMarketConfig RowOf(BusinessmanMarketBlock block) => Look.Tables.Find<BusinessmanMarketConfig>(block.Item)!;
}
