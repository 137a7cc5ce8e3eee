namespace QuayMeadow.Game;

/// <summary>There on an event's map that is open again for the player. Its coins fly here.</summary>
[MenuButton("btn_retro_shop", MenuPlace.Left, 7, Icon = "ui/retro_shop")]
public sealed class ActivityRetroShopMenuButton : MenuButton
{
    private static ActivityRetroDataManager Retro => ActivityRetroDataManager.Instance;

    // each time has its own news
    private static string Opened => $"retro_map_{Retro.CurMapId()}";
    private static int Ends => MapChapterDataManager.Instance.GetMapInfo(Retro.CurMapId())?.Timestamp ?? 0;

    public override string[] RefreshAfter => [EventConfig.ACTIVITY_RETRO_TASK_INFO];

    protected override bool IsOpen => Retro.IsActivityRetroMap();
    protected override bool HasNews => UtilsFunc.GetInt(Opened) != Ends;

    public override void Refresh()
    {
        base.Refresh();
        GUIManager.Instance.posHelper.pos_retro_shop = Node.Active ? Node : null;
    }

    protected override void OnClick()
    {
        UtilsFunc.SetInt(Opened, Ends);
        Refresh();
        GUIManager.Instance.ShowLayout(LayoutType.ActivityRetroShopView);
    }
}
