namespace QuayMeadow.Game;

/// <summary>Explains how a statue is dressed.</summary>
public sealed class TrimmingHelpView : LayoutBase
{
    public Node mask;
    public PageTurningItem page_item;

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = Hide;
        page_item.SetData();
    }
}
