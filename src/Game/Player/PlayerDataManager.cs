using Player;

namespace QuayMeadow.Game;

/// <summary>The player's own record as the server sent it last, and what lies on top of it until the server's next word.</summary>
public sealed partial class PlayerDataManager : SessionSingleton<PlayerDataManager>
{
    /// <summary>Seconds that icons fly from a cleared object to their counters.</summary>
    private const float FlightTime = 2;

    /// <summary>Actions whose gains a window shows first; the counters rise after it.</summary>
    private static readonly HashSet<string> animate_actions =
    [
        "deliver_order_board", "gem_deliver_order_board", "get_livestock_product", "pay", "claim_ship_reward", "sign_in", "gem_gift", "claim_target_reward",
        "claim_group_reward", "claim_global_reward", "maze_shop_exchange", "energy_pot_claim", "claim_ad_reward",
        "draw", "claim_achievement_rewards", "social_claim_gift", "coop_rank_global", "receive_chest", "getting_production", "mail_claim",
        "free_direct", "input_user_gift", "input_user_task",
    ];

    private readonly HeldRewards held = new();
    private readonly PendingCounts money = new(TellInfo);
    private readonly PendingCounts power;
    // what the energy bar shows, while its next value is being found
    private int? shown_power;
    private Gift? now_gift_data;
    private bool is_rechargeing;
    private Action? current_recharge_callback;
    private int energy_update_timer;
    private int next_power_add_time_stamp;

    public PlayerDataManager() => power = new(TellPower, RememberPower);

    // the map is saved under the player's id before the record goes
    public override int TearDownPlace => 50;

    /// <summary>Null until the first record has come.</summary>
    public Player.Player? Player { get; private set; }
    public SingleUse? PlayerSingleUse { get; set; }

    /// <summary>Server time at which the next airship appears.</summary>
    public int NextAirShipTime { get; set; }
    public int CurrentAirshipBombTimes { get; set; }

    /// <summary>What the energy bar is to play, oldest first. A reward waits for the next PLAYER_POWER_CHANGE.</summary>
    public Queue<(int from, int to, bool is_reward)> power_change_queue { get; } = [];

    public override void Init() => energy_update_timer = TimerManager.Instance.RepeatCallFunc(UpdateEnergyTick, 1);

    public override void Destroy()
    {
        TimerManager.Instance.DestroyTimer(energy_update_timer);
        held.Forget();
    }

