namespace QuayMeadow.Game;

/// <summary>What a VIP has of something. Whoever could be one is led to that, a VIP hears for how long they are one.</summary>
public sealed class VipPerk : Component
{
    public Label lbl_perk;

    /// <param name="perk">in the player's language</param>
    /// <param name="leave">closes what would hide the way there</param>
    public void Refresh(string perk, Action? leave = null)
    {
        bool is_offered = PaymentDataManager.Instance.ShouldShowVipBuy();
        Node.Active = is_offered || PlayerDataManager.Instance.IsVIP();
        lbl_perk.Text = perk;
        EventListener.Get(Node).onClick = _ =>
        {
            if (!is_offered)
            {
                HUDController.Tell("subscription.left", UtilsFunc.FormatH2M2S2Trim(PlayerDataManager.Instance.Player!.VipEndTime - TimeManager.Instance.GetServerTime(), 2));
                return;
            }
            leave?.Invoke();
            GUIManager.Instance.ShowLayout(LayoutType.SubscriptionView);
        };
    }
}
