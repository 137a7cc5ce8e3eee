namespace QuayMeadow.Game;

/// <summary>A counter of the main menu. A tap opens a sheet that tells more; the next touch anywhere else closes it.</summary>
public abstract class MainMenuCounter : Component
{
    protected abstract void SetTipShow(bool is_show);

    protected override void OnCreate()
    {
        SetTipShow(false);
        EventListener.Get(Node).onClick = _ => SetTipShow(true);
    }

    protected override void OnEnable()
    {
        EventManager.Instance.RegisterEvent(EventConfig.EVENT_UI_DOWN, OnUiDown);
        EventManager.Instance.RegisterEvent(EventConfig.EVENT_SCENE_TOUCH_DOWN, OnSceneDown);
    }

    protected override void OnDisable()
    {
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_UI_DOWN, OnUiDown);
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_SCENE_TOUCH_DOWN, OnSceneDown);
    }

    private void OnUiDown(object[] args)
    {
        if (((PointerEvent)args[0]).Hit is { } hit && hit.InParents<MainMenuCounter>() != this) SetTipShow(false);
    }

    private void OnSceneDown(object[] args) => SetTipShow(false);
}
