/*
 * Draws one row of the boat list in one of three states: on a trip, idle, or not owned yet.
 * SetData picks the state from the boat, null meaning not owned, and hands over to ShowStatus or
 * ShowPrice for the rest. While a boat is out, OnUpdate watches for its return and swaps the
 * status text and claim button without a new SetData.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>A boat and what can be done with it now, or the next one to be had.</summary>
public sealed class IslandShipItem : Component
{
    public Colour color_back, color_busy;
    public Label txt_status, txt_unlock_name, txt_unlock_cost;
    /// <summary>Speaks of a boat that is on no trip.</summary>
    public Label txt_rest;
    /// <summary>The boat, or the island that it has been sent to.</summary>
    public RawImage picture;
    public TripPanel trip;
    public Node btn_start, btn_claim, btn_unlock, icon_unlock_cost;
    /// <summary>Who rows it, or could.</summary>
    public Node obj_farmer_root;
    public Label lbl_farmer_count;

    private PierShip? _info;

    private static IslandDataManager Data => IslandDataManager.Instance;
    private static int Now => TimeManager.Instance.GetServerTime();

    /// <param name="ship_info">null for a boat that the player does not have yet</param>
    public void SetData(PierShip? ship_info)
    {
        _info = ship_info;
        // Comparing with false keeps null out: a missing boat is neither on a trip nor idle.
        bool on_trip = ship_info?.IsIdle == false;
        picture.SetGreyColor(ship_info == null);
        picture.SetTexture(on_trip ? IslandConfig.GetRow(ship_info!.IslandConfigId)!.res_name : MapBuildingConfig.GetRow(IslandConfigEx.ship_id)!.icon);
        trip.Node.Active = on_trip;
        txt_rest.Node.Active = !on_trip;
        btn_start.Active = ship_info?.IsIdle == true;
        // Both start hidden, since the row may have shown another state before; ShowStatus and
        // ShowPrice turn them on again where they apply.
        btn_claim.Active = btn_unlock.Active = false;
        obj_farmer_root.Active = ship_info != null;
        if (ship_info != null) ShowCrew(ship_info);
        if (on_trip)
        {
            trip.SetData(ship_info!);
            ShowStatus();
        }
        else if (ship_info != null) txt_rest.Text = UtilsFunc.I18n("wharf.ship.spare");
        else ShowPrice(Data.GetShipsInfo()?.Count ?? 0);
    }

    protected override void OnCreate()
    {
        EventListener.Get(btn_start).onClick = _ => IslandChooseView.Show(_info!.Id);
        EventListener.Get(btn_claim).onClick = _ => Data.RequestClaimShip(_info!.Id);
    }

    protected override void OnUpdate()
    {
        // The claim button doubles as the last state shown: once the boat is back the two differ,
        // ShowStatus runs, and they agree again.
        if (_info != null && btn_claim.Active != _info.IsBack(Now)) ShowStatus();
    }

    private void ShowStatus()
    {
        bool back = btn_claim.Active = _info!.IsBack(Now);
        txt_status.Text = UtilsFunc.I18n(back ? "wharf.ship.back" : "wharf.ship.busy");
        txt_status.Colour = back ? color_back : color_busy;
    }

    private void ShowCrew(PierShip ship)
    {
        int crew = IslandDataManager.Crew, rowing = Data.GetShipUsingWorkersCount(ship);
        // With nobody rowing, shows who could: for a crew of 3, five free workers give 3/3 and two
        // give 2/3.
        if (rowing == 0) rowing = Math.Min(WorkerDataManager.Instance.GetUsableWorksCount(), crew);
        lbl_farmer_count.Text = $"{rowing}/{crew}";
        lbl_farmer_count.Colour = rowing < crew ? SettingConfig.Instance.LackColor : Colour.White;
    }

    /// <summary>
    /// Takes the number of boats owned as the index of the next: with 2 boats it reads entry 2, the
    /// third one's. Both lists need an entry there.
    /// </summary>
    private void ShowPrice(int berth)
    {
        int level = IslandConfigEx.GetShipUnlockLevel()[berth], price = IslandConfigEx.GetShipUnlockCost()[berth];
        btn_unlock.Active = PlayerDataManager.Instance.Player!.Level >= level;
        txt_rest.Text = btn_unlock.Active ? UtilsFunc.I18n("ui.wharf.next") : UtilsFunc.I18n("wharf.unlock.ship", level);
        txt_unlock_name.Text = UtilsFunc.I18n(price == 0 ? "btn.wharf.free" : "btn.wharf.buy");
        txt_unlock_cost.Text = $"{price}";
        // A price of 0 shows the free label alone, without number or icon.
        icon_unlock_cost.Active = txt_unlock_cost.Node.Active = price > 0;
        EventListener.Get(btn_unlock).onClick = _ =>
        {
            // Gold is checked at the tap, so the button stays visible to a player who has the
            // level but not the gold.
            if (PlayerDataManager.Instance.GetGoldNum() < price) PaymentView.Show(PaymentView.GoldPage);
            else Data.RequestUnlockShip();
        };
    }
}
