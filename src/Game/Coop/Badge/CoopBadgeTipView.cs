namespace QuayMeadow.Game;

/// <summary>Explains what a badge is made of, and how its rim grows with the divisions of the regatta.</summary>
public sealed class CoopBadgeTipView : LayoutBase
{
    /// <summary>From the lowest division on.</summary>
    public CoopBadgeItem[] badges;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.CoopBadgeTipView);

    public override void OnShow()
    {
        for (int i = 0; i < badges.Length; i++) badges[i].SetData(Cooperatives.DefaultBadge, coop_division: i + 1);
    }
}
