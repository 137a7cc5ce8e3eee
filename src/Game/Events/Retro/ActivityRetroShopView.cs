/*
 * Runs the window in which an event's coins are spent. OnShow sets the list's handlers before the
 * first Refresh, because the reload there needs them for the count and the cells. News of the shop
 * or the bag calls Refresh again, which rereads the goods and the balance, while OnUpdate keeps
 * the countdown on its own.
 */
namespace QuayMeadow.Game;

/// <summary>The shop of an event's map that is open again: it takes the coins that only come by there.</summary>
public sealed class ActivityRetroShopView : LayoutBase
{
    public Node btn_help, coin_bg;
    public Label tx_time, tx_coin_desc, tx_count_coin, tx_name, tx_count, tx_desc;
    public RawImage coin;
    public ListView ItemList;
    public TipsItemAnimation coin_tips, item_tips;

    private List<RetroShopItemConfig> items = [];
    private int shown_left;

    private static ActivityRetroDataManager Retro => ActivityRetroDataManager.Instance;

    public override void OnShow()
    {
        coin_tips.Node.Active = item_tips.Node.Active = ItemList.item_temp.Active = false;
        Listen(EventConfig.ACTIVITY_RETRO_SHOP_INFO, Refresh);
        Listen(EventConfig.BAG_INFO_UPDATE, Refresh);
        EventListener.Get(btn_help).onClick = static _ => HelpView.Show(UtilsFunc.I18n("RetroShop.help"));
        EventListener.Get(coin_bg).onClick = _ => coin_tips.Node.Active = true;
        ItemList.getItemCountHandler = () => items.Count;
        ItemList.updateItemHandler = (cell, index) => cell.Get<ActivityRetroItem>()!.SetData(items[index], ShowTips);
        // The remainder is clamped at 0 and cannot be -1, so the first OnUpdate writes the time.
        shown_left = -1;
        Refresh();
        ItemList.ResetPosition();
    }

    private void Refresh()
    {
        // ActivityRetroItem relies on a coin, so without one the window closes before the list is
        // touched.
        if (Retro.GetCurMapRetroCoin() is not { } held)
        {
            Hide();
            return;
        }
        items = Retro.GetCurMapRetroItem;
        ItemList.ReloadData();
        coin.SetTexture(held.icon);
        tx_count_coin.Text = $"x{BagDataManager.Instance.GetItemCountById(held.Id)}";
        tx_coin_desc.Text = held.Desc;
    }

    protected override void OnUpdate()
    {
        // A map without info counts as ending at 0, which shows as no time left.
        int left = Math.Max(0, (MapChapterDataManager.Instance.GetMapInfo(Retro.CurMapId())?.Timestamp ?? 0) - TimeManager.Instance.GetServerTime());
        if (left != shown_left) tx_time.Text = UtilsFunc.formatH2M2S2Timer(shown_left = left);
    }

    private void ShowTips(int item_id, Node button)
    {
        var item = new BagItemData(item_id);
        tx_name.Text = item.Name;
        tx_count.Text = UtilsFunc.I18n("RetroShop.own", Retro.GetItemNumById(item_id));
        tx_desc.Text = item.Desc;
        item_tips.Node.Position = button.Position;
        item_tips.Node.Active = true;
    }
}
