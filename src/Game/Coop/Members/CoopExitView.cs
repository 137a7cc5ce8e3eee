namespace QuayMeadow.Game;

/// <summary>Asks before the player leaves their cooperative, or gives it up as the last one.</summary>
public sealed class CoopExitView : LayoutBase
{
    public Node btn_confirm;
    public CoopBadgeItem badge_item;
    public Label tip;

    private static CoopDataManager Data => CoopDataManager.Instance;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.CoopExitView);

    public override void OnShow()
    {
        bool is_last = Data.IsDissolveClub();
        badge_item.SetData(Data.GetBadgeAndFlagIDs());
        tip.Text = is_last ? WordsOf("Community_word_149", "Community_word_104") : WordsOf("Community_word_148", "Community_word_103", Markup.Plain(Data.GetClubInfo()?.Name ?? ""));
        if (!is_last && Data.GetMyselfPurview() == Cooperatives.Founder) tip.Text += $"\n{UtilsFunc.I18n("ui.coop.heir")}";
        if (CoopActivityDataManager.Instance.IsHaveTaskDoing() is { } task) tip.Text += $"\n{UtilsFunc.I18n("ui.coop.task.lost", task.Progress, OrderCoopConfig.GetRow(task.ConfigId)?.target_num ?? 0)}";
        EventListener.Get(btn_confirm).onClick = _ =>
        {
            if (is_last) NetworkManager.Instance.Request("coop_dissolve");
            else Data.ExitClub(NetworkManager.Instance.UserID);
            Hide();
        };
    }

    /// <summary>Who has not been there for long has to wait until they can join another one.</summary>
    private static string WordsOf(string free, string waits, params object[] about) =>
        Data.GetJoinCoopWaitTime() is > 0 and var wait ? UtilsFunc.I18n(waits, [.. about, UtilsFunc.FormatH2M2S2Trim(wait, -1)]) : UtilsFunc.I18n(free, about);
}
