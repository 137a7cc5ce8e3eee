namespace QuayMeadow.Game;

/// <summary>Says that eggs lie in a yard. A tap on it collects them.</summary>
public sealed class HudPoultryyardEggs : hud_object_info
{
    private const string Asset = "hud_poultryyard_eggs";

    /// <summary>There is no room for another egg.</summary>
    public Node lbl_max_text;
    /// <summary>All that can be seen of it.</summary>
    public Node root;
    private bool main_ui_show = true;

    public static HudPoultryyardEggs? Show(BuildGameObject yard)
    {
        var bubble = Take<HudPoultryyardEggs>(Asset, GUIManager.Instance.HUDController.MapSigns);
        if (bubble == null) return null;
        EventListener.Get(bubble.root).onClick = _ => yard.OnClick();
        bubble.UpdatePosition(yard.Data);
        bubble.Unfold();
        return bubble;
    }

    public void SetFull(bool full) => lbl_max_text.Active = full;

    public override void Hide() => Fold();

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventConfig.EVENT_MAIN_MENU_SHOW, OnMenuShown);
        Listen(EventConfig.EVENT_MAIN_MENU_HIDE, OnMenuHidden);
    }

    protected override void OnLateUpdate()
    {
        root.Active = main_ui_show && targetObj?.IsInFog() != true;
        UpdatePosition();
    }

    private void OnMenuShown(object[] _) => main_ui_show = true;
    private void OnMenuHidden(object[] _) => main_ui_show = false;
}
