namespace QuayMeadow.Game;

/// <summary>Explains how a statue is dressed.</summary>
public sealed class TrimmingHelpView : LayoutBase
{
    public PageTurningItem page_item;

    public override void OnShow()
    {
        page_item.SetData();
    }
}
