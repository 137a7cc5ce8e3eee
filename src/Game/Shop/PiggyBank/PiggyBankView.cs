/*
 * Shows an open piggy bank and sells its contents. OnShow closes the window again if no bank is
 * open; otherwise Refresh draws the amounts, and does so again with a sliding bar after each bank
 * event. OnUpdate counts down and hides the window when time is up. A paid purchase comes back
 * through Break, which plays the burst and then hides the window.
 */
namespace QuayMeadow.Game;

/// <summary>The piggy bank, how much it has eaten, and the price for which it gives all of that back.</summary>
public sealed class PiggyBankView : LayoutBase
{
    private const float FillSeconds = 0.6f;

    public Node btn_help, btn_claim, obj_dicount_root;
    public Slider slider;
    public ProgressPointer min, max;
    public RawImage img_cur_icon;
    public Label lbl_title, lbl_cur_num, lbl_discount, lbl_price, lbl_left_time;
    public Image face;
    public Node pig;
    /// <summary>All that is there to decide by.</summary>
    public Node offer;
    /// <summary>Plays how it breaks.</summary>
    public AnimationHelper breaking;

    private int shown;

    private static PiggyBankDataManager Bank => PiggyBankDataManager.Instance;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.PiggyBankView);

    public override void OnShow()
    {
        if (!Bank.IsPiggyOpenning())
        {
            Hide();
            return;
        }
        EventListener.Get(btn_help).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.PiggyBankHelpView);
        EventListener.Get(btn_claim).onClick = _ => Buy();
        Listen(EventConfig.PIGGY_BANK_INFO_UPDATE, () => Refresh(use_tween: true));
        lbl_title.Text = UtilsFunc.I18n(Bank.Row.name_i18n);
        // Break switches these off, so they must come back when the window is shown again.
        pig.Active = offer.Active = true;
        breaking.Stop();
        Refresh(use_tween: false);
    }

    protected override void OnUpdate()
    {
        int left = Bank.LeftTime();
        // LeftTime is -1 without data, so that closes the window too.
        if (left < 1) Hide();
        else if (left != shown) lbl_left_time.Text = UtilsFunc.formatH2M2S2Timer(shown = left);
    }

    private void Refresh(bool use_tween)
    {
        // An event can arrive when the time is already up; OnUpdate does the closing.
        if (!Bank.IsPiggyOpenning()) return;
        var (from, most, held) = (Bank.Min(), Bank.Max(), Bank.CurProgress());
        // A slide still running would go on moving the bar against the new value.
        Tween.Kill(slider);
        // The cast keeps the fraction: 50 of 200 gives 0.25, where whole numbers would give 0.
        float full = (float)held / most;
        if (use_tween) Tween.Slide(slider, full, FillSeconds);
        else slider.Value = full;
        min.SetData(from, most, Bank.Icon());
        max.SetData(most, most, Bank.Icon());
        lbl_cur_num.Text = $"{held}";
        img_cur_icon.SetTexture(Bank.Icon());
        obj_dicount_root.Active = Bank.IsRipe && Bank.GetRewardType() == PiggyBankDataManager.RewardType.Gem;
        // GetDiscount gives the share that is paid, so 0.254 becomes 74.6 and shows as 74.
        // Rounding down never promises more than is saved.
        if (obj_dicount_root.Active) lbl_discount.Text = UtilsFunc.I18n("Piggybank.off", (int)MathF.Floor(100 - 100 * Bank.GetDiscount()));
        lbl_price.Text = UtilsFunc.I18n("Piggybank.text.03", Bank.PriceString());
        face.SetGreyColor(!Bank.IsRipe);
    }

    private void Buy()
    {
        // Break is handed on as the callback for a paid purchase, so nothing bursts at the tap
        // itself.
        if (Bank.IsRipe) Bank.Kejin(Break);
        else HUDController.Tell("Piggybank.text.05", Bank.Min());
    }

    /// <summary>What was in it comes by itself, a moment after it has burst.</summary>
    private void Break()
    {
        // The payment may finish after the window has closed; then there is nothing to animate.
        if (!isShow) return;
        pig.Active = offer.Active = false;
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.piggy_bank);
        breaking.Play(Hide);
    }
}
