/*
 * Shows one of three states: the free first bomb, a further bomb for gems, or the farewell.
 * SetData chooses between them from its argument and the player's count of dropped bombs, and sets
 * what is visible. Each way to a bomb ends in DropBomb, and each farewell in SayGoodbye; both
 * close the view before they turn to the airship.
 */
namespace QuayMeadow.Game;

/// <summary>The pilot offers the next bomb, or says goodbye.</summary>
public sealed class AirshipBombView : LayoutBase
{
    public Node mask, btn_free_bomb, btn_ads_bomb, btn_pay_bomb, btn_bye, btn_flyaway, pay_bomb_status_bg, free_bomb_text, flyaway_text;
    public Label pay_bomb_text, lbl_cost;
    /// <summary>One for each bomb that is paid for.</summary>
    public Image[] spr_pay_status;

    // nothing has been dropped yet
    private bool is_free;
    private bool fly_away;

    private static PlayerDataManager Me => PlayerDataManager.Instance;
    /// <summary>
    /// Looked up anew at each use, and null when the map has none; the callers allow for that.
    /// </summary>
    private static BuildAirShipBomb? Airship => MapManager.Instance.GetAirShipBomb();

    public static void Show(bool is_fly_away) => GUIManager.Instance.ShowLayout<AirshipBombView>(view => view.SetData(is_fly_away));

    public override void OnShow()
    {
        GUIManager.Instance.HideLayout(LayoutType.ChapterView);
        // she wants an answer first
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        // A tap beside the buttons depends on the state: it sends the airship off in the farewell,
        // only closes before the first drop, and does nothing once bombs cost gems.
        EventListener.Get(mask).onClick = _ =>
        {
            if (fly_away) SayGoodbye();
            else if (is_free) Hide();
        };
        // Does not close the view yet, but turns it into the farewell.
        EventListener.Get(btn_bye).onClick = _ => SetData(is_fly_away: true);
        EventListener.Get(btn_flyaway).onClick = _ => SayGoodbye();
        EventListener.Get(btn_free_bomb).onClick = _ => DropBomb();
        EventListener.Get(btn_ads_bomb).onClick = _ => AdsHelper.ShowRewardAd(AdsHelper.AdsType.Bomb, DropBomb, null);
        EventListener.Get(btn_pay_bomb).onClick = _ => CostGemConfirmView.Show(BuildAirShipBomb.NextDrop.cost_num, pay_bomb_text.Text, DropBomb);
    }

    /// <summary>
    /// Brings back the main menu that OnShow has hidden, whichever way the view closes.
    /// </summary>
    public override void OnHide() => MainMenuView.Show(false);

    public void SetData(bool is_fly_away)
    {
        fly_away = is_fly_away;
        int dropped = Me.CurrentAirshipBombTimes;
        is_free = dropped == 0;
        btn_flyaway.Active = flyaway_text.Active = fly_away;
        free_bomb_text.Active = !fly_away && is_free;
        // where adverts can be shown, one pays for the first
        btn_ads_bomb.Active = free_bomb_text.Active && AdsHelper.IsAdOpen(AdsHelper.AdsType.Bomb);
        // Takes the place of the advert button, so the first bomb has exactly one of the two.
        btn_free_bomb.Active = free_bomb_text.Active && !btn_ads_bomb.Active;
        btn_pay_bomb.Active = btn_bye.Active = pay_bomb_status_bg.Active = pay_bomb_text.Node.Active = !fly_away && !is_free;
        pay_bomb_text.Text = UtilsFunc.I18n(BuildAirShipBomb.IsLastDrop ? "ui.lastblast" : "ui.anotherblast");
        lbl_cost.Text = BuildAirShipBomb.NextDrop.cost_num.ToString();
        // The first drop was not paid for, hence the + 1: after 3 drops, images 0 and 1 get true,
        // for two paid bombs.
        for (int i = 0; i < spr_pay_status.Length; i++) spr_pay_status[i].SetGreyColor(i + 1 < dropped);
    }

    private void SayGoodbye()
    {
        Hide();
        Airship?.FlyAway();
    }

    private void DropBomb()
    {
        Hide();
        // Counts only a drop that the airship accepts; a refusal or a missing airship leaves the
        // count, and with it the free bomb, as it was.
        if (Airship?.GotoBomb() == true) Me.CurrentAirshipBombTimes++;
    }
}
