namespace QuayMeadow.Game;

/// <summary>Explains how the regatta works, page by page.</summary>
public sealed class CoopActivityHelpView : LayoutBase
{
    public PageTurningItem page_item;

    public override void OnShow()
    {
        page_item.SetData();
    }
}
