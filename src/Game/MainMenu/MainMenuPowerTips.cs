using Player;

namespace QuayMeadow.Game;

/// <summary>When the energy comes back, and what it costs not to wait.</summary>
public sealed class MainMenuPowerTips : Component
{
    public Node obj_add_tips, obj_max_tips, btn_add_power, btn_add_power_2, claimEnergyRoot, btnClaim;
    public Label lbl_next_refresh_time, lbl_full_time, lbl_max_tips_no_ad, lbl_cost, lbl_get_power_num, lbl_cost_2, lbl_get_power_num_2, lblEnergyCanClaim;
    public Slider power_tower_progress;
    /// <summary>Some energy, as long as an advert for it is on offer.</summary>
    public Node free_energy;
    public Label lbl_free_energy;
    public SliderEffect slider_ads_add_power;
    /// <summary>Below the bar that fills, and below the full one.</summary>
    public VipPerk vip_add, vip_max;

    private int shown_at;

    private static PlayerDataManager Me => PlayerDataManager.Instance;
    private static bool IsOffered => AdsDataManager.Instance.GetAdsByType(AdsUIType.Power) != null;

    /// <param name="is_show">false leaves it open, or opens it, while an advert would bring energy that the player lacks</param>
    public void SetTipShow(bool is_show)
    {
        Node.Active = is_show || IsOffered && Me.GetCurPower() < Me.GetCurPowerMax();
        if (!Node.Active) return;
        ShowPack(1, btn_add_power, lbl_cost, lbl_get_power_num);
        ShowPack(2, btn_add_power_2, lbl_cost_2, lbl_get_power_num_2);
        // a second tap must not buy what is for sale there next
        EventListener.Get(btnClaim).onClick = _ => EnergyPotDataManager.Instance.OnClickClaim(() => Node.Active = false);
        shown_at = 0;
        Refresh();
        RefreshAdsShow();
    }

    public void RefreshAdsShow()
    {
        free_energy.Active = IsOffered;
        lbl_free_energy.Text = AdsHelper.Words("ad.energy");
        if (free_energy.Active) slider_ads_add_power.SetData(AdsUIType.Power, left => free_energy.Active = left > 0);
    }

    protected override void OnCreate() =>
        EventListener.Get(slider_ads_add_power.Node).onClick = _ => GemBuying.Instance.Earn(AdsUIType.Power, AdvertOffers.SomeEnergy, () => Node.Active = false);

    protected override void OnUpdate() => Refresh();

    private void Refresh()
    {
        int now = TimeManager.Instance.GetServerTime();
        if (shown_at == now) return;
        shown_at = now;
        int power = Me.GetCurPower(), max = Me.GetCurPowerMax();
        obj_max_tips.Active = power >= max;
        obj_add_tips.Active = power < max;
        lbl_max_tips_no_ad.Text = $"{power}/{max}";
        lbl_next_refresh_time.Text = UtilsFunc.I18n("ui.energy.next", UtilsFunc.formatH2M2S2Timer(Me.GetNextPowerAddTime()));
        lbl_full_time.Text = UtilsFunc.I18n("ui.energy.full", UtilsFunc.formatH2M2S2Timer(Math.Max(0, Me.GetEnergyFullRemainTime())));
        UpdateEnergyPotInfo();
        string perk = UtilsFunc.I18n("ui.energy.vip", GlobalConfig.Number("vip_add_energy_ex"));
        vip_add.Refresh(perk);
        vip_max.Refresh(perk);
    }

    /// <summary>Nobody needs to buy what waits in the energy pot.</summary>
    private void UpdateEnergyPotInfo()
    {
        int energy = EnergyPotDataManager.Instance.GetCurrentEnergy(), max = EnergyPotDataManager.Instance.GetCurrentMaxEnergy();
        claimEnergyRoot.Active = energy > 0;
        btn_add_power.Active = energy == 0;
        btn_add_power_2.Active = energy == 0 && Me.PlayerSingleUse is { BuyPowerCount: > 1 };
        lblEnergyCanClaim.Text = $"{energy}/{max}";
        power_tower_progress.Value = (float)energy / max;
    }

    private void ShowPack(int id, Node button, Label cost, Label count)
    {
        var row = GemBuyingConfig.GetRow(id)!;
        (cost.Text, count.Text) = ($"{row.gem}", $"+{row.item_num}");
        EventListener.Get(button).onClick = _ =>
        {
            GemBuying.Instance.Buy(id);
            Node.Active = false;
        };
    }
}
