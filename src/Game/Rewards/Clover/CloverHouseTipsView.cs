namespace QuayMeadow.Game;

/// <summary>Where clovers come from, and what they are good for.</summary>
public sealed class CloverHouseTipsView : LayoutBase
{
    public Node mask;

    public override void OnShow() => EventListener.Get(mask).onClick = Hide;
}
