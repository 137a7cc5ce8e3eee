namespace QuayMeadow.Game;

/// <summary>Explains how a statue is dressed.</summary>
public sealed class TrimmingHelpView : LayoutBase
{
    public Node mask, btn_close;
    public PageTurningItem page_item;

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = Hide;
        page_item.SetData();
    }
}
