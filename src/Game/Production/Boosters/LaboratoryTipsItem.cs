/*
 * Describes a row of LaboratoryConfig: SetData fills the panel, while TextOf serves other places
 * that need only the sentence about its effect.
 */
namespace QuayMeadow.Game;

/// <summary>What a buff does, for how long, and what it takes.</summary>
public sealed class LaboratoryTipsItem : Component
{
    public Label txt_title, txt_desc, txt_duration;
    public RawImage[] cost_icons;
    public Label[] cost_nums;

    /// <summary>
    /// Duration and value go into the translated text as its arguments, in this order.
    /// </summary>
    public static string TextOf(LaboratoryConfig row) => UtilsFunc.I18n(row.desc, DurationOf(row), row.value);

    public void SetData(int buff_id)
    {
        var row = LaboratoryConfig.GetRow(buff_id)!;
        txt_title.Text = UtilsFunc.I18n(row.name);
        txt_desc.Text = TextOf(row);
        txt_duration.Text = DurationOf(row);
        for (int i = 0; i < cost_icons.Length; i++)
        {
            // With 3 icons and 2 costs the third pair is hidden; costs beyond the icons are not
            // shown.
            cost_icons[i].Node.Active = cost_nums[i].Node.Active = i < row.cost.Count;
            if (i >= row.cost.Count) continue;
            cost_icons[i].SetTexture(new BagItemData(row.cost[i].item_id).icon);
            cost_nums[i].Text = $"{row.cost[i].count}";
        }
    }

    private static string DurationOf(LaboratoryConfig row) => UtilsFunc.FormatH2M2S2Trim(row.duration, 0);
}
