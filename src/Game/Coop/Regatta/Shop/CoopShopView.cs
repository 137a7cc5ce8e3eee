/*
 * OnShow wires the buttons, the grid and three events, asks for the activity date and draws at
 * once. Refresh is the one path for redrawing: it reads division, coins and offers anew from the
 * managers. The countdown runs apart from it, once a second while the view is enabled, and one tip
 * panel serves the buttons and the offers.
 */
namespace QuayMeadow.Game;

/// <summary>The regatta's shop: it takes the coins that cooperative tasks bring, and has new goods each season.</summary>
public sealed class CoopShopView : LayoutBase
{
    public Node btnHelp, btnTimeTips, btnCoinTips;
    public Label txtTime, txtDivision, txtCoin;
    public Node objDivision;
    public Image imgDivision;
    public GridView lvItems;
    public StuffTipsItem tips;

    private List<int> shopItemIDs = [];

    private static CoopActivityDataManager Regatta => CoopActivityDataManager.Instance;

    public override void OnShow()
    {
        EventListener.Get(btnHelp).onClick = static _ => HelpView.Show(UtilsFunc.I18n("co-op_help.tips"));
        EventListener.Get(btnTimeTips).onClick = it => tips.ShowOver(it, UtilsFunc.I18n("co-op_time.title"), UtilsFunc.I18n("co-op_time.tips"));
        EventListener.Get(btnCoinTips).onClick = it => tips.ShowOver(it, new BagItemData(ItemIds.CoopCoin).Name, UtilsFunc.I18n("co-op_pay.tips"));
        tips.Node.Active = false;
        lvItems.item_temp.Active = false;
        lvItems.getItemCountHandler = () => shopItemIDs.Count;
        // The grid counts in rows and columns, so the cell's place is turned into an index of the
        // flat id list.
        lvItems.updateItemHandler = (cell, row, col) => cell.Get<CoopShopItem>()!.SetData(shopItemIDs[lvItems.RowColToIndex(row, col)], this);
        Listen(EventConfig.BAG_INFO_UPDATE, Refresh);
        Listen(EventConfig.COOP_SHOP_INFO_UPDATE, Refresh);
        Listen(EventConfig.COOP_ACTIVITY_DATE, Refresh);
        // a new season may have begun since they were told
        Regatta.RequestActivityDate();
        Refresh();
        // Later refreshes leave this out, so a purchase does not send the player back to the top.
        lvItems.ResetPosition();
    }

    /// <summary>Says which division an offer is for.</summary>
    public void ShowTips(int division_id, Node offer) => tips.ShowOver(offer, DivisionLook.NameOf(division_id), UtilsFunc.I18n("co-op_shop.tips1"));

    protected override void OnEnable() => Every(1, ShowTime);
    protected override void OnDisable() => CancelCalls();

    private void Refresh()
    {
        // Stores the current season as seen, which makes HasNewGoods false. It runs on each
        // refresh, so a season that begins while the shop is open is marked as well; season 0 is
        // not stored.
        CoopShopDataManager.SeeGoods();
        int division = Regatta.GetCurRankLevel();
        objDivision.Active = CoopDataManager.Instance.IsHaveCoop();
        imgDivision.SetDivision(division);
        txtDivision.Text = DivisionLook.NameOf(division);
        txtCoin.Text = CoopShopDataManager.Coins;
        // The grid's handlers read this list, so it must be replaced before ReloadData.
        shopItemIDs = CoopShopDataManager.GetCurAllShopItemID();
        lvItems.ReloadData();
        ShowTime();
    }

    private void ShowTime()
    {
        // A refresh time of 1000 against a server time of 940 leaves 60 for the timer; at 0 or
        // below the fixed text takes its place.
        int left = Regatta.GetShopRefreshTime() - TimeManager.Instance.GetServerTime();
        txtTime.Text = left < 1 ? UtilsFunc.I18n("co-op_activities.53") : UtilsFunc.formatH2M2S2Timer(left);
    }
}
