using Player;

namespace QuayMeadow.Game;

/// <summary>A block of goods in the market: one kind, or a chest with several.</summary>
public sealed class MarketGoods : Component
{
    /// <summary>A tap that ends a long touch comes later than its end.</summary>
    private const float LongPressedCool = 0.2f;

    public RewardItemEx goods;
    public RewardItemEx[] chest_items;
    public Node chest, sell_out, for_sale, bargain;
    public RawImage cost_icon;
    public Label cost_num, tx_saved;

    private BusinessmanMarketBlock? block;
    private bool is_long_pressed;

    public void SetData(BusinessmanMarketBlock data)
    {
        // asked at every movement of the list
        if (block == data && data.Count > 0) return;
        block = data;
        bool is_chest = data.Type == MarketBlockType.Chest;
        sell_out.Active = data.Count == 0;
        for_sale.Active = data.Count > 0;
        if (data.Count == 0) return;
        var items = BusinessmanMarketDataManager.ItemsOf(data);
        goods.Node.Active = !is_chest;
        chest.Active = is_chest;
        bargain.Active = data.Type == MarketBlockType.Bargain;
        tx_saved.Text = $"-{data.PercentSaved(BusinessmanMarketConfig.GetRow(data.Item)!)}%";
        RewardItemEx.Fill(is_chest ? chest_items : [goods], items);
        cost_icon.SetTexture(new BagItemData(BusinessmanMarketDataManager.PaidWith(data)).icon);
        cost_num.Text = $"{data.Cost}";
    }

    protected override void OnCreate()
    {
        var listener = EventListener.Get(Node);
        listener.onClick = _ =>
        {
            if (block is { Count: > 0 } && !is_long_pressed) BusinessmanGoodsView.Show(block);
        };
        listener.onLongPress = (_, pressed) =>
        {
            if (pressed && block is { Count: > 0, Type: not MarketBlockType.Chest })
            {
                is_long_pressed = true;
                ItemTipsView.Show(goods.item_id, goods.Node.Position);
            }
            else if (is_long_pressed)
            {
                GUIManager.Instance.HideLayout(LayoutType.ItemTipsView);
                After(LongPressedCool, () => is_long_pressed = false);
            }
        };
    }
}
