namespace QuayMeadow.Game;

/// <summary>Asks before all paint is gone: that cannot be taken back.</summary>
public sealed class PaintingResetView : LayoutBase
{
    public Node btnYes;

    [Unbound] public Action? OnReset;

    public override void OnShow() => EventListener.Get(btnYes).onClick = _ =>
    {
        Hide();
        OnReset?.Invoke();
    };
}
