using Player;

namespace QuayMeadow.Game;

/// <summary>The energy bar. It plays each change of the energy, one after the other.</summary>
public sealed class MainMenuPowerObj : MainMenuCounter
{
    private const float ChangeSeconds = 0.15f;

    /// <summary>After these there may be energy for an advert. Most offers come while a window or a journey hides the menu.</summary>
    private static readonly string[] advert_events = [EventConfig.ADS_INFO_REDER, EventConfig.EVENT_MAP_SWITCH_FINISH, EventConfig.EVENT_MAIN_MENU_SHOW];

    public Slider bar_power;
    public Label lbl_power;
    public Node btn_add_power, objVipEnergySign, tapjoy_reddot;
    public MainMenuPowerTips obj_power_tips;

    private bool isDoingPowerTween;
    private int told_offer;

    private static PlayerDataManager Me => PlayerDataManager.Instance;

    /// <summary>Shows the energy as it is, or as it was before a gain that icons are still to bring.</summary>
    public void Refresh()
    {
        objVipEnergySign.Active = Me.IsVIP();
        if (isDoingPowerTween) return;
        tapjoy_reddot.Active = OfferReminder.Energy.IsDueInMenu;
        int power = Me.GetCurPower(), max = Me.GetCurPowerMax();
        if (Me.power_change_queue.TryPeek(out var next))
        {
            if (!next.is_reward)
            {
                PlayNext();
                return;
            }
            power = next.from;
        }
        bar_power.Value = (float)power / max;
        lbl_power.Colour = EnergyBar.ColourOf(power, max);
        lbl_power.Text = power + SuffixOf(power, max);
    }

    protected override Node Tip => obj_power_tips.Node;

    protected override void SetTipShow(bool is_show) => obj_power_tips.SetTipShow(is_show);

    protected override void OnCreate()
    {
        base.OnCreate();
        EventListener.Get(btn_add_power).onClick = _ =>
        {
            Tip.Active = false;
            GemChargeView.Show(GemChargeView.GemCostType.power);
        };
        EventManager.Instance.RegisterEvent(EventConfig.PLAYER_POWER_CHANGE, OnEnergyChange);
        foreach (string change in advert_events) EventManager.Instance.RegisterEvent(change, RefreshAdsShow);
    }

    protected override void OnDestroy()
    {
        EventManager.Instance.UnRegisterEvent(EventConfig.PLAYER_POWER_CHANGE, OnEnergyChange);
        foreach (string change in advert_events) EventManager.Instance.UnRegisterEvent(change, RefreshAdsShow);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Tween.Kill(bar_power);
        isDoingPowerTween = false;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Tween.Kill(bar_power);
    }

    private static string SuffixOf(int power, int max) => power < max ? $"/{max}" : "";

    /// <summary>Energy for an advert is worth knowing of, once.</summary>
    private void RefreshAdsShow(object[] args)
    {
        if (!Node.ActiveInTree) return;
        obj_power_tips.RefreshAdsShow();
        if (AdsDataManager.Instance.GetAdsByType(AdsUIType.Power) is not { } offer || offer.id == told_offer) return;
        told_offer = offer.id;
        SetTipShow(true);
    }

    private void OnEnergyChange(object[] args)
    {
        // what nobody sees is over at once, and not played when the menu comes back
        if (!Node.ActiveInTree) Me.power_change_queue.Clear();
        else if (!isDoingPowerTween) PlayNext();
    }

    private void PlayNext()
    {
        isDoingPowerTween = Me.power_change_queue.TryDequeue(out var change);
        if (!isDoingPowerTween) return;
        var (from, to, _) = change;
        int max = Me.GetCurPowerMax();
        lbl_power.Colour = EnergyBar.ColourOf(to, max);
        UtilsFunc.DoTextNumberAnimate(lbl_power, from, to, ChangeSeconds, SuffixOf(to, max));
        Tween.Slide(bar_power, Math.Min(1, (float)to / max), ChangeSeconds).OnDone(PlayNext);
        if (from >= 1 && to <= 0) SetTipShow(true);
        else if (from <= 0 && to >= 1) SetTipShow(false);
    }
}
