namespace QuayMeadow.Game;

/// <summary>Explains how the regatta works, page by page.</summary>
public sealed class CoopActivityHelpView : LayoutBase
{
    public Node mask, btn_close;
    public PageTurningItem page_item;

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = Hide;
        page_item.SetData();
    }
}
