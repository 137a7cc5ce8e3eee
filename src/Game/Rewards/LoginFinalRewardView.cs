namespace QuayMeadow.Game;

/// <summary>Hands over the one great reward at the end of something long.</summary>
public sealed class LoginFinalRewardView : LayoutBase
{
    /// <summary>For the last task of a map.</summary>
    public const int OfTask = 1;

    public Node mask, btn_display;
    public GreatReward reward;

    private int _reward_id;

    /// <param name="type">see <see cref="OfTask"/>; any other tells about the reward itself</param>
    /// <param name="reward_id">an item or building</param>
    public static void Show(int type, int reward_id) => GUIManager.Instance.ShowLayout<LoginFinalRewardView>(view => view.SetData(type, reward_id));

    public override void OnShow() => EventListener.Get(mask).onClick = EventListener.Get(btn_display).onClick = Hide;

    /// <summary>It falls to where the player finds it. Portraits and medals belong to the profile, all else waits among the prizes.</summary>
    public override void OnHide() =>
        UIItemAnimationManager.Instance.PlayPrizeRewards(_reward_id, ItemConfig.GetRow(_reward_id) is not { type: 8 or 9 });

    public void SetData(int type, int reward_id)
    {
        _reward_id = reward_id;
        var item = new BagItemData(reward_id);
        if (type == OfTask) reward.SetData(reward_id, UtilsFunc.I18n("activity.over.title"), item.Name, UtilsFunc.I18n("activity.over.tips"));
        else reward.SetData(reward_id, UtilsFunc.I18n("reward.title"), item.Name, item.Desc);
    }
}
