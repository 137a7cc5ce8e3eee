namespace QuayMeadow.Game;

/// <summary>The shop for real money.</summary>
public sealed class PaymentView : LayoutBase
{
    public const int GemPage = 2;

    /// <summary>Opens the shop on one of its pages.</summary>
    public static void Show(int show_type) =>
        GUIManager.Instance.HUDController.AddStaticTips(UtilsFunc.I18n("tips.gem_not_enough"), "gem_not_enough", false);
}
