namespace QuayMeadow.Game;

/// <summary>What the academy can teach one building. Each lesson takes materials, and makes the next one dearer.</summary>
public sealed class AcademyUpgradeView : LayoutBase
{
    public PressFeel btn_upgrade;
    public Label Name, lv_text, upgrate_des;
    public AcademyUpgradeKindItem[] upgradeKinds;
    public AcademyUpgradeResouce resouce;
    /// <summary>The upgrade that is chosen, and what it comes to with one more level.</summary>
    public RawImage seletedUpgrade;
    public Label next_value;
    /// <summary>The upgrade that is chosen has gone as far as it can.</summary>
    public Node tip_full_lv;
    /// <summary>There is nothing left to learn.</summary>
    public Node tx_fullGrade;
    /// <summary>All that belongs to the next level.</summary>
    public Node seleteUpgradeShow;

    private int seleted_Type;
    // whose window the player came from
    private BaseGameObjectData? buildData;

    /// <summary>The row of what is taught.</summary>
    public int buildingID { get; private set; }

    private static AcademyDataManager Data => AcademyDataManager.Instance;

    /// <param name="_building_id">the row of a building, a train or an island</param>
    /// <param name="_buildData">the workshop to return to; null for none</param>
    public static void Show(int _building_id, BaseGameObjectData? _buildData)
    {
        if (Data.IsAcademyBuildFinish()) GUIManager.Instance.ShowLayout<AcademyUpgradeView>(view => view.SetData(_building_id, _buildData));
        else HUDController.Tell("Academy.information");
    }

    public override void OnShow()
    {
        Listen(EventConfig.BAG_INFO_UPDATE, Refresh);
        EventListener.Get(btn_upgrade.Node).onClick = _ => Upgrade();
    }

    public void SetData(int _building_id, BaseGameObjectData? _buildData)
    {
        (buildingID, buildData, seleted_Type) = (_building_id, _buildData, 0);
        var row = AcademyConfig.GetRow(buildingID)!;
        Name.Text = UtilsFunc.I18n(row.name);
        upgrate_des.Text = UtilsFunc.I18n("Academy.empty");
        seletedUpgrade.Node.Active = tip_full_lv.Active = false;
        resouce.Node.Active = true;
        ShowWhetherReady(false);
        for (int i = 0; i < upgradeKinds.Length; i++)
        {
            upgradeKinds[i].Node.Active = i < row.type.Length;
            if (i < row.type.Length) upgradeKinds[i].setData(row.type[i], this);
        }
        Refresh([]);
    }

    public void Refresh(object[] param)
    {
        var needs = AcademyConfig.GetRow(buildingID)!.upgrade_needs_id;
        int level = Data.getBuildingLv(buildingID);
        lv_text.Text = $"{level}";
        tx_fullGrade.Active = level > needs.Length;
        seleteUpgradeShow.Active = !tx_fullGrade.Active;
        if (!tx_fullGrade.Active) resouce.setData(needs[level - 1]);
    }

    public void ShowSeletedUpgrade(AcademyUpgradeKindItem _AUI)
    {
        foreach (var kind in upgradeKinds) kind.seleted.Active = kind == _AUI;
        seleted_Type = _AUI.upgradeType;
        var row = AcademyTypeConfig.GetRow(seleted_Type)!;
        upgrate_des.Text = UtilsFunc.I18n(row.describe, string.Format(BuffManager.DarkFormat, Data.GetBuildingUpgradePerLevelValue(buildingID, seleted_Type)));
        bool goes_on = Data.getUpgradeTypeNextAddLevel(buildingID, seleted_Type) != 0;
        tip_full_lv.Active = !goes_on;
        seletedUpgrade.Node.Active = resouce.Node.Active = goes_on;
        seletedUpgrade.SetTexture(row.icon);
        next_value.Text = Data.GetBuildingUpgradeValue(buildingID, seleted_Type, is_next_level: true, is_sign: true);
        ShowWhetherReady(goes_on);
    }

    // it still answers: with what it waits for
    private void ShowWhetherReady(bool is_ready)
    {
        var face = btn_upgrade.face.Get<Image>()!;
        face.SetGreyColor(!is_ready);
        face.Colour = Colour.White with { A = is_ready ? 1 : 0.5f };
    }

    private void Upgrade()
    {
        if (seleted_Type == 0) HUDController.Tell("Academy.empty");
        else if (Data.getBuildingUpgradeTypeLv(buildingID, seleted_Type) >= Data.getBuildingUpgradeLimit(buildingID, seleted_Type))
        {
            int level = Data.getUpgradeTypeNextAddLevel(buildingID, seleted_Type);
            HUDController.Tell(level == 0 ? "Academy.levelfull" : "Academy.levelremain", level);
        }
        else if (resouce.need_item.Count == 0) Teach();
        else
        {
            var needed = resouce.need_item.ToList();
            BuyOrderItemView.Show(needed, () =>
            {
                BagDataManager.Instance.RequestBuyItem(
                    needed.ConvertAll(static it => it.ItemId), needed.ConvertAll(static it => Math.Max(0, it.ItemNum - BagDataManager.Instance.GetItemCountById(it.ItemId))), null);
                Teach();
            });
        }
    }

    private void Teach()
    {
        var workshop = buildData;
        Data.RequestUpgrade(buildingID, seleted_Type, () => { if (workshop != null) ItemComposeView.Show(workshop); });
        Hide();
    }
}
