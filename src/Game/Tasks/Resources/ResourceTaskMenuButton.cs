namespace QuayMeadow.Game;

/// <summary>Leads to what is to be cleared on the map, or to the targets of an event's map that is open again.</summary>
[MenuButton("btn_resource_task", MenuPlace.Left, 3, Icon = "ui/clearing")]
public sealed class ResourceTaskMenuButton : MenuButton
{
    private static ResourceTaskDataManager Tasks => ResourceTaskDataManager.Instance;

    private static ActivityRetroDataManager Retro => ActivityRetroDataManager.Instance;

    public override string[] RefreshAfter => [EventConfig.RESOURCE_TASK_UPDATE, EventConfig.ACTIVITY_RETRO_TASK_INFO];

    protected override bool IsOpen => Retro.IsActivityRetroMap() || Tasks.MapId == MapManager.Instance.CurMapId && !Tasks.LastDraw && ResourceTaskConfig.GetRow(Tasks.MapId) != null;
    protected override bool HasNews => Retro.IsActivityRetroMap() ? Retro.IsCanClaimTaskReward() : Tasks.IsHaveFinish;

    public override void Refresh()
    {
        base.Refresh();
        Node.Find("face/icon")!.Get<Image>()!.SetSprite("ui", Retro.IsActivityRetroMap() ? "retro_task" : "clearing");
    }

    protected override void OnClick() => ResourceTaskView.Show(MapManager.Instance.CurMapId);
}
