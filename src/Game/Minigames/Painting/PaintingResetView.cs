namespace QuayMeadow.Game;

/// <summary>Asks before all paint is gone: that cannot be taken back.</summary>
public sealed class PaintingResetView : LayoutBase
{
    public Node btnYes, btnNo, btn_close, goMask;

    [Unbound] public Action? OnReset;

    public override void OnShow()
    {
        EventListener.Get(goMask).onClick = EventListener.Get(btn_close).onClick = EventListener.Get(btnNo).onClick = Hide;
        EventListener.Get(btnYes).onClick = _ =>
        {
            Hide();
            OnReset?.Invoke();
        };
    }
}
