namespace QuayMeadow.Game;

/// <summary>Sells energy, bombs and workers' time for gems.</summary>
public sealed class GemChargeView : LayoutBase
{
    public enum GemCostType { power = 0, bomb = 1, worker = 2 }

    public static void Show(GemCostType kind) => GUIManager.Instance.ShowLayout<GemChargeView>(view => view.SetShowType(kind));

    public void SetShowType(GemCostType kind) { }
}
