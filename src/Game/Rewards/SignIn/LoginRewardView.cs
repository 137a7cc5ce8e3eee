/*
 * Leads through the present of today: the row of days, the opening, the choice to take it once or
 * doubled, and the claim. ShowDays fills the cells; a tap on today's cell or beside it reaches
 * OnShowRewards, which claims the final present at once and otherwise plays the opening before the
 * buttons appear. Claim asks the server and, when that is done, hides the window or shows the days
 * again. The field today_config is null until a present is opened, and bars a second opening.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>
/// Greets the player with the present of the day. It trembles, opens, and can be taken, or twice as much for an advert. Whoever taps
/// beside it has the same choice, and with what they take the island.
/// </summary>
public sealed class LoginRewardView : LayoutBase
{
    public Node mask, btn_close, bg_obj, btn_claim, btn_ads;
    /// <summary>No finger finds it: Esc takes the present that is open, as that window has no button that closes.</summary>
    public Node key_take;
    public LoginRewardItem day_temp;
    /// <summary>What all this leads to.</summary>
    public RawImage last_icon;
    public Label last_day, last_name;
    /// <summary>Plays how the present opens.</summary>
    public AnimationHelper reveal;
    public Node common_parcel, special_parcel;
    public RewardItemEx[] rewards;

    private readonly List<LoginRewardItem> login_reward_items = [];
    private List<SignInConfig> total_rewards = [];
    private SignInConfig? today_config;
    private bool is_double, hide_after_claim, has_failed;

    private static LoginRewardDataManager Data => LoginRewardDataManager.Instance;

    /// <summary>
    /// GetLoginDays counts the presents taken: with 19 taken out of 20 rows, 19 + 1 == 20 and the
    /// next is the last.
    /// </summary>
    private bool IsFinalDay => Data.GetLoginDays() + 1 == total_rewards.Count;

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = EventListener.Get(reveal.Node).onClick = _ => TapBeside();
        EventListener.Get(key_take).onClick = _ =>
        {
            // After a refusal this goes to TapBeside, which closes the window instead of claiming
            // again.
            if (btn_claim.Active && !has_failed) Claim();
            else TapBeside();
        };
        EventListener.Get(btn_claim).onClick = _ => Claim();
        EventListener.Get(btn_ads).onClick = _ => AdsHelper.ShowRewardAd(AdsHelper.AdsType.SignIn, Double, null);
        hide_after_claim = has_failed = false;
        total_rewards = SignInConfig.DaysOf(Data.GetLoopID(), SignInConfig.config.Values);
        ShowDays();
    }

    public override void OnHide()
    {
        today_config = null;
        RateView.CheckRate();
    }

    private void ShowDays()
    {
        today_config = null;
        is_double = false;
        reveal.Stop();
        bg_obj.Active = true;
        day_temp.Node.Active = false;
        while (login_reward_items.Count < total_rewards.Count) login_reward_items.Add(day_temp.Node.Clone().Get<LoginRewardItem>()!);
        // Cells are kept and only added to, so the loop runs over them, not the days, and switches
        // off those beyond a shorter series.
        for (int i = 0; i < login_reward_items.Count; i++)
        {
            login_reward_items[i].Node.Active = i < total_rewards.Count;
            if (i < total_rewards.Count) login_reward_items[i].SetData(i, total_rewards[i], i == total_rewards.Count - 1, OnShowRewards);
        }
        var last = new BagItemData(total_rewards[^1].reward_ids[0]);
        last_icon.SetTexture(last.icon);
        last_name.Text = last.Name;
        last_day.Text = UtilsFunc.I18n("login.20days.tips", total_rewards.Count);
    }

    private void TapBeside()
    {
        if (has_failed || Data.IsTotalClaimed())
        {
            Hide();
            return;
        }
        // Claim's reply reads this and hides the window instead of showing the days again. If a
        // present is open already, OnShowRewards returns at once and only this flag has changed.
        hide_after_claim = true;
        OnShowRewards();
    }

    private void OnShowRewards()
    {
        if (today_config != null) return;
        // With 3 taken, index 3 is the fourth day. It is set before the final day's Claim, because
        // Today reads it.
        today_config = total_rewards[Data.GetLoginDays()];
        // its own window celebrates it
        if (IsFinalDay)
        {
            Claim();
            return;
        }
        bg_obj.Active = btn_claim.Active = btn_ads.Active = false;
        common_parcel.Active = today_config.is_special == 0;
        special_parcel.Active = !common_parcel.Active;
        RewardItemEx.Fill(rewards, Today());
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.click_chest);
        reveal.Play(() => ShowChoice(AdsHelper.IsAdOpen(AdsHelper.AdsType.SignIn)));
    }

    private void ShowChoice(bool with_advert)
    {
        btn_claim.Active = true;
        btn_ads.Active = with_advert;
    }

    /// <summary>The advert has been watched.</summary>
    private void Double()
    {
        // Hiding the window or showing the days anew clears today_config, and there is then
        // nothing left to double.
        if (today_config == null) return;
        // Has to precede Fill, because Today reads it: 50 becomes 100 in the cells, and in what
        // Claim shows later.
        is_double = true;
        RewardItemEx.Fill(rewards, Today());
        ShowChoice(with_advert: false);
    }

    private List<StructIDNum> Today() => [.. today_config!.Contents.Select(it => new StructIDNum { ItemId = it.ItemId, ItemNum = is_double ? it.ItemNum * 2 : it.ItemNum })];

    private void Claim()
    {
        // Both are worked out before the request, since by the time of the reply today_config may
        // be null and the count of days may have moved on.
        var (presents, is_final) = (Today(), IsFinalDay);
        Data.Claim(is_double, () =>
        {
            if (is_final)
            {
                Hide();
                LoginFinalRewardView.Show(LoginFinalRewardView.OfSignIn, presents[0].ItemId);
                return;
            }
            if (hide_after_claim) Hide();
            // whoever travels meanwhile has closed it
            else if (isShow) ShowDays();
            ClaimRewardsView.Show(presents, useMask: false);
        }, () =>
        {
            // From now on a tap beside closes the window. The final day never showed its buttons,
            // so there the window closes at once.
            has_failed = true;
            if (is_final) Hide();
        });
    }
}
