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

    /// <summary>The row of the building.</summary>
    public int building_id { get; private set; }

    private static AcademyDataManager Data => AcademyDataManager.Instance;

    /// <param name="_building_id">its place in the academy's list</param>
    public void setData(int _building_id)
    {
        building_id = Data.GetBuildingID(_building_id);
        var row = AcademyConfig.GetRow(building_id)!;
        building_icon.SetTexture(row.icon);
        Name.Text = UtilsFunc.I18n(row.name);
        tip.Active = false;
        mask.Active = !Data.IsOwned(building_id);
        EventListener.Get(mask).onClick = static _ => HUDController.Tell("Academy.unbuilded.tips");
        EventListener.Get(btn_upgrade).onClick = _ => AcademyUpgradeView.Show(building_id, null);
        refushInfo();
    }

    /// <summary>Shows what changes with each lesson.</summary>
    public void refushInfo()
    {
        var row = AcademyConfig.GetRow(building_id)!;
        building_lv.Text = $"{Data.getBuildingLv(building_id)}";
        for (int i = 0; i < upgrade_types.Length; i++) ShowUpgrade(i, row);
        JudgeIsFullGrade(row);
    }

    /// <summary>Shows what the next level takes, or that there is none.</summary>
    public void JudgeIsFullGrade(AcademyConfig config)
    {
        int level = Data.getBuildingLv(config.id);
        bool is_full = level > config.upgrade_needs_id.Length;
        (fulllevel.Active, btn_upgrade.Active) = (is_full, !is_full);
        if (is_full) resouce.clearResouce();
        else resouce.setData(config.upgrade_needs_id[level - 1]);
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
