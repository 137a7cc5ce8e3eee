using Player;

namespace QuayMeadow.Game;

/// <summary>Silas's market as the server last told of it, and what the player does there.</summary>
public sealed class BusinessmanMarketDataManager : SessionSingleton<BusinessmanMarketDataManager>
{
    public const int hire_item_id = BusinessmanMarkets.HireToken, ads_hire_id = BusinessmanMarkets.ByAdvert;

    /// <summary>Rows of the gem offers that hire him.</summary>
    public static readonly int[] businessman_hire = [14, 15, 16];

    private readonly Listening listening = new();
    private readonly RequestGate gate = new();
    private BusinessmanMarket? _info;

    /// <summary>Seconds for which Silas can be had for less after he has been hired.</summary>
    public static int discountTriggerTime => GlobalConfig.Number("bm_discount_time");

    /// <summary>Seconds for which that still lasts.</summary>
    public int DiscountLeft => _info?.DiscountLeft(Now, discountTriggerTime) ?? 0;

    /// <summary>Whether Silas can be had for less now.</summary>
    public bool IsNextHiringDiscount() => DiscountLeft > 0;

    /// <summary>Gems for other goods at once.</summary>
    public int GemsToRefresh => _info?.GemsToRefresh(Now, GlobalConfig.Number("bm_refresh_time"), GlobalConfig.Number("bm_refresh_cost_num")) ?? 0;

    /// <summary>Gems for the next block; null when the player has all.</summary>
    public int? NextBlockPrice => _info?.MarketBlocks.Count <= BusinessmanMarketBlockConfig.config.Count
        ? BusinessmanMarketBlockConfig.PriceAfter(_info!.MarketBlocks.Count, BusinessmanMarketBlockConfig.config.Values) : null;

    /// <summary>Whether the player's level allows another block.</summary>
    public bool CanAddBlock => _info?.MarketBlocks.Count < RoleLevelConfig.GetRow(PlayerDataManager.Instance.Player!.Level)?.bm_block;

    /// <summary>The level from which on there may be another block.</summary>
    public int NextBlockLevel => RoleLevelConfig.config.Values.FirstOrDefault(it => it.bm_block > _info?.MarketBlocks.Count)?.id ?? 0;

    /// <summary>An advert that would hire Silas.</summary>
    public static AdsItem? Advert => AdsDataManager.Instance.GetAdsByType(AdsUIType.BusinessmanMarket);

    private static IEnumerable<BusinessmanMarketConfig> Rows => BusinessmanMarketConfig.config.Values;

    private int Id => _info?.Id ?? 0;
    private static int Now => TimeManager.Instance.GetServerTime();

    public override void Init() => listening.To(EventConfig.BUFF_INFO_UPDATE, OnBuffListUpdate);

    public override void Destroy() => listening.Stop();

    /// <summary>Null before the player has a market.</summary>
    public BusinessmanMarket? GetBusinessmanMarketInfo() => _info;
    public List<BusinessmanMarketBlock>? GetMarketBlocksInfo() => _info?.MarketBlocks;
    public List<BusinessmanMarketBlock>? GetBusinessmanBlocksInfo() => _info?.BusinessmanBlocks;

    /// <summary>What the message does not mention stays as it is.</summary>
    [Reply("businessman_market", order: 1)]
    public void RpMarketInfo(BusinessmanMarket data)
    {
        // the server's times know already which buffs are over
        LaboratoryDataManager.Instance.GetCurActiveBuffs();
        if (_info == null) _info = data;
        else Renew(_info, data);
        // his lots go by their places, whatever the message calls them
        foreach (var (place, offer) in _info.BusinessmanBlocks.Index()) offer.Id = place;
        Tell();
    }

    /// <summary>A buff has shortened a wait. Now that it is over, what is left takes its full time again.</summary>
    public void OnBuffListUpdate(object[] args)
    {
        if (_info == null || args is not [LaboratoryDataManager.DirtyBuffs, List<Buff> over]) return;
        var ended = from buff in over
                    let row = LaboratoryConfig.GetRow(buff.BuffId)
                    where row?.target.Contains(BusinessmanMarkets.Building) == true
                    select (row, buff.EndTime);
        // what is left grows by all buffs of the kind, also those that did not run: two that end together count once
        foreach (var (row, end) in ended.DistinctBy(static it => it.row.type))
            _info.Rescale(row, end, LaboratoryDataManager.Instance.GetBuffCoefByTargetIdFromLabCfg(BusinessmanMarkets.Building, (BuffType)row.type, calCurrBuff: false));
        Tell();
    }

    /// <summary>The item behind a row of the market's goods; 0 without such a row.</summary>
    public static int GetItemIdByConfigId(int id) => BusinessmanMarketConfig.GetRow(id)?.item_id ?? 0;
    public static ItemConfig? GetItemByConfig(int id) => ItemConfig.GetRow(GetItemIdByConfigId(id));

    /// <summary>The first row that sells an item; 0 when none does.</summary>
    public static int GetConfigIDByItemID(int itemId) => Rows.FirstOrDefault(it => it.item_id == itemId)?.id ?? 0;

    /// <summary>What is in a block.</summary>
    public static List<StructIDNum> ItemsOf(BusinessmanMarketBlock block) => block.Parts.ConvertAll(static it => new StructIDNum { ItemId = GetItemIdByConfigId(it.ItemId), ItemNum = it.ItemNum });

