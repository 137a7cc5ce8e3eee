namespace QuayMeadow.Game;

/// <summary>A day of the series: taken, there to be taken, or still wrapped.</summary>
public sealed class LoginRewardItem : Component
{
    public Label lbl_day, lbl_time;
    public Node obj_finish, obj_gift, obj_parcel, obj_timer, obj_special;
    /// <summary>The present of today, as long as it can be taken.</summary>
    public Node face;
    /// <summary>How it is wrapped, on any day and on a special one.</summary>
    public Node[] common_parcels, special_parcels;
    /// <summary>The last present is no secret.</summary>
    public RawImage final_reward;

    private int shown;

    /// <param name="day_index">from 0 on</param>
    /// <param name="config">what there is</param>
    /// <param name="is_last_day">of the series</param>
    /// <param name="claim_callback">called by a tap on the present of today</param>
    public void SetData(int day_index, SignInConfig config, bool is_last_day, Action claim_callback)
    {
        var data = LoginRewardDataManager.Instance;
        int days = data.GetLoginDays();
        bool is_claimed = data.IsTotalClaimed(), is_open = day_index == days && !is_claimed;
        lbl_day.Text = $"{day_index + 1}";
        lbl_day.Node.Active = day_index > days;
        obj_finish.Active = day_index < days;
        obj_gift.Active = day_index == days;
        face.Active = is_open;
        obj_parcel.Active = !is_open && !is_last_day;
        obj_timer.Active = is_claimed;
        final_reward.Node.Active = is_last_day && !is_open;
        if (is_last_day) final_reward.SetTexture(new BagItemData(config.reward_ids[0]).icon);
        bool is_special = config.is_special == 1;
        obj_special.Active = day_index >= days && is_special;
        foreach (var parcel in common_parcels) parcel.Active = !is_special;
        foreach (var parcel in special_parcels) parcel.Active = is_special;
        EventListener.Get(obj_gift).onClick = is_open ? _ => claim_callback() : null;
        shown = -1;
        CountDown();
    }

    protected override void OnUpdate() => CountDown();

    private void CountDown()
    {
        if (!obj_timer.ActiveInTree) return;
        int left = LoginRewardDataManager.Instance.GetNextSignRemainTime();
        if (left != shown) lbl_time.Text = UtilsFunc.formatH2M2S2Timer(shown = left);
    }
}
