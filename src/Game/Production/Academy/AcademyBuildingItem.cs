namespace QuayMeadow.Game;

/// <summary>A building that the academy can make better: how good it is, and what the next level takes.</summary>
public sealed class AcademyBuildingItem : Component
{
    public RawImage building_icon;
    public Label Name, building_lv;
    /// <summary>Lies over what the player does not have yet.</summary>
    public Node mask;
    public Node btn_upgrade, fulllevel;
    /// <summary>What it has been given, and how much of it.</summary>
    public RawImage[] upgrade_types;
    public Label[] upgrade_values;
    public AcademyUpgradeResouce resouce;
    /// <summary>Tells what such an upgrade does while it is held.</summary>
    public Node tip;
    public Label tip_desc;

    private static AcademyDataManager Data => AcademyDataManager.Instance;

    /// <param name="_building_id">its place in the academy's list</param>
    public void setData(int _building_id)
    {
        int building = Data.GetBuildingID(_building_id);
        var row = AcademyConfig.GetRow(building)!;
        building_icon.SetTexture(row.icon);
        Name.Text = UtilsFunc.I18n(row.name);
        tip.Active = false;
        mask.Active = !MapManager.Instance.IsExistGameObjectByResourceID(building);
        EventListener.Get(mask).onClick = static _ => GUIManager.Instance.HUDController.AddStaticTips(UtilsFunc.I18n("Academy.unbuilded.tips"), "Academy.unbuilded.tips", false);
        EventListener.Get(btn_upgrade).onClick = _ => AcademyUpgradeView.Show(building, null);
        for (int i = 0; i < upgrade_types.Length; i++) ShowUpgrade(i, row);

        int level = Data.getBuildingLv(building);
        building_lv.Text = $"{level}";
        bool is_full = level > row.upgrade_needs_id.Length;
        (fulllevel.Active, btn_upgrade.Active) = (is_full, !is_full);
        if (is_full) resouce.clearResouce();
        else resouce.setData(row.upgrade_needs_id[level - 1]);
    }

    private void ShowUpgrade(int place, AcademyConfig row)
    {
        int type = row.type.ElementAtOrDefault(place);
        var icon = upgrade_types[place];
        icon.Node.Active = Data.getBuildingUpgradeTypeLv(row.id, type) > 0;
        if (!icon.Node.Active) return;
        var kind = AcademyTypeConfig.GetRow(type)!;
        icon.SetTexture(kind.icon);
        upgrade_values[place].Text = Data.GetBuildingUpgradeValue(row.id, type, is_next_level: false, is_sign: true);
        EventListener.Get(icon.Node).onLongPress = (_, held) =>
        {
            tip.Active = held;
            tip_desc.Text = UtilsFunc.I18n(kind.describe, string.Format(BuffManager.DeepGreenFormat, Data.GetBuildingUpgradeValue(row.id, type, is_next_level: false, is_sign: false)));
        };
    }
}
