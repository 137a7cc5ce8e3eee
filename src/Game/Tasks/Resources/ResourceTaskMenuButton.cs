namespace QuayMeadow.Game;

[MenuButton("btn_resource_task", MenuPlace.Left, 3, Icon = "ui/clearing")]
public sealed class ResourceTaskMenuButton : MenuButton
{
    private static ResourceTaskDataManager Tasks => ResourceTaskDataManager.Instance;

    public override string[] RefreshAfter => [EventConfig.RESOURCE_TASK_UPDATE];

    protected override bool IsOpen => Tasks.MapId == MapManager.Instance.CurMapId && !Tasks.LastDraw && ResourceTaskConfig.GetRow(Tasks.MapId) != null;
    protected override bool HasNews => Tasks.IsHaveFinish;

    protected override void OnClick() => ResourceTaskView.Show(MapManager.Instance.CurMapId);
}
