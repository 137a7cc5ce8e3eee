/*
 * Fills one cell of the event shop's list and carries a tap on it through to the purchase. SetData
 * draws the item, its price and what is left, then sets handlers that hold on to that row. A tap
 * is checked for stock and then for coins before Ask opens a confirmation; agreeing there sends
 * the exchange request, whose callback sends the prize flying from the icon.
 */
namespace QuayMeadow.Game;

/// <summary>One of the goods of the shop on an event's map that is open again.</summary>
public sealed class ActivityRetroItem : Component
{
    public Label tx_name, tx_item_num, tx_last_num, tx_cost_num;
    public RawImage item_icon, cost_icon;
    /// <summary>Lies over what is sold out.</summary>
    public Node mask;
    public Node tips, btn_buy;

    /// <param name="row">what it sells</param>
    /// <param name="tell">says what an item is, beside a button</param>
    public void SetData(RetroShopItemConfig row, Action<int, Node> tell)
    {
        // ActivityRetroShopView closes itself when there is no coin, before it reloads its list,
        // so a coin is taken to exist here.
        var (item, coin) = (new BagItemData(row.item_id), ActivityRetroDataManager.Instance.GetCurMapRetroCoin()!);
        int left = ActivityRetroDataManager.Instance.GetLastBuyNum(row.id, row.buy_count);
        item_icon.SetTexture(item.icon);
        cost_icon.SetTexture(coin.icon);
        tx_name.Text = item.Name;
        string num = row.item_num > 1 ? $"x{row.item_num}" : "";
        tx_item_num.Text = num;
        tx_last_num.Text = UtilsFunc.I18n("RetroShop.inventory", Math.Max(0, left));
        tx_cost_num.Text = $"{row.cost_num}";
        mask.Active = left <= 0;
        btn_buy.Active = left > 0;
        EventListener.Get(tips).onClick = button => tell(row.item_id, button);
        EventListener.Get(mask).onClick = static _ => HUDController.Tell("RetroShop.over");
        // The cell and its button share one handler; the stock is the number read when the cell
        // was filled, while the coins are counted at the tap.
        EventListener.Get(Node).onClick = EventListener.Get(btn_buy).onClick = _ =>
        {
            if (left <= 0) HUDController.Tell("RetroShop.over");
            else if (BagDataManager.Instance.GetItemCountById(coin.Id) < row.cost_num) HUDController.Tell("RetroShop.lack");
            else Ask(row, item, $"{item.Name} {num}".Trim());
        };
    }

    private void Ask(RetroShopItemConfig row, BagItemData item, string what) =>
        ConfirmView.Show(UtilsFunc.I18n("RetroShop.reward"), UtilsFunc.I18n("RetroShop.confirm", what, row.cost_num), false, () =>
        {
            // Taken before the request, so the flight starts where the icon was when the player
            // agreed.
            var from = item_icon.Node.Position;
            ActivityRetroDataManager.Instance.RequestExchangeItem(row.id, () =>
                UIItemAnimationManager.Instance.PlayItemFlyRewards(row.item_id, row.item_num, from, FlyTargets.Rewarded(item, item.type == BagItemType.building).Position));
        }, false, null, null, null, [.. item.icon], false, false, ConfirmView.Top);
}
