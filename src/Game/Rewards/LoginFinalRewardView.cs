namespace QuayMeadow.Game;

/// <summary>Hands over the one great reward at the end of something long.</summary>
public sealed class LoginFinalRewardView : LayoutBase
{
    /// <summary>For the last of the daily presents, and for the last task of a map.</summary>
    public const int OfSignIn = 0, OfTask = 1;

    public Node btn_display;
    public Label lbl_display;
    public GreatReward reward;

    private int _reward_id;

    /// <param name="type">see <see cref="OfSignIn"/> and <see cref="OfTask"/>; any other tells about the reward itself</param>
    /// <param name="reward_id">an item or building</param>
    public static void Show(int type, int reward_id) => GUIManager.Instance.ShowLayout<LoginFinalRewardView>(view => view.SetData(type, reward_id));

    public override void OnShow() => EventListener.Get(btn_display).onClick = Hide;

    /// <summary>It falls to where the player finds it. Portraits and medals belong to the profile, all else waits among the prizes.</summary>
    public override void OnHide() =>
        UIItemAnimationManager.Instance.PlayPrizeRewards(_reward_id, ItemConfig.GetRow(_reward_id) is not { type: 8 or 9 });

    public void SetData(int type, int reward_id)
    {
        _reward_id = reward_id;
        var item = new BagItemData(reward_id);
        lbl_display.Text = UtilsFunc.I18n(type == OfSignIn ? "btn.display" : "activity.over.btn");
        if (type == OfSignIn) reward.SetData(reward_id, UtilsFunc.I18n("reward.title"), item.Name, UtilsFunc.I18n("login.20days.tips2"));
        else if (type == OfTask) reward.SetData(reward_id, UtilsFunc.I18n("activity.over.title"), item.Name, UtilsFunc.I18n("activity.over.tips"));
        else reward.SetData(reward_id, UtilsFunc.I18n("reward.title"), item.Name, item.Desc);
    }
}
