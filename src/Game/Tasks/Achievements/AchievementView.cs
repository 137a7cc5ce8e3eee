/*
 * Shows achievements and event sets as two lists behind tabs. OnShow wires the list handlers,
 * selects the first tab and then scrolls to the first claimable achievement, which needs the ids
 * that Refresh has just loaded and has to follow ResetPosition to keep its place. Refresh runs on
 * each tab change and each ACHIEVEMENT_INFO_UPDATE; it replaces the lists, and the handlers read
 * the fields when called, so they see the new ones.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>What the player has become known for, and the sets of events.</summary>
public sealed class AchievementView : LayoutBase
{
    private List<int> achievementShowIDs = [];
    /// <summary>
    /// Contests get negative keys, so that contest 7 (-7) and map 7 (7) stay apart.
    /// </summary>
    private readonly SteadyOrder<ActivityAchievementInfo> order = new(static it => it.ActId != 0 ? -it.ActId : it.MapId);
    private List<ActivityAchievementInfo> activities_sorted = [];
    // 0 = achievements, 1 = sets of events
    private int curSelectIndex;

    public Node btnHelp;
    public ToggleTag[] tgls;
    public Node activityNew;
    public ListView lvAchievement, lvAchievementActivity;
    public Node lbl_achievement_activity_empty;

    public override void OnShow()
    {
        Listen(EventConfig.ACHIEVEMENT_INFO_UPDATE, () => Refresh([]));
        EventListener.Get(btnHelp).onClick = static _ => HelpView.Show(UtilsFunc.I18n("achievement.helper"));
        ToggleTag.OnTap(tgls, OnSelectTgl);
        lvAchievement.item_temp.Active = lvAchievementActivity.item_temp.Active = false;
        lvAchievement.getItemCountHandler = () => achievementShowIDs.Count;
        lvAchievement.updateItemHandler = (cell, index) => cell.Get<AchievementItem>()!.SetData(achievementShowIDs[index]);
        lvAchievementActivity.getItemCountHandler = () => activities_sorted.Count;
        lvAchievementActivity.updateItemHandler = (cell, index) =>
            cell.Get<AchievementActivityItem>()!.SetData(ActivitySet.IdOf(activities_sorted[index]), ActivitySet.KindOf(activities_sorted[index]));
        // Has to precede OnSelectTgl, whose Refresh asks this order for its list.
        order.Forget();
        OnSelectTgl(0);
        lvAchievement.ResetPosition();
        ShowFirstReward();
    }

    public void OnSelectTgl(int index)
    {
        ToggleTag.Select(tgls, index);
        curSelectIndex = index;
        // Refresh reads IsNew before Look records the finds as seen; the other way round the mark
        // would go out at once.
        Refresh([]);
        // the mark stays until the player looks elsewhere
        if (index == 1) activities_sorted.ForEach(SeenFinds.Look);
    }

    public void Refresh(object[] param)
    {
        // Done on both tabs, since the mark for new finds depends on it even while achievements
        // are shown.
        activities_sorted = order.Of(AchievementDataManager.Instance.GetSortedActivityAchieveList());
        activityNew.Active = activities_sorted.Exists(SeenFinds.IsNew);
        bool is_events = curSelectIndex == 1;
        lvAchievement.Node.Active = !is_events;
        lvAchievementActivity.Node.Active = is_events;
        lbl_achievement_activity_empty.Active = is_events && activities_sorted.Count == 0;
        if (is_events) lvAchievementActivity.ReloadData();
        else
        {
            achievementShowIDs = AchievementDataManager.Instance.GetVisiableAchievementIDs();
            lvAchievement.ReloadData();
        }
    }

    private void ShowFirstReward()
    {
        // Gives -1 when nothing can be claimed; achievements without a record are passed over.
        int first = achievementShowIDs.FindIndex(static id => AchievementDataManager.Instance.GetAchievementInfo(id) is { } info && AchievementConfig.GetRow(id)!.CanClaim(info));
        if (first >= 0) lvAchievement.MoveToItemPos(first, false, 0.5f, true);
    }
}
