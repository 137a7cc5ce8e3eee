/*
 * Unfolds a panel from the menu with the limited rewards of the key that opened the rift last, and
 * a button that leads to the gate. OnClick toggles the panel and fills it only when it opens. A
 * touch beside it, the way to the gate, or disabling the button folds it again.
 */
namespace QuayMeadow.Game;

/// <summary>What is paid for a quick way through the rift, and how long there is still time for it.</summary>
[MenuButton("btn_rift_gift", MenuPlace.Right, 2, Layout = nameof(MainMenuRiftTips))]
public sealed class MainMenuRiftTips : MenuButton
{
    public Node obj_rift_tips, btn_go;
    public RawImage[] rewards;

    private readonly Listening listening = new();

    public override string[] RefreshAfter => [EventConfig.RIFT_INFO_UPDATE];

    protected override bool IsOpen => EndTime > 0;
    /// <summary>
    /// Is 0 while there is no rift data, which makes IsOpen false.
    /// </summary>
    protected override int EndTime => RiftDataManager.Instance.GetRewardRemainTime();

    protected override void OnCreate()
    {
        base.OnCreate();
        EventListener.Get(btn_go).onClick = _ =>
        {
            obj_rift_tips.Active = false;
            Journey.Instance.To(MapIds.Home, static () => TaskDataManager.Instance.GotoBuilding(Rifts.Gate));
        };
    }

    protected override void OnClick()
    {
        obj_rift_tips.Active = !obj_rift_tips.Active;
        if (!obj_rift_tips.Active) return;
        // who is down there is on the way already
        btn_go.Active = !RiftDataManager.Instance.IsRiftMap(MapManager.Instance.CurMapId);
        var reward = RiftKeyConfig.GetRow(RiftDataManager.Instance.GetKeyId())!.limited_reward;
        // Runs over the pictures, not the rewards: of 4 pictures with 2 rewards the last two are
        // hidden, and rewards beyond the pictures are not shown.
        for (int i = 0; i < rewards.Length; i++)
        {
            rewards[i].Node.Active = i < reward.Count;
            if (i < reward.Count) rewards[i].SetTexture(new BagItemData(reward[i].id).icon);
        }
    }

    protected override void OnEnable() => listening.ToTouchBeside(Node, () => obj_rift_tips.Active = false);

    protected override void OnDisable()
    {
        listening.Stop();
        obj_rift_tips.Active = false;
    }
}
