namespace QuayMeadow.Game;

/// <summary>An ingredient: how many the player has, of how many that are needed.</summary>
public sealed class StuffUIItem : Component
{
    public RawImage tex_icon;
    /// <summary>A small picture of what becomes of it.</summary>
    public RawImage tex_point;
    public Label lbl_nums;
    /// <summary>What is tapped for its tips.</summary>
    public Node tips;
    /// <summary>Points at it while it is held.</summary>
    public Node spr_guide_arrow;
    [Unbound] public int demand_num, cur_num;

    public bool ShowNum { set => lbl_nums.Node.Active = value; }

    /// <summary>Set before <see cref="CurrentNum"/>, which shows both. 0 for none.</summary>
    public int DemandNum { get => demand_num; set => demand_num = value; }

    public int CurrentNum
    {
        get => cur_num;
        set
        {
            cur_num = value;
            UpdateNums();
        }
    }

    /// <summary>Something that is used up piece by piece.</summary>
    public void ShowOwned(BagItemData item, int count)
    {
        tex_icon.SetTexture(item.icon);
        CurrentNum = count;
        lbl_nums.Colour = count < 1 ? SettingConfig.Instance.LackColor : SettingConfig.Instance.FullColor;
    }

    public void UpdateNums()
    {
        if (demand_num == 0)
        {
            lbl_nums.Text = $"{cur_num}";
            return;
        }
        lbl_nums.Text = $"{cur_num}/{demand_num}";
        lbl_nums.Colour = cur_num < demand_num ? SettingConfig.Instance.LackColor : SettingConfig.Instance.FullColor;
    }
}
