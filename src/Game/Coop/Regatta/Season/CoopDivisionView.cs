namespace QuayMeadow.Game;

/// <summary>All divisions of the regatta, and what each of them allows.</summary>
public sealed class CoopDivisionView : LayoutBase
{
    /// <summary>The highest first.</summary>
    public CoopDivisionItem[] items;

    public override void OnShow()
    {
        for (int i = 0; i < items.Length; i++) items[i].SetData(items.Length - i);
    }
}
