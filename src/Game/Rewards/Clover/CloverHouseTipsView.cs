namespace QuayMeadow.Game;

/// <summary>Where clovers come from, and what they are good for.</summary>
public sealed class CloverHouseTipsView : LayoutBase
{
    public Node mask, btn_close;

    public override void OnShow() => EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = Hide;
}
