using Player;

namespace QuayMeadow.Game;

/// <summary>A place in the market: a block of goods, Silas, or room for one more block.</summary>
public sealed class BusinessmanMarketItem : Component
{
    /// <summary>He is as broad as two places, and covers the one before his own.</summary>
    private const int BusinessmanPlace = 2;

    public Node Businessman;
    public MarketNormalGoods normal_goods;
    /// <summary>Bargains and chests.</summary>
    public MarketSpecialGoods special_goods;
    public Node add_block;
    /// <summary>Whether the player may add it, or which level will.</summary>
    public Node plus, locked;
    public Label tx_add, tx_buy_cost;

    private int? shown;

    /// <summary>How many there are.</summary>
    public static int Places => Data.GetMarketBlocksInfo() is { } blocks ? blocks.Count + BusinessmanPlace + (Data.NextBlockPrice == null ? 0 : 1) : 0;

    private static BusinessmanMarketDataManager Data => BusinessmanMarketDataManager.Instance;

    public void SetData(int index)
    {
        int place = index < BusinessmanPlace ? index - 1 : index - BusinessmanPlace;
        Businessman.Active = index == BusinessmanPlace;
        SetBlockInfo(Businessman.Active ? null : Data.GetMarketBlocksInfo()!.ElementAtOrDefault(place));
        add_block.Active = place == Data.GetMarketBlocksInfo()!.Count;
        // asked at every movement of the list
        if (!add_block.Active || shown == Data.NextBlockPrice && plus.Active == Data.CanAddBlock) return;
        shown = Data.NextBlockPrice;
        plus.Active = Data.CanAddBlock;
        locked.Active = !plus.Active;
        tx_add.Text = plus.Active ? UtilsFunc.I18n("businessmanmarket.tips26") : UtilsFunc.I18n("tips.levellimited", Data.NextBlockLevel);
        tx_buy_cost.Text = $"{shown}";
    }

    protected override void OnCreate() => EventListener.Get(add_block).onClick = static _ =>
    {
        if (Data.CanAddBlock) BusinessmanPurchaseView.ShowAddBlock(Data.NextBlockPrice!.Value);
        else HUDController.Tell("businessmanmarket.tips29");
    };

    private void SetBlockInfo(BusinessmanMarketBlock? block)
    {
        MarketGoods? part = block == null ? null : block.Type is MarketBlockType.Bargain or MarketBlockType.Chest ? special_goods : normal_goods;
        normal_goods.Node.Active = part == normal_goods;
        special_goods.Node.Active = part == special_goods;
        part?.SetData(block!);
    }
}
