namespace QuayMeadow.Game;

/// <summary>A tap here closes the window around it, unless the window gives it another meaning: its cross, and what lies beside its paper.</summary>
public sealed class WayOut : Component
{
    protected override void OnCreate() => EventListener.Get(Node).onClick ??= static go => go.InParents<LayoutBase>()?.Hide();
}