    /// <summary>The item that pays for a block.</summary>
    public static int PaidWith(BusinessmanMarketBlock block) => block.PaidWith(BusinessmanMarketConfig.GetRow(block.Item)!);

    /// <summary>Whether a block still lies in its place. While the player thinks about it there may come another.</summary>
    public bool IsForSale(BusinessmanMarketBlock block, bool is_found) =>
        (is_found ? _info?.BusinessmanBlocks : _info?.MarketBlocks)?.ElementAtOrDefault(block.Id) is { Count: > 0 } there && (there.Item, there.Price, there.Count) == (block.Item, block.Price, block.Count);

    /// <summary>All items that Silas can be sent for.</summary>
    public static List<int> TatalItem =>
        [.. Rows.Where(static it => it.IsSearchable && GetItemByConfig(it.id)?.unlock <= PlayerDataManager.Instance.Player!.Level).Select(static it => it.item_id).Distinct()];

    /// <param name="type">an item type</param>
    public static List<int> GetCanSearchGoodsID(int type) => TatalItem.FindAll(it => ItemConfig.GetRow(it)!.type == type);

    /// <summary>Asks for the market when it is not known yet, or has other goods by now.</summary>
    public void KeepUpToDate()
    {
        if (_info == null || _info.MarketRefreshTime <= Now) gate.Ask("businessman_market_info");
    }

    /// <param name="agreed">gems; while the player thought about it the goods may have changed, and others would cost more</param>
    public void RequestRefresh(int agreed)
    {
        if (GemsToRefresh <= agreed) gate.Request("businessman_market_refresh", new() { { "id", Id } });
    }

    public void RequestAddBlock() => gate.Request("businessman_market_addBlock", new() { { "id", Id } });

    /// <summary>Whether the player can pay a block. Who cannot is shown where there is more.</summary>
    public static bool CheckBalance(BusinessmanMarketBlock block)
    {
        bool is_gem = PaidWith(block) == ItemIds.Gem;
        var player = PlayerDataManager.Instance;
        if ((is_gem ? player.GetGemNum() : player.GetGoldNum()) >= block.Cost) return true;
        PaymentView.Show(is_gem ? PaymentView.GemPage : PaymentView.GoldPage);
        return false;
    }

    /// <summary>Buys a block that the player can pay.</summary>
    /// <param name="block">the block</param>
    /// <param name="is_found">Silas has found it for the player</param>
    /// <param name="done">called when it is paid</param>
    public void RequestBuy(BusinessmanMarketBlock block, bool is_found, Action done)
    {
        if (PaidWith(block) == ItemIds.Gem) CostGemConfirmView.Show(block.Cost, new BagItemData(GetItemIdByConfigId(block.Item)).NameWithCount(block.Count), Send);
        else if (CheckBalance(block)) Send();

        void Send()
        {
            if (IsForSale(block, is_found)) gate.Request("businessman_market_buyBlock", new() { { "id", Id }, { "block_index", block.Id }, { "type", is_found ? "businessman" : "market" } }, done);
        }
    }

    /// <param name="item">a row of the market's goods</param>
    /// <param name="done">called when he has found some</param>
    public void RequestSearch(int item, Action done) => gate.Request("businessman_market_search", new() { { "id", Id }, { "item", item } }, done);

    /// <param name="buy_id">how he is paid; see <see cref="BusinessmanMarkets"/></param>
    /// <param name="done">called when he is there</param>
    public void RequsetHireBusinessman(int buy_id, Action? done) => gate.Request("businessman_market_lease", new() { { "id", Id }, { "buy_id", buy_id } }, done);

    /// <summary>An advert that was watched hires him.</summary>
    public void RequstAdsHire(int ad_id) => gate.Request("businessman_market_lease", new() { { "id", Id }, { "buy_id", ads_hire_id }, { "ad_id", ad_id } });

    /// <summary>Silas cannot look for it after all.</summary>
    [ServerError(AnswerCode.NothingFound)]
    public static void SearchError()
    {
        GUIManager.Instance.HideLayout(LayoutType.BusinessmanSearchResultView);
        GUIManager.Instance.HideLayout(LayoutType.BusinessmanSearchView);
        HUDController.Tell("businessmanMarket.error.tips");
    }

    private static void Tell() => EventManager.Instance.PostEvent(EventConfig.BUSINESSMAN_MARKET_UPDATE);

    private static void Renew(BusinessmanMarket market, BusinessmanMarket news)
    {
        if (news.Id != 0) market.Id = news.Id;
        if (news.MarketRefreshTime != 0) market.MarketRefreshTime = news.MarketRefreshTime;
        if (news.BusinessmanCoolingTime != 0) market.BusinessmanCoolingTime = news.BusinessmanCoolingTime;
        if (news.BusinessmanBlocks.Count > 0 || news.BusinessmanLeaseTime != 0)
        {
            market.BusinessmanBlocks.Clear();
            market.BusinessmanBlocks.AddRange(news.BusinessmanBlocks);
        }
        if (news.BusinessmanLeaseTime != 0) market.BusinessmanLeaseTime = news.BusinessmanLeaseTime;
        foreach (var block in news.MarketBlocks)
        {
            if (block.Id < market.MarketBlocks.Count) market.MarketBlocks[block.Id] = block;
            else market.MarketBlocks.Add(block);
        }
    }
}
