/*
 * Runs a market at home that sells blocks of goods for the player, and a hired searcher who adds
 * lots of one chosen item. Show opens the market by setting its Id; until then the other actions
 * are refused by MarketOf, which each of them calls first. They change the kept market and end
 * with Tell, which sends it whole. Hiring allows searches, and buying a found lot begins a rest in
 * which none are possible.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Silas sells by the block. Whoever hires him says what he is to look for.</summary>
internal static class BusinessmanMarket
{
    private const string Key = "businessman_market";
    private const int OnlyOne = 1, FirstBlocks = 5, Rest = 2 * Calendar.Hour;

    /// <summary>Seconds that a request may take: who was offered a discount gets it.</summary>
    private const int OnTheWay = 60;

    [Hears]
    public static void OnEntered(Call call, Entered deed)
    {
        if (deed.MapId != MapIds.Home) return;
        // Opening comes before the call of OnBuffs, which stays silent while the Id is 0.
        if (call.Options.Plenty && call.Kept.Id == 0) Open(call);
        OnBuffs(call, default);
    }

    /// <summary>Some shorten the waits.</summary>
    [Hears]
    public static void OnBuffs(Call call, BuffsCounted _)
    {
        if (call.Kept.Id != 0) call.Tell(call.MarketOf(OnlyOne));
    }

    /// <summary>Silas comes for nothing else than pay, however long one waits.</summary>
    [Hears]
    public static void OnAdvertSought(Call call, AdvertSought sought)
    {
        if (call.Kept.Id != 0 && !call.Kept.IsHired(call.Now)) sought.Add(AdsUIType.BusinessmanMarket, building: 0, ends: int.MaxValue);
    }

    /// <summary>The client asks when it sees the building, and when there should be other goods.</summary>
    [ServerAction("businessman_market_info")]
    public static void Show(Call call)
    {
        call.Require(call.StandsAtHome(BusinessmanMarkets.Building), "There is no market yet");
        // Must be set before MarketOf, which refuses an Id of 0.
        call.Kept.Id = OnlyOne;
        var market = call.MarketOf(OnlyOne);
        // A market that was never stocked has a refresh time of 0, so its first showing fills it.
        if (market.MarketRefreshTime <= call.ClientNow) Restock(call, market);
        call.Tell(market);
    }

    [ServerAction("businessman_market_refresh")]
    public static void Refresh(Call call, int id)
    {
        var market = call.MarketOf(id);
        // The price is asked of the market as it stands, so this comes before Restock sets the
        // next refresh time.
        call.Take(ItemIds.Gem, market.GemsToRefresh(call.ClientNow, call.Tables.Number("bm_refresh_time"), call.Tables.Number("bm_refresh_cost_num")));
        Restock(call, market);
        call.Tell(market);
    }

    [ServerAction("businessman_market_addBlock")]
    public static void AddBlock(Call call, int id)
    {
        var market = call.MarketOf(id);
        int place = market.MarketBlocks.Count;
        // The count of blocks is also the index of the new one: with 5 blocks, place is 5, and the
        // level must allow at least 6.
        call.Require(place < call.Tables.Find<RoleLevelConfig>(call.Player.Level)!.bm_block, $"There is no room for block {place + 1} yet");
        call.Take(ItemIds.Gem, BusinessmanMarketBlockConfig.PriceAfter(place, call.Tables.All<BusinessmanMarketBlockConfig>()));
        market.MarketBlocks.Add(new MarketStock(call, market).Goods(place));
        call.Tell(market);
    }

    /// <param name="type">"businessman" = it is one of the lots that Silas has found</param>
    [ServerAction("businessman_market_buyBlock")]
    public static void Buy(Call call, int id, int block_index, string type)
    {
        var market = call.MarketOf(id);
        bool is_found = type == "businessman";
        // An index outside the list gives null, which the next check refuses just like a block
        // whose Count is 0.
        var block = (is_found ? market.BusinessmanBlocks : market.MarketBlocks).ElementAtOrDefault(block_index);
        call.Require(block is { Count: > 0 }, $"Block {block_index} is sold");
        call.Take(block.PaidWith(call.Good(block.Item)), block.Cost);
        // Parts name rows of the market's goods, not items; Good translates each to the item that
        // goes into the bag.
        foreach (var part in block.Parts) call.Give(call.Good(part.ItemId).item_id, part.ItemNum);
        call.Happened(new Did(GoalKind.Buy, BusinessmanMarkets.Building));
        // The block stays in the list as sold, so the indexes of the others still fit what the
        // client shows.
        block.Count = 0;
        if (is_found)
        {
            // Buying one lot gives up the others of that search. The rest lasts two hours unless
            // buffs shorten it: a factor of 0.5 would make it one.
            market.BusinessmanBlocks.Clear();
            market.BusinessmanCoolingTime = call.After(Rest, BuffType.MarketRest);
        }
        call.Tell(market);
    }

    /// <param name="item">a row of the market's goods</param>
    [ServerAction("businessman_market_search")]
    public static void Search(Call call, int id, int item)
    {
        var market = call.MarketOf(id);
        // He must be hired and not resting, and the good must be searchable and known at the
        // player's level. The refusal is thrown directly to carry its own answer code.
        if (!market.IsHired(call.Now) || market.IsResting(call.Now) || call.Tables.Find<BusinessmanMarketConfig>(item) is not { IsSearchable: true } good || !call.IsKnown(good))
            throw new Refusal($"Silas does not look for {item} now", AnswerCode.NothingFound);
        market.BusinessmanBlocks.Clear();
        market.BusinessmanBlocks.AddRange(new MarketStock(call, market).Lots(good));
        call.Tell(market);
    }

    /// <param name="buy_id">how he is paid; see <see cref="BusinessmanMarkets"/></param>
    [ServerAction("businessman_market_lease")]
    public static void Hire(Call call, int id, int buy_id, int ad_id = 0)
    {
        var market = call.MarketOf(id);
        call.Require(!market.IsHired(call.ClientNow), "Silas is hired already");
        // A token or an advert buys one day; a gem offer buys as many as its item_num says, so 7
        // there means seven days.
        int days = 1;
        if (buy_id == BusinessmanMarkets.ByToken) call.Take(BusinessmanMarkets.HireToken, 1);
        else if (buy_id == BusinessmanMarkets.ByAdvert) call.Redeem(ad_id, AdsUIType.BusinessmanMarket, 0);
        else
        {
            var offer = call.Tables.Find<GemBuyingConfig>(buy_id);
            // The client chooses buy_id, so the row must cost gems and sell the hire token; rows
            // that sell something else are refused.
            call.Require(offer is { gem: > 0, item_id: BusinessmanMarkets.HireToken }, $"Silas cannot be hired for {buy_id}");
            call.Take(ItemIds.Gem, BusinessmanMarkets.HirePrice(offer, market.DiscountLeft(call.ClientNow, call.Tables.Number("bm_discount_time") + OnTheWay) > 0));
            days = offer.item_num;
        }
        call.EndOffer(AdsUIType.BusinessmanMarket, building: 0);
        // Counts from now and adds nothing to an earlier hire, which the check above has shown to
        // be over.
        market.BusinessmanLeaseTime = call.Now + days * Calendar.Day;
        market.BusinessmanBlocks.Clear();
        call.Tell(market);
    }

    /// <summary>
    /// Keeps the number of blocks the player has, but at least FirstBlocks: an empty market gets 5,
    /// one with 7 gets 7 again. The new blocks are made before the old are cleared, since the count
    /// is read from them.
    /// </summary>
    private static void Restock(Call call, Player.BusinessmanMarket market)
    {
        var blocks = new MarketStock(call, market).All(Math.Max(FirstBlocks, market.MarketBlocks.Count));
        market.MarketBlocks.Clear();
        market.MarketBlocks.AddRange(blocks);
        market.MarketRefreshTime = call.After(call.Tables.Number("bm_refresh_time"), BuffType.MarketRefresh);
    }

    /// <summary>For who only looks at the windows: Silas is there already.</summary>
    private static void Open(Call call)
    {
        (call.Kept.Id, call.Kept.BusinessmanLeaseTime) = (OnlyOne, call.Now + Calendar.Day);
        Restock(call, call.Kept);
    }

    extension(Call call)
    {
        /// <summary>Whether players of this level have heard of something. Who has a market early is not too young for its goods.</summary>
        public bool IsKnown(BusinessmanMarketConfig good) =>
            call.Tables.Find<ItemConfig>(good.item_id) is { } item && item.unlock <= Math.Max(call.Player.Level, call.Tables.Find<MapBuildingConfig>(BusinessmanMarkets.Building)!.unlock[0]);

        private Player.BusinessmanMarket Kept => call.Get<Player.BusinessmanMarket>(Key);

        private BusinessmanMarketConfig Good(int row) => call.Tables.Find<BusinessmanMarketConfig>(row)!;

        // An unopened market has Id 0, so an id of 0 would match it and is refused by itself.
        // Buffs are counted into the waits here, so code that compares those times should get the
        // market from this method rather than from Kept.
        private Player.BusinessmanMarket MarketOf(int id)
        {
            var market = call.Kept;
            call.Require(id != 0 && market.Id == id, $"There is no market {id}");
            foreach (var (buff, since, speed) in call.CountBuffs(BusinessmanMarkets.Building, "market_buffs")) market.Rescale(buff, since, speed);
            return market;
        }

        private void Tell(Player.BusinessmanMarket market) => call.Reply(Key, market);

        /// <summary>The end of a wait that begins now.</summary>
        private int After(int seconds, BuffType wait) => call.Now + (int)(seconds * Buffs.MarketFactor(call.RunningBuffs, call.Tables.Find<LaboratoryConfig>, wait));
    }
}
