namespace QuayMeadow.Game;

/// <summary>Explains how the regatta works, page by page.</summary>
public sealed class CoopActivityHelpView : LayoutBase
{
    public Node mask;
    public PageTurningItem page_item;

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = Hide;
        page_item.SetData();
    }
}
