using Player;

namespace QuayMeadow.Game;

/// <summary>A stall of the market with its goods. A tap looks at them, a long touch says what they are.</summary>
public abstract class MarketGoods : Component
{
    /// <summary>Nothing more is to be said of energy.</summary>
    private const int BUSINESS_POWER_ID = 117;

    /// <summary>A tap that ends a long touch comes later than its end.</summary>
    private const float LongPressedCool = 0.2f;

    public Node sell_out, for_sale;
    public RawImage cost_icon;
    public Label cost_num;

    private BusinessmanMarketBlock? block;
    private bool is_long_pressed;

    public void SetData(BusinessmanMarketBlock data)
    {
        // asked at every movement of the list
        if (block == data && data.Count > 0) return;
        block = data;
        sell_out.Active = data.Count == 0;
        for_sale.Active = data.Count > 0;
        if (data.Count == 0) return;
        cost_icon.SetTexture(new BagItemData(BusinessmanMarketDataManager.PaidWith(data)).icon);
        cost_num.Text = $"{data.Cost}";
        ShowGoods(data);
    }

    protected abstract void ShowGoods(BusinessmanMarketBlock data);

    protected virtual void OnClick(BusinessmanMarketBlock data) => BusinessmanGoodsView.Show(data);

    protected override void OnCreate()
    {
        var listener = EventListener.Get(Node);
        listener.onClick = _ =>
        {
            if (block is { Count: > 0 } && !is_long_pressed) OnClick(block);
        };
        listener.onLongPress = (_, pressed) =>
        {
            if (pressed && block is { Count: > 0, Type: not MarketBlockType.Chest, Item: not BUSINESS_POWER_ID })
            {
                is_long_pressed = true;
                ItemTipsView.Show(BusinessmanMarketDataManager.GetItemIdByConfigId(block.Item), Node.Position);
            }
            else if (is_long_pressed)
            {
                GUIManager.Instance.HideLayout(LayoutType.ItemTipsView);
                After(LongPressedCool, () => is_long_pressed = false);
            }
        };
    }
}
