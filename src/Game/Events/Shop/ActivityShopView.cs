/*
 * Lists what the running event's stall sells, with the player's balance and a countdown to its
 * end. Refresh reads the ids and the closing time together, on opening and on news of the stock or
 * the bag; OnUpdate counts down to that time and calls Refresh when it reaches zero. One tip node
 * serves the time, the coin and the goods, whose cells reach it through the static s_ShowTips.
 */
namespace QuayMeadow.Game;

/// <summary>The stall of the event that runs: its goods, and what is left to pay with.</summary>
public sealed class ActivityShopView : LayoutBase
{
    private const int MostShown = 99999;

    public Node btnHelp, bg_time, bg_coin, obj_tips;
    public ListView lvItems;
    /// <summary>In the place of the goods when the event is over.</summary>
    public Node lbl_empty;
    public Label txt_tips, txt_coin, txt_time, txt_title;
    public RawImage img_coin;

    private List<int> shopItemIDs = [];
    private int closes, shown_left;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.ActivityShopView);

    /// <summary>Says in the open window what is sold.</summary>
    public static void s_ShowTips(int id, System.Numerics.Vector3 position)
    {
        if (ActivityShopItemConfig.GetRow(id) is { } row && GUIManager.Live<ActivityShopView>() is { } view)
            view.ShowTips(new BagItemData(row.item_id).Desc, position);
    }

    public override void OnShow()
    {
        obj_tips.Active = lvItems.item_temp.Active = false;
        foreach (string change in (string[])[EventConfig.ACTIVITY_SHOP_INFO_UPDATE, EventConfig.BAG_INFO_UPDATE]) Listen(change, Refresh);
        Listen(EventConfig.EVENT_UI_DOWN, _ => obj_tips.Active = false);
        EventListener.Get(btnHelp).onClick = static _ => HelpView.Show(UtilsFunc.I18n("shop_help"));
        EventListener.Get(bg_time).onClick = it => ShowTips(UtilsFunc.I18n("shop_tips1"), it.Position);
        EventListener.Get(bg_coin).onClick = it => ShowTips(UtilsFunc.I18n("shop_tips2"), it.Position);
        lvItems.getItemCountHandler = () => shopItemIDs.Count;
        lvItems.updateItemHandler = (cell, index) => cell.Get<ActivityShopItem>()!.SetData(shopItemIDs[index]);
        txt_title.Text = UtilsFunc.I18n("shop_title");
        // Differs from any clamped remainder, so the first OnUpdate sets the time and bg_coin.
        shown_left = -1;
        Refresh();
        lvItems.ResetPosition();
    }

    private void Refresh()
    {
        shopItemIDs = ActivityShopDataManager.GetCurAllShopItemID();
        // With no goods this is the present time, so the countdown stands at zero.
        closes = ActivityShopDataManager.GetShopRefreshTime();
        lvItems.ReloadData();
        lbl_empty.Active = shopItemIDs.Count == 0;
        // An empty stall leaves the coin icon and the number as they were; otherwise the first
        // row's cost_id stands for the whole stall.
        if (shopItemIDs is not [var first, ..]) return;
        int coin = ActivityShopItemConfig.GetRow(first)!.cost_id;
        img_coin.SetTexture(new BagItemData(coin).icon);
        // A balance of 120000 shows as 99999.
        txt_coin.Text = $"{Math.Min(BagDataManager.Instance.GetItemCountById(coin), MostShown)}";
    }

    protected override void OnUpdate()
    {
        int left = Math.Max(0, closes - TimeManager.Instance.GetServerTime());
        if (left == shown_left) return;
        // Stored before the Refresh below, so zero is handled on one frame and not again on each
        // one after it.
        shown_left = left;
        bg_coin.Active = left > 0;
        txt_time.Text = left > 0 ? UtilsFunc.formatH2M2S2Timer(left) : UtilsFunc.I18n("co-op_activities.53");
        // nobody is there any more to sell anything
        if (left == 0) Refresh();
    }

    private void ShowTips(string text, System.Numerics.Vector3 position)
    {
        txt_tips.Text = text;
        obj_tips.Position = position;
        obj_tips.Active = true;
    }
}
