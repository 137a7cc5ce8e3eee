namespace QuayMeadow.Game;

/// <summary>Explains the stars of a special set.</summary>
public sealed class SpecialStarTipsView : LayoutBase
{
    public Node mask, btn_close;

    public override void OnShow() => EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = Hide;
}
