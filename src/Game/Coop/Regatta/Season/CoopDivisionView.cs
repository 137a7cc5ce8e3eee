namespace QuayMeadow.Game;

/// <summary>All divisions of the regatta, and what each of them allows.</summary>
public sealed class CoopDivisionView : LayoutBase
{
    public Node mask, btn_close;
    /// <summary>The highest first.</summary>
    public CoopDivisionItem[] items;

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = Hide;
        for (int i = 0; i < items.Length; i++) items[i].SetData(items.Length - i);
    }
}
