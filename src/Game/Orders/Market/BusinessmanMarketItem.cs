namespace QuayMeadow.Game;

/// <summary>A place in the market: a block of goods, Silas, or room for one more block.</summary>
public sealed class BusinessmanMarketItem : Component
{
    /// <summary>He is as broad as two places, and covers the one before his own.</summary>
    private const int BusinessmanPlace = 2;

    public Node Businessman;
    public MarketGoods goods;
    public Node add_block;
    public Label tx_buy_cost;

    /// <summary>How many there are.</summary>
    public static int Places => Data.GetMarketBlocksInfo() is { } blocks ? blocks.Count + BusinessmanPlace + (Data.NextBlock == null ? 0 : 1) : 0;

    private static BusinessmanMarketDataManager Data => BusinessmanMarketDataManager.Instance;

    public void SetData(int index)
    {
        var blocks = Data.GetMarketBlocksInfo()!;
        int place = index < BusinessmanPlace ? index - 1 : index - BusinessmanPlace;
        bool is_businessman = index == BusinessmanPlace, is_goods = !is_businessman && place >= 0 && place < blocks.Count;
        Businessman.Active = is_businessman;
        goods.Node.Active = is_goods;
        add_block.Active = place == blocks.Count;
        if (is_goods) goods.SetData(blocks[place]);
        if (add_block.Active) tx_buy_cost.Text = $"{Data.NextBlock!.num}";
    }

    protected override void OnCreate() => EventListener.Get(add_block).onClick = static _ =>
    {
        if (Data.CanAddBlock) BusinessmanPurchaseView.ShowAddBlock(Data.NextBlock!.num);
        else GUIManager.Instance.HUDController.AddStaticTips(UtilsFunc.I18n("businessmanmarket.tips29"), "businessmanmarket.tips29", false);
    };
}
