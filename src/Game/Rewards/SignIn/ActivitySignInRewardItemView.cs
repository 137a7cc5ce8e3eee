namespace QuayMeadow.Game;

/// <summary>A day of an event's presents.</summary>
public sealed class ActivitySignInRewardItemView : Component
{
    public Label lbl_day, lbl_count, lbl_time;
    public RawImage icon;
    public Node common_bg, special_bg, obj_today, obj_special, obj_finish, obj_time;

    private int shown;

    /// <summary>The present of today, which can be taken.</summary>
    public bool is_ok { get; private set; }

    private static ActivitySignInRewardDataManager Data => ActivitySignInRewardDataManager.Instance;

    /// <param name="id">row of the present</param>
    /// <param name="day">from 1 on</param>
    /// <param name="take">called by a tap on the present of today</param>
    public void SetData(int id, int day, Action take)
    {
        var row = ActivitySignInItemConfig.GetRow(id)!;
        int today = Data.TotalDays;
        is_ok = day == today && Data.IsDue;
        obj_today.Active = is_ok;
        icon.Node.Scale = new(1);
        icon.Node.SetButtonEffect(is_ok, is_fade: false);
        obj_time.Active = day == today && Data.GetNextSignRemainTime() > 0;
        common_bg.Active = row.is_special == 0;
        special_bg.Active = row.is_special != 0;
        obj_special.Active = row.is_special != 0 && day >= today;
        obj_finish.Active = day < today;
        icon.SetTexture(row.icon is [_, _] picture ? [.. picture] : new BagItemData(row.rewards[0].id).icon);
        lbl_count.Text = row.icon.Count > 0 ? "" : $"x{row.rewards[0].num}";
        lbl_day.Text = $"{day}";
        EventListener.Get(Node).onClick = _ => { if (is_ok) take(); };
        shown = -1;
        CountDown();
    }

    /// <returns>whether the present has just come</returns>
    public bool CountDown()
    {
        if (!obj_time.Active) return false;
        int left = Data.GetNextSignRemainTime();
        if (left != shown) lbl_time.Text = UtilsFunc.formatH2M2S2Timer(shown = left);
        return left == 0;
    }
}
