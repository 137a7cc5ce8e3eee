using Player;

namespace QuayMeadow.Game;

/// <summary>Goods of one kind for the usual price.</summary>
public sealed class MarketNormalGoods : MarketGoods
{
    public RawImage goods_icon;
    public Label goods_num;
    /// <summary>The server has something special about them that this version does not know.</summary>
    public Node hightLight;

    protected override void ShowGoods(BusinessmanMarketBlock data)
    {
        goods_icon.SetTexture(new BagItemData(BusinessmanMarketDataManager.GetItemIdByConfigId(data.Item)).icon);
        goods_num.Text = $"x{data.Count}";
        hightLight.Active = data.Type != MarketBlockType.Goods;
    }

    protected override void OnClick(BusinessmanMarketBlock data)
    {
        if (BusinessmanMarketDataManager.CheckBalance(data)) base.OnClick(data);
    }
}
