namespace QuayMeadow.Game;

/// <summary>Silas's market: goods by the block, Silas himself, and room for one more block.</summary>
public sealed class BusinessmanMarketView : LayoutBase
{
    public Node btn_purchase;
    public GridView gv_block;
    public Label tx_refrush_time, tx_cost_num;
    public RawImage cost_icon;

    /// <summary>The goods of the blocks that are seen.</summary>
    private int[] shown = [];

    private static BusinessmanMarketDataManager Data => BusinessmanMarketDataManager.Instance;

    /// <summary>Opens it as soon as the player has a market.</summary>
    public static void Show()
    {
        if (Data.GetBusinessmanMarketInfo() != null) GUIManager.Instance.ShowLayout(LayoutType.BusinessmanMarketView);
    }

    public override void OnShow()
    {
        Listen(EventConfig.BUSINESSMAN_MARKET_UPDATE, Refresh);
        Refresh();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventListener.Get(btn_purchase).onClick = static _ => BusinessmanPurchaseView.ShowRefresh(Data.GemsToRefresh);
        cost_icon.SetTexture(new BagItemData(GlobalConfig.Number("bm_refresh_cost_id")).icon);
        gv_block.item_temp.Active = false;
        gv_block.getItemCountHandler = static () => BusinessmanMarketItem.Places;
        gv_block.updateItemHandler = (cell, row, col) => cell.Get<BusinessmanMarketItem>()!.SetData(gv_block.RowColToIndex(row, col));
        Every(1, RefrushTime);
    }

    /// <summary>A new block is brought into view; other goods are looked at from the start.</summary>
    private void Refresh()
    {
        RefrushTime();
        int[] goods = [.. Data.GetMarketBlocksInfo()!.Select(static it => it.Item)];
        bool is_added = shown.Length > 0 && goods.Length > shown.Length, is_other = !goods.SequenceEqual(shown);
        shown = goods;
        gv_block.ReloadData();
        if (is_added) gv_block.MoveToItemPos(BusinessmanMarketItem.Places - 1, tween: true);
        else if (is_other) gv_block.ResetPosition();
    }

    private void RefrushTime()
    {
        if (!isShow || Data.GetBusinessmanMarketInfo() is not { } market) return;
        tx_refrush_time.Text = MarketTime.Left(market.MarketRefreshTime, BuffType.MarketRefresh);
        tx_cost_num.Text = $"{Data.GemsToRefresh}";
    }
}
