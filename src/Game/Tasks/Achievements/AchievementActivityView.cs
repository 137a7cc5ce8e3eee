/*
 * Shows one event's set and lets its chest be claimed. Show hands the id and its kind to SetData,
 * which keeps them; Refresh then looks the set up by them, at first and after each
 * ACHIEVEMENT_INFO_UPDATE, and the list's handlers read their cells from it. If the set has no
 * info, the window closes itself.
 */
namespace QuayMeadow.Game;

/// <summary>What there is to be found while an event runs, and the chest for whoever finds all of it.</summary>
public sealed class AchievementActivityView : LayoutBase
{
    private int id;
    private string id_type = "";
    private ActivitySet? set;

    public Slider progress;
    public Label txtProgres;
    public Image btnClaimReward;
    /// <summary>Says that the chest can be opened.</summary>
    public Node objClaimMark;
    public Sprite sprBox, sprBoxOpen;
    public ListView lvTargets;
    /// <summary>What is in the chest.</summary>
    public Node objTips;
    public RawImage rewardIcon;

    /// <param name="id">the map or the contest</param>
    /// <param name="id_type">see <see cref="ActivitySet"/></param>
    public static void Show(int id, string id_type) => GUIManager.Instance.ShowLayout<AchievementActivityView>(view => view.SetData(id, id_type));

    public override void OnShow()
    {
        Listen(EventConfig.ACHIEVEMENT_INFO_UPDATE, Refresh);
        EventListener.Get(btnClaimReward.Node).onClick = _ => OnClickBox();
        lvTargets.item_temp.Active = objTips.Active = false;
        lvTargets.getItemCountHandler = () => set?.Targets.Length ?? 0;
        // No cell is asked for while set is null, since the count is then 0.
        lvTargets.updateItemHandler = (cell, index) => cell.Get<AchievementActivityTargetItem>()!.SetData(set!.Targets[index], set.Has(set.Targets[index]));
    }

    public override void OnHide()
    {
        if (GUIManager.Live<AchievementView>() is { isShow: true } behind) behind.Refresh([]);
    }

    public void SetData(int id, string id_type)
    {
        (this.id, this.id_type) = (id, id_type);
        Refresh();
        // Only here and not in Refresh, so that news from the server does not scroll the list
        // back.
        lvTargets.ResetPosition();
    }

    public void Refresh()
    {
        set = ActivitySet.Find(id, id_type);
        if (set?.Info is not { } info)
        {
            Hide();
            return;
        }
        lvTargets.ReloadData();
        progress.Value = set.Progress;
        txtProgres.Text = $"{set.Found}/{set.Targets.Length}";
        btnClaimReward.Sprite = info.ClaimedReward ? sprBoxOpen : sprBox;
        btnClaimReward.NativeSize();
        objClaimMark.Active = set.IsClaimable;
        rewardIcon.SetTexture(new BagItemData(set.Reward).icon);
    }

    private void OnClickBox()
    {
        if (Input.IsSecondClick) return;
        AchievementDataManager.Instance.RequestClaimActivityReward(id, id_type);
        // The request above does nothing unless the set is claimable, so with 3 of 5 found a tap
        // just opens the tips and the next one closes them. Once the reward is claimed they can
        // still close, but not open.
        objTips.Active = !objTips.Active && set?.Info is not { ClaimedReward: true };
    }
}
