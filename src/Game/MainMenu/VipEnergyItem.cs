namespace QuayMeadow.Game;

/// <summary>What a VIP has of the energy bar. Whoever could be one is led to that.</summary>
public sealed class VipEnergyItem : Component
{
    public Label lbl_energy;
    public Node btnHelp;

    public void Refresh()
    {
        bool is_offered = PaymentDataManager.Instance.ShouldShowVipBuy();
        Node.Active = is_offered || PlayerDataManager.Instance.IsVIP();
        btnHelp.Active = is_offered;
        lbl_energy.Text = UtilsFunc.I18n("ui.energy.vip", GlobalConfig.Number("vip_add_energy_ex"));
        EventListener.Get(Node).onClick = is_offered ? static _ => GUIManager.Instance.ShowLayout(LayoutType.SubscriptionView) : null;
    }
}
