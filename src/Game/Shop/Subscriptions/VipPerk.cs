namespace QuayMeadow.Game;

/// <summary>What a VIP has of something. Whoever could be one is led to that.</summary>
public sealed class VipPerk : Component
{
    public Label lbl_perk;
    public Node btnHelp;

    /// <param name="perk">in the player's language</param>
    /// <param name="leave">closes what would hide the way there</param>
    public void Refresh(string perk, Action? leave = null)
    {
        bool is_offered = PaymentDataManager.Instance.ShouldShowVipBuy();
        Node.Active = is_offered || PlayerDataManager.Instance.IsVIP();
        btnHelp.Active = is_offered;
        lbl_perk.Text = perk;
        EventListener.Get(Node).onClick = !is_offered ? null : _ =>
        {
            leave?.Invoke();
            GUIManager.Instance.ShowLayout(LayoutType.SubscriptionView);
        };
    }
}
