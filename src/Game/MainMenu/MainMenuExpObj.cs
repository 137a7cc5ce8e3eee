namespace QuayMeadow.Game;

/// <summary>Who is playing, and how far the next level is.</summary>
public sealed class MainMenuExpObj : MainMenuCounter
{
    public Slider bar_exp;
    public Label lbl_level, lbl_exp_tips, tx_name;
    public Node obj_exp_tips;
    public RawImage avatar;
    /// <summary>There is a face or a medal that the player has not seen yet.</summary>
    public Node new_tip;

    /// <summary>There is a face that the player has not looked at yet.</summary>
    public static bool have_new_avatar => AvatarDataManager.Instance.new_avatar_list.Count > 0;

    public void Refresh()
    {
        var me = PlayerDataManager.Instance;
        if (me.Player is not { } player) return;
        lbl_level.Text = $"{player.Level}";
        tx_name.Text = UserNames.Of(player.UserId, player.UserName);
        if (new BagItemData(player.Avatar).icon is { Length: > 0 } picture) avatar.SetTexture(picture);
        RefreshNews();
        int exp = me.GetExp(), next = me.GetNextLevelExp(), start = RoleLevelConfig.GetRow(player.Level)?.exp_sum ?? 0;
        lbl_exp_tips.Text = next == 0 ? UtilsFunc.I18n("Max") : UtilsFunc.I18n("barrage.level.1", next - exp);
        bar_exp.Value = next == 0 ? 1 : (float)(exp - start) / (next - start);
    }

    public void RefreshNews() => new_tip.Active = have_new_avatar || PlayerDataManager.Instance.have_new_medal;

    protected override void OnCreate()
    {
        base.OnCreate();
        AvatarDataManager.AvatarRufrushFunc += RefreshNews;
        AvatarDataManager.Instance.CheckAllNewAvatar();
        EventListener.Get(avatar.Node).onClick = static _ => PlayerInfoView.Show(0);
    }

    protected override void OnDestroy()
    {
        AvatarDataManager.AvatarRufrushFunc -= RefreshNews;
        base.OnDestroy();
    }

    protected override Node Tip => obj_exp_tips;

    protected override void SetTipShow(bool is_show) => obj_exp_tips.Active = is_show;
}
