/*
 * Draws the pot from EnergyPotDataManager and passes the player's taps on. OnUpdateDynamicInfo is
 * the common redraw: OnShow, bag and pot events, answers to requests and a new server second all
 * lead to it. It goes on to ShowNextLevel and ShowCost while there is a higher level. A level is
 * paid in steps, and OnClickLevelup either offers to buy what is missing or requests one step,
 * with is_levelup holding back a second request until the answer.
 */
namespace QuayMeadow.Game;

/// <summary>The energy pot: what is in it, and the next step that makes it larger.</summary>
public sealed class EnergyPotInfoView : LayoutBase
{
    private static readonly Colour claimable = new(0.00392f, 0.51765f, 0.15294f, 1), empty = new(0.2745f, 0.2745f, 0.2745f, 1);

    public Node btn_help;
    public Label lbl_level, lbl_name, lbl_current_energy_progress, outline_lbl_claim, lbl_tips, lbl_levelup_stage_progress;
    public RawImage tex_build_icon;
    public PressFeel spr_claim, spr_level_up;
    public Slider sld_energy, sld_levelup_stage;
    public RawImage[] tex_cost_icons;
    public Label[] lbl_cost_items_count;
    public Node obj_next_level_root, obj_no_next_level, obj_nextlevel_energy, obj_nextlevel_time;
    public Label lbl_nextlevel_energy, lbl_nextlevel_time;

    // until the last step is answered
    private bool is_levelup;
    // the second that is shown
    private int shown_at;

    private static EnergyPotDataManager Pot => EnergyPotDataManager.Instance;

    public override void OnShow()
    {
        // The cost labels compare with what the bag holds, so a change in the bag needs a redraw
        // as much as a change in the pot.
        Listen(EventConfig.BAG_INFO_UPDATE, OnUpdateDynamicInfo);
        Listen(EnergyPotDataManager.EVENT_ENERGY_POT_LEVEL_UP, OnUpdateDynamicInfo);
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        lbl_name.Text = Pot.GetBuildName();
        EventListener.Get(spr_claim.Node).onClick = OnClickClaim;
        EventListener.Get(spr_level_up.Node).onClick = OnClickLevelup;
        EventListener.Get(btn_help).onClick = static _ => HelpView.Show(UtilsFunc.I18n("energypot.notice"));
        OnUpdateDynamicInfo();
    }

    /// <summary>
    /// OnShow has hidden the main menu, so it must be brought back here.
    /// </summary>
    public override void OnHide() => MainMenuView.Show(false);

    public void OnUpdateDynamicInfo()
    {
        // Remembered so that OnUpdate redraws when the server second changes, not on each frame.
        shown_at = TimeManager.Instance.GetServerTime();
        bool last = Pot.IsCurrentBuildMaxLevel();
        (obj_next_level_root.Active, obj_no_next_level.Active, spr_level_up.Usable) = (!last, last, !last);
        lbl_level.Text = $"{Pot.GetCurrentBuildLevel()}";
        tex_build_icon.SetTexture(Pot.GetCurrentBuildIcon());

        int energy = Pot.GetCurrentEnergy(), max = Pot.GetCurrentMaxEnergy();
        lbl_current_energy_progress.Text = $"{energy}/{max}";
        // The energy is capped at max, so the slider stays within 1: 30 of 120 gives 0.25. The
        // cast keeps the division from being cut to a whole number.
        sld_energy.Value = (float)energy / max;
        spr_claim.Usable = energy > 0;
        outline_lbl_claim.Outline = energy > 0 ? claimable : empty;
        if (!last) ShowNextLevel(max);
    }

    /// <summary>
    /// The redraw runs when the claim is answered; if the pot is empty, a claim is under way or the
    /// player's energy is full, no request goes out and nothing is redrawn.
    /// </summary>
    public void OnClickClaim(Node go) => Pot.OnClickClaim(OnUpdateDynamicInfo);

    public void OnClickLevelup(Node go)
    {
        if (is_levelup || Pot.IsCurrentBuildMaxLevel()) return;
        if (!Pot.IsCurrentBuildCostEnough(out var need_item))
        {
            // Only the shortfall is bought: with 10 needed and 4 held, 6 are asked for. The bag is
            // read when the callback runs, so pieces gained while the dialog is open are taken
            // off.
            BuyOrderItemView.Show(need_item, () => BagDataManager.Instance.RequestBuyItem(
                need_item.ConvertAll(static it => it.ItemId),
                need_item.ConvertAll(static it => it.ItemNum - BagDataManager.Instance.GetItemCountById(it.ItemId)), OnUpdateDynamicInfo));
            return;
        }
        is_levelup = true;
        // OnAnswer is passed for both callbacks, so either one clears is_levelup and lets the
        // button work again.
        NetworkManager.Instance.Request("energy_pot_upgrade", new() { { "current_level", Pot.GetCurrentBuildLevel() }, { "current_status", Pot.GetCurrentBuildStage() } }, OnAnswer, OnAnswer);

        void OnAnswer()
        {
            is_levelup = false;
            OnUpdateDynamicInfo();
        }
    }

    /// <summary>It fills while the player looks.</summary>
    protected override void OnUpdate()
    {
        if (shown_at != TimeManager.Instance.GetServerTime()) OnUpdateDynamicInfo();
    }

    private void ShowNextLevel(int max)
    {
        // Shows the step to be paid next, not those already paid: with 2 of 5 paid it reads 3/5
        // and the slider stands at 0.6.
        int step = Pot.GetCurrentBuildStage() + 1, steps = Pot.GetCurrentMaxBuildStage();
        lbl_tips.Text = UtilsFunc.I18n("energypot.nextlevel.tips", Pot.GetCurrentBuildLevel() + 1);
        lbl_levelup_stage_progress.Text = $"{step}/{steps}";
        sld_levelup_stage.Value = (float)step / steps;
        ShowCost();

        int next_max = Pot.GetNextMaxEnergy(), renew = Pot.GetCurrentRenewTime(), next_renew = Pot.GetNextRenewTime();
        // A value that the next level leaves unchanged is hidden rather than shown as an arrow
        // between equal numbers.
        obj_nextlevel_energy.Active = max != next_max;
        lbl_nextlevel_energy.Text = $"{max}→{next_max}";
        obj_nextlevel_time.Active = renew != next_renew;
        lbl_nextlevel_time.Text = $"{renew}s→{next_renew}s";
    }

    private void ShowCost()
    {
        int[] ids = [], counts = [];
        // Without a cost row both arrays stay empty: the button is not grey and all the cost slots
        // are hidden.
        Pot.GetCurrentBuildCost(ref ids, ref counts);
        int[] held = Pot.GetCurrentCostOwnedCount(ids);
        // Grey only marks the shortage and is kept apart from Usable, because OnClickLevelup
        // answers a shortage with an offer to buy.
        spr_level_up.IsGrey = held.Zip(counts).Any(static it => it.First < it.Second);
        for (int i = 0; i < tex_cost_icons.Length; i++)
        {
            var icon = tex_cost_icons[i];
            icon.Node.Parent!.Active = i < ids.Length;
            if (i >= ids.Length) continue;
            int item = ids[i];
            icon.SetTexture(new BagItemData(item).icon);
            lbl_cost_items_count[i].Text = $"{held[i]}/{counts[i]}";
            lbl_cost_items_count[i].Colour = held[i] < counts[i] ? SettingConfig.Instance.OrderLackColor : SettingConfig.Instance.FullColor;
            ItemTipsView.ShowWhileHeld(icon.Node, item);
        }
    }
}
