/*
 * Lets the player choose one of three periods and buy it. OnShow fills the perk labels, gives each
 * choice its payment row and selects the first. The index of the choice that is on ties the rest
 * together: RowOf turns it into a payment row, and the name texts are numbered one higher. A click
 * on btnSubscribe buys that row; once the purchase calls back, this view gives way to
 * SubscribeSuccessView.
 */
namespace QuayMeadow.Game;

/// <summary>Sells the time of a VIP by the week, month or year. None of it renews itself.</summary>
public sealed class SubscriptionView : LayoutBase
{
    /// <summary>Rows of the payment table. Those called Auto renew themselves, and are not sold.</summary>
    public enum PaymentConfigID { WeekTrialAuto = 199, WeekTrial, WeekAuto, Week, MonthAuto, Month, YearAuto, Year }

    public Node btnSubscribe;
    public Label lblSubscribe;
    /// <summary>What a VIP has.</summary>
    public Label lbl_energy, lbl_speed, lbl_gold;
    /// <summary>Week, month, year.</summary>
    public SubscriptionItem[] tglPaymentItem;

    /// <summary>Whether a store sells it as a subscription.</summary>
    public static bool IsPaymentIDSubscription(int id) => Enum.IsDefined((PaymentConfigID)id);

    private int Selected => Array.FindIndex(tglPaymentItem, static it => it.toggle.On);

    public override void OnShow()
    {
        EventListener.Get(btnSubscribe).onClick = _ => OnClickSubscribe();
        lbl_energy.Text = UtilsFunc.I18n("subscription.energy", GlobalConfig.Number("vip_add_energy_ex"));
        lbl_speed.Text = UtilsFunc.I18n("subscription.speed", GlobalConfig.Number("vip_energy_renew_time"), GlobalConfig.Number("power_renew_time"));
        lbl_gold.Text = UtilsFunc.I18n("subscription.gold", GlobalConfig.Number("vip_order_gold_up"));
        for (int i = 0; i < tglPaymentItem.Length; i++)
        {
            tglPaymentItem[i].SetData(RowOf(i), UtilsFunc.I18n($"subscription.payitem.name.{i + 1}"));
            tglPaymentItem[i].toggle.Changed = _ => UpdateButtonText();
        }
        tglPaymentItem[0].toggle.On = true;
        UpdateButtonText();
    }

    public void UpdateButtonText() => lblSubscribe.Text = UtilsFunc.I18n(Selected == 0 && PaymentDataManager.Instance.IsVipCanTrial() ? "btn.start.for.free" : "btn.start");

    private void OnClickSubscribe()
    {
        // Kept for the callback, which runs after the purchase: the selection may have changed by
        // then, and the success text must name what was bought.
        int period = Selected;
        PaymentDataManager.Buy(RowOf(period), () =>
        {
            Hide();
            GUIManager.Instance.ShowLayout<SubscribeSuccessView>(view =>
                view.SetTipsInfo(UtilsFunc.I18n("subscription.success.tips", UtilsFunc.I18n($"subscription.payitem.name.{period + 1}"))));
        });
    }

    /// <summary>
    /// The first choice has two rows: 200 while IsVipCanTrial holds, 202 otherwise. The payment
    /// table must have each of the rows named here.
    /// </summary>
    private static PaymentConfig RowOf(int period) => PaymentConfig.GetRow((int)(period switch
    {
        0 => PaymentDataManager.Instance.IsVipCanTrial() ? PaymentConfigID.WeekTrial : PaymentConfigID.Week,
        1 => PaymentConfigID.Month,
        _ => PaymentConfigID.Year,
    }))!;
}