    [Reply("player", order: 1)]
    [Push(SOCKET_REQUEST_ID.PLAYER)]
    public void RpPlayer(Player.Player data)
    {
        var before = Player;
        RememberPower();
        if (data.UserName == "") data.UserName = before?.UserName ?? "";
        Player = data;
        next_power_add_time_stamp = FirstPowerAddTime();
        MedalListSort();

        bool is_reward = animate_actions.Contains(data.Action);
        if (is_reward) HoldBack(data.ChangePlayers);
        if (before == null) shown_power = null;
        else TellPower(is_reward && data.ChangePlayers.Exists(static it => new BagItemData(it.ItemId).IsAddPower()));

        // the bar has another end
        if (before != null && before.VipEndTime != data.VipEndTime) AddPowerChange(GetCurPower(), GetCurPower(), false);

        // the icons that fly from a cleared object have their own time
        if (NetworkManager.Instance.GetCurRequestAction(out string? action) && action == "mine") TimerManager.Instance.DelayCallFunc(static _ => TellInfo(), FlightTime);
        else TellInfo();
        if (before == null) return;
        if (data.GemNum < before.GemNum) SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.gem_cost);
        if (data.Level == before.Level) return;
        AnalyticsInit.LogEvent("level_up");
        LevelUpView.Show();
    }

    /// <summary>Tells how far this start-up has come. Nobody waits for the answer.</summary>
    public static void LoginStep(LoginStepDefine step)
    {
        var network = NetworkManager.Instance;
        var form = new Form
        {
            { "device_id", Device.Id }, { "step", (int)step }, { "action", "login_step" }, { "user_id", Math.Max(1, network.UserID) },
            { "version", FileUpdateManager.version_string }, { "app_version", NetworkManager.AppVersion },
            { "language", SettingManager.Instance.CurLanguage.ToString() },
        };
        new WebRequest(network.GetCurGameSeverUrl()) { Form = form }.Send();
    }

    /// <summary>Lets the player write to the makers, who then know the player's numbers.</summary>
    public void FeedBack() => PlatformManager.Instance.PlatformSDK.SDKFeedBack(
        Player?.UserName ?? Prefs.GetString("last_login_name"), FileUpdateManager.is_test_server ? "0" : "1", ["playerID", "level", "coins", "diamond"],
        [Player?.UserId ?? Prefs.GetInt("qm_last_login_id"), Player?.Level ?? 0, Player?.GoldNum ?? 0, Player?.GemNum ?? 0]);

    /// <summary>Buys something for money; one purchase at a time.</summary>
    /// <param name="config">what</param>
    /// <param name="success_callback">called when it is paid; the goods come by themselves</param>
    /// <param name="type">"inapp" or "subs"</param>
    public void Recharge(PaymentConfig config, Action? success_callback, string type)
    {
        if (is_rechargeing)
        {
            HUDController.Tell("tips.duplicated.recharge");
            return;
        }
        is_rechargeing = true;
        current_recharge_callback = success_callback;
        PlatformManager.Instance.PlatformSDK.SDKRecharge(config.google_play_id, $"{config.id}", FileUpdateManager.is_test_server ? "0" : "1", type);
    }

    /// <param name="result">"success", or why not</param>
    public void OnRechargeCallback(string result)
    {
        var paid = current_recharge_callback;
        is_rechargeing = false;
        current_recharge_callback = null;
        if (result == "success") paid?.Invoke();
    }

    [Reply("gift", order: 1)]
    public void OnGiftData(Gift data)
    {
        now_gift_data = data;
        EventManager.Instance.PostEvent(MainMenuGiftButton.GIFT_DATA_UPDATE);
    }

    /// <summary>The gift packs on offer; null when there are none.</summary>
    public Gift? GetGiftData() => now_gift_data?.EndTime > TimeManager.Instance.GetServerTime() ? now_gift_data : null;

    /// <summary>Whether the player has seen the offer since the start.</summary>
    public bool is_gift_popuped { get; set; }

    /// <summary>Shows the offer by itself, once after each start.</summary>
    [ArrivalOffer(order: 60)]
    public bool CheckPopupGiftLayout()
    {
        if (is_gift_popuped || GiftView.OfferEnds == 0 || StoryDataManager.Instance.IsCurrentStoryPlaying()) return false;
        is_gift_popuped = true;
        return GiftView.Show();
    }

    /// <param name="is_new_gift">one of two packs, not the only one</param>
    public void OnBuyGiftSuccess(bool is_new_gift)
    {
        OnGiftData(new Gift());
        GUIManager.Instance.HideLayout(is_new_gift ? LayoutType.RechargeGiftView : LayoutType.BuyGiftView);
    }

    [Reply("airship_info", order: 1)]
    public void OnRpAirshipTime(AirshipInfo data) => NextAirShipTime = data.AppearTime;

    public int GetGoldNum() => Shown(ItemIds.Gold, Player?.GoldNum);
    public int GetGemNum() => Shown(ItemIds.Gem, Player?.GemNum);
    public int GetExp() => Shown(ItemIds.Exp, Player?.Exp);

    /// <summary>A spend, as a negative number, that a request is about to ask for.</summary>
    public PendingChange SetGoldCache(int offset) => money.Add(ItemIds.Gold, offset);
    public PendingChange SetGemCache(int offset) => money.Add(ItemIds.Gem, offset);

    /// <summary>Lets the counter show so much more of what the server's total has already; a negative number holds it back.</summary>
    public void ChangeGold(int change) => held.Show(ItemIds.Gold, change);
    public void ChangeGem(int change) => held.Show(ItemIds.Gem, change);
    public void ChangeExp(int change) => held.Show(ItemIds.Exp, change);

    /// <summary>Experience at which the next level begins; 0 at the last one.</summary>
    public int GetNextLevelExp() => RoleLevelConfig.GetRow((Player?.Level ?? 0) + 1)?.exp_sum ?? 0;

    public bool IsVIP() => Player != null && Player.VipEndTime >= TimeManager.Instance.GetServerTime();

    /// <summary>The slot of the profile that shows a medal, or -1.</summary>
    public int GetMedalIndex(int id) => Array.IndexOf(Player?.Medals ?? [], id);

    /// <summary>Energy as the player sees it: without what is being spent.</summary>
    public int GetCurPower() => Math.Max(0, GetCurRealPower() - GetPowerCache());

    public int GetCurRealPower() => Player == null ? 0 : Math.Max(0, CountUp(Player).count);

    /// <summary>Energy up to which it comes back.</summary>
    public int GetCurPowerMax() => Player == null ? 1 : PaceOf(IsVIP()).Max;

    /// <summary>Seconds for a point; 0 when energy does not come back.</summary>
    public int GetEnergyRenewTime() => Math.Max(0, GlobalConfig.Number(IsVIP() ? "vip_energy_renew_time" : "power_renew_time"));

    /// <summary>Server time at which the energy is full; 0 when it is.</summary>
    public int GetCurrentEnergyFullServerTime() =>
        Player == null ? 0 : Energy.FullAt(Player.PowerNum, Player.PowerRefreshTime, GetEnergyRenewTime(), GetCurPowerMax());

    public int GetEnergyFullRemainTime()
    {
        if (Player == null) return 0;
        var (count, counted_at) = CountUp(Player);
        return Energy.FullAt(count, counted_at, GetEnergyRenewTime(), GetCurPowerMax()) - TimeManager.Instance.GetServerTime();
    }

    /// <summary>Seconds until the next point.</summary>
    public int GetNextPowerAddTime()
    {
        int renew = GetEnergyRenewTime();
        int passed = renew == 0 || Player == null ? 0 : (TimeManager.Instance.GetServerTime() - CountUp(Player).counted_at) % renew;
        return passed == 0 ? 0 : renew - passed;
    }

    /// <summary>Energy that a request is about to spend.</summary>
    public PendingChange CacheCurPower(int offset) => power.Add(ItemIds.Energy, offset);

    /// <summary>Gives the energy back that was spent first, if the server has not confirmed it yet.</summary>
    public void DequeuePowerCache() => power.CancelOldest(ItemIds.Energy);

    public int GetPowerCache() => power[ItemIds.Energy];

    /// <summary>The server counts otherwise: what it says next is all that holds.</summary>
    public void ClearPowerCache() => power.Clear();

    private static void TellInfo() => EventManager.Instance.PostEvent(EventConfig.PLAYER_INFO_UPDATE);

    private void RememberPower() => shown_power ??= GetCurPower();

    private void TellPower() => TellPower(false);

    /// <summary>Lets the bar go from what it shows to what is right now.</summary>
    private void TellPower(bool is_reward)
    {
        int now = GetCurPower(), shown = shown_power ?? now;
        shown_power = null;
        if (shown != now) AddPowerChange(shown, now, is_reward);
    }

    private void AddPowerChange(int from, int to, bool is_reward)
    {
        power_change_queue.Enqueue((from, to, is_reward));
        if (!is_reward) EventManager.Instance.PostEvent(EventConfig.PLAYER_POWER_CHANGE);
    }

    /// <summary>The bar moves with every point, also when it is full.</summary>
    private void UpdateEnergyTick(float dt)
    {
        if (next_power_add_time_stamp == 0 || TimeManager.Instance.GetServerTime() < next_power_add_time_stamp) return;
        int now = GetCurPower();
        if (now > 0) AddPowerChange(now - 1, now, false);
        // once, however long the computer has slept
        next_power_add_time_stamp = FirstPowerAddTime();
    }

    private int FirstPowerAddTime()
    {
        int renew = GetEnergyRenewTime(), counted_at = Player!.PowerRefreshTime, passed = TimeManager.Instance.GetServerTime() - counted_at;
        if (counted_at == 0 || renew == 0) return 0;
        return passed < 0 ? counted_at : counted_at + (passed / renew + 1) * renew;
    }

    private (int count, int counted_at) CountUp(Player.Player player) => Energy.CountUp(
        TimeManager.Instance.GetServerTime(), player.PowerNum, player.PowerRefreshTime, player.VipEndTime, PaceOf(vip: true), PaceOf(vip: false));

    private EnergyPace PaceOf(bool vip)
    {
        int max = RoleLevelConfig.GetRow(Player!.Level)!.energy_max;
        return vip ? new(GlobalConfig.Number("vip_energy_renew_time"), max + GlobalConfig.Number("vip_add_energy_ex")) : new(GlobalConfig.Number("power_renew_time"), max);
    }

    /// <param name="gains">what the action has brought</param>
    private void HoldBack(List<StructIDNum> gains)
    {
        foreach (var gain in gains)
            if (gain.ItemId is ItemIds.Gem or ItemIds.Gold or ItemIds.Exp) held.Show(gain.ItemId, -gain.ItemNum);
    }

    private int Shown(int item, int? total) => (total ?? 0) + money[item] - held[item];
}
