using Player;

namespace QuayMeadow.Game;

/// <summary>Offers to buy what the player lacks for something. Who shows it does the rest.</summary>
public sealed class BuyOrderItemView : LayoutBase
{
    public Node btn_deliver, btn_close;
    public Label tx_title, tx_tip, lbl_cost_gem;
    public RawImage[] tex_cost_item;
    public Label[] lbl_cost_num;

    /// <param name="items">all that it takes</param>
    /// <param name="buy">runs when the player agrees to the price</param>
    public static void Show(List<StructIDNum> items, Action buy) => GUIManager.Instance.ShowLayout<BuyOrderItemView>(view => view.UpdateInfo(items, buy));

    public static void Show(int item_id, int item_num, Action buy) => Show([new StructIDNum { ItemId = item_id, ItemNum = item_num }], buy);

    public void UpdateInfo(List<StructIDNum> items, Action buy)
    {
        tx_title.Text = UtilsFunc.I18n("tips.product.1");
        tx_tip.Text = UtilsFunc.I18n("button.order.buy.1");
        var missing = items.FindAll(static it => LackOf(it) > 0);
        for (int i = 0; i < tex_cost_item.Length; i++)
        {
            tex_cost_item[i].Node.Active = i < missing.Count;
            if (i >= missing.Count) continue;
            tex_cost_item[i].SetTexture(new BagItemData(missing[i].ItemId).icon);
            lbl_cost_num[i].Text = $"{missing[i].ItemNum - LackOf(missing[i])}/{missing[i].ItemNum}";
            lbl_cost_num[i].Colour = SettingConfig.Instance.OrderLackColor;
        }
        SetPrice(missing.Sum(static it => LackOf(it) * new BagItemData(it.ItemId).GemCost()),
            string.Join(", ", missing.Select(static it => new BagItemData(it.ItemId).NameWithCount(LackOf(it)))), buy);
    }

    /// <summary>Offers one thing for a price.</summary>
    /// <param name="picture">of what is offered</param>
    /// <param name="gems">the price</param>
    /// <param name="buy">runs when the player agrees to it</param>
    /// <param name="decline">runs when the player does not want it</param>
    public static void Show(List<string> picture, int gems, Action buy, Action decline) => GUIManager.Instance.ShowLayout<BuyOrderItemView>(view =>
    {
        view.tx_title.Text = UtilsFunc.I18n("wharf.title.locked");
        view.tx_tip.Text = UtilsFunc.I18n("wharf.text.locked");
        for (int i = 0; i < view.tex_cost_item.Length; i++) view.tex_cost_item[i].Node.Active = i == 0;
        view.tex_cost_item[0].SetTexture(picture);
        view.lbl_cost_num[0].Text = "";
        view.SetPrice(gems, view.tx_title.Text, buy);
        EventListener.Get(view.btn_close).onClick = _ =>
        {
            view.Hide();
            decline();
        };
    });

    /// <summary>Whoever declined last time may have had more to do.</summary>
    public override void OnShow() => EventListener.Get(btn_close).onClick = Hide;

    private static int LackOf(StructIDNum item) => item.ItemNum - BagDataManager.Instance.GetItemCountById(item.ItemId);

    private void SetPrice(int gems, string purpose, Action buy)
    {
        lbl_cost_gem.Text = $"{gems}";
        EventListener.Get(btn_deliver).onClick = _ =>
        {
            Hide();
            CostGemConfirmView.Show(gems, purpose, buy);
        };
    }
}
