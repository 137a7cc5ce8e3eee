namespace QuayMeadow.Game;

/// <summary>Switches its node off at a touch on anything but these.</summary>
public sealed class UIAutoHideHelper : Component
{
    public Node[] selfObjects;

    protected override void OnEnable() => EventManager.Instance.RegisterEvent(EventConfig.EVENT_UI_DOWN, OnUiDown);
    protected override void OnDisable() => EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_UI_DOWN, OnUiDown);

    private void OnUiDown(object[] param)
    {
        if (((PointerEvent)param[0]).Hit is { } hit && !selfObjects.Contains(hit)) Node.Active = false;
    }
}
