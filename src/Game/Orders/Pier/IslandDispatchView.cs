/*
 * Lets the player put a bonus item aboard, shows the odds that result, and sends the chosen boat.
 * setData stores island and boat and starts with nothing aboard; a dropped cell goes through Take
 * to usingAddtionItem, which redraws the odds and then the stock. The choice is kept only in
 * showCell.itemID, which Refresh and Send read back. Bag and worker events redraw stock and crew,
 * but not the odds.
 */
namespace QuayMeadow.Game;

/// <summary>Sends a boat to an island, with something aboard that brings it luck.</summary>
public sealed class IslandDispatchView : LayoutBase
{
    public Node dispatchObejct;
    public Label lbl_title, lbl_desc, lbl_time, dispatchInfo, lbl_farmer_count;
    public RawImage islandIma;
    public IslandAwardItem[] awdObj;
    /// <summary>What helps on this island.</summary>
    public IslandAddtionItem[] adt_item;
    /// <summary>The place aboard.</summary>
    public IslandAddtionItem showCell;

    private IslandConfig island = null!;
    private int ship_ID;

    private static IslandDataManager Data => IslandDataManager.Instance;
    private static int FreeWorkers => WorkerDataManager.Instance.GetUsableWorksCount();

    public static void show(int _islandID, int _shipID) => GUIManager.Instance.ShowLayout<IslandDispatchView>(view => view.setData(_islandID, _shipID));

    public override void OnShow()
    {
        Listen(EventConfig.BAG_INFO_UPDATE, Refresh);
        Listen(EventConfig.WORKER_INFO_UPDATE, OnFarmerCountUpdate);
        EventListener.Get(dispatchObejct).onClick = _ => Send();
        // A drop counts only on the place aboard; anywhere else the choice stays as it is. The
        // item is read at the moment of the drop, so the handler follows whatever the cell shows
        // by then.
        foreach (var cell in adt_item) cell.OnLetGo = target => { if (target == showCell) Take(cell.itemID); };
        // Letting go of the item aboard takes it off, wherever it lands.
        showCell.OnLetGo = _ => usingAddtionItem(0);
    }

    public void setData(int _islandID, int _shipID)
    {
        (island, ship_ID) = (IslandConfig.GetRow(_islandID)!, _shipID);
        lbl_title.Text = UtilsFunc.I18n(island.name);
        lbl_desc.Text = UtilsFunc.I18n(island.desc);
        islandIma.SetTexture(island.res_bg_name);
        lbl_time.Text = TripForecast.Time(island);
        dispatchInfo.Text = $"{island.gold_cost}";
        usingAddtionItem(0);
        OnFarmerCountUpdate();
    }

    /// <summary>Who has none of it may buy one.</summary>
    private void Take(int item)
    {
        if (item == showCell.itemID) return;
        if (BagDataManager.Instance.GetItemCountById(item) > 0) usingAddtionItem(item);
        else BuyOrderItemView.Show(item, 1, () => BagDataManager.Instance.RequestBuyItem(item, 1, WhileOpen(() => usingAddtionItem(item))));
    }

    /// <summary>Nothing leaves the bag before the boat does.</summary>
    /// <param name="item">0 for none</param>
    private void usingAddtionItem(int item)
    {
        // Must come before Refresh, which reads the item back from this cell to count what is
        // left.
        showCell.setData(item, 0);
        // A laboratory factor of 1 means no bonus, so the mark needs both an item and a factor
        // above 1.
        bool is_buffed = item != 0 && LaboratoryDataManager.Instance.GetOutputBonusByItemID(Trips.Pier) > 1;
        IslandAwardItem.Fill(awdObj, island, TripForecast.Odds(island, item), is_buffed);
        Refresh();
    }

    private void Refresh()
    {
        for (int i = 0; i < adt_item.Length; i++)
        {
            // Cells match the island's helpers by position; past the end of the list this gives 0
            // and the cell is hidden.
            int item = island.probability_add.ElementAtOrDefault(i);
            adt_item[i].Node.Active = item != 0;
            // The bag still holds the item aboard, so one is taken off for display: 3 in the bag
            // with one aboard shows 2.
            if (item != 0) adt_item[i].setData(item, BagDataManager.Instance.GetItemCountById(item) - (item == showCell.itemID ? 1 : 0));
        }
    }

    private void OnFarmerCountUpdate()
    {
        // Capped at the crew: for a crew of 3, five free workers read 3/3 and two read 2/3 in the
        // lack colour.
        int crew = IslandDataManager.Crew, free = Math.Min(FreeWorkers, crew);
        lbl_farmer_count.Text = $"{free}/{crew}";
        lbl_farmer_count.Colour = free < crew ? SettingConfig.Instance.LackColor : SettingConfig.Instance.FullColor;
    }

    private void Send()
    {
        // Workers are checked before gold, so a player short of both is offered workers first.
        // Both are read afresh at the tap.
        if (FreeWorkers < IslandDataManager.Crew) GemChargeView.Show(GemChargeView.GemCostType.worker);
        else if (PlayerDataManager.Instance.GetGoldNum() < island.gold_cost) PaymentView.Show(PaymentView.GoldPage);
        else
            Data.RequestTransport(ship_ID, island.id, showCell.itemID, WhileOpen(() =>
            {
                SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.general_confirm);
                Hide();
                GUIManager.Instance.HideLayout(LayoutType.IslandInfoView);
            }));
    }
}
