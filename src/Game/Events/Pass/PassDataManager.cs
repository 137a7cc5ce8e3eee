using System.Numerics;
using Player;

namespace QuayMeadow.Game;

/// <summary>The season pass: how far the player is, what can be taken, and when its windows open by themselves.</summary>
public sealed partial class PassDataManager : SessionSingleton<PassDataManager>
{
    // each keeps the end of the season that it is about: the same seasons come round again
    private const string FirstOpen = "FirstOpenPassBattle", WeekWarning = "pass_countDown_7day_view_show", DayWarning = "pass_countDown_1day_view_show";

    private const float HandOffSeconds = 0.2f, LevelUpSeconds = 0.1f, DisplaySeconds = 1.5f;
    private const int MostIcons = 10;

    private readonly Dictionary<int, BattlePassReward> marks = [];
    // buildings that are still to be celebrated
    private readonly Queue<int> special = [];
    private BattlePass? _info;
    private int timer_id, hand_off;
    private bool is_up_level;

    /// <summary>Experience that has come, but not yet been seen flying.</summary>
    public int PendingExp { get; set; }

    /// <summary>Point of the map from which it flies; none when zero.</summary>
    public Vector3 outPutPos { get; private set; }

    /// <summary>The levels of the season; null without a pass.</summary>
    public PassSeason? Season { get; private set; }

    private static int Now => TimeManager.Instance.GetServerTime();

    /// <summary>Whoever has taken something of it knows it, if only from another device.</summary>
    private bool IsNewSeason => _info != null && marks.Count == 0 && UtilsFunc.GetInt(FirstOpen) != _info.FinishTime;

    public BattlePass? GetPassInfo() => _info;
    public BattlePassConfig? GetCurPassConfig() => _info == null ? null : BattlePassConfig.GetRow(_info.ConfigId);

    /// <summary>Seconds; -1 without a pass.</summary>
    public int GetPassTimeLeft() => _info == null ? -1 : _info.FinishTime - Now;

    /// <summary>Whether the player has not bought it.</summary>
    public bool IsNormalPass() => _info is not { IsPay: > 0 };

    /// <summary>Whether the player has bought it, but not the top pass.</summary>
    public bool IsUpgrateSuperGoldPass() => _info is { IsPay: 1 };

    public static bool IsShowPassBattle() => GUIManager.IsShow(LayoutType.PassBattleView) || GUIManager.IsShow(LayoutType.PassAdvanceShowView);

    /// <summary>A level that can be bought or reached at all.</summary>
    public int MostLevel => Season?.MostLevel(!IsNormalPass()) ?? 0;

    /// <summary>The last level of the track.</summary>
    public int MaxLvBySeason() => Season?.LastLevel ?? 0;

    /// <summary>So many levels come round after it.</summary>
    public int LoopLvInterval() => Season?.Round ?? 1;

    /// <summary>Stars that fill the whole track.</summary>
    public int NormalPassMaxExp() => MaxLvBySeason() * (Season?.StarsOfLevel ?? 0);

    /// <summary>Stars beyond the track.</summary>
    public int GetExtraExp() => (_info?.PassExp ?? 0) - NormalPassMaxExp();

    /// <summary>The level that all stars would bring with the pass.</summary>
    public int GetParseLv() => Season?.LevelAt(_info!.PassExp, is_paid: true) ?? 0;

    /// <param name="id">a level's row; those of levels that come round again go on after the last one</param>
    public BattlePassRewardConfig? GetRealConfig(int id) => Season?.RewardOf(Season.LevelOf(id));

    [Reply("battle_pass", order: 1)]
    [Push(SOCKET_REQUEST_ID.PASSBATTLE)]
    public void RpPassInfos(BattlePass data)
    {
        // what has not changed may be missing
        if (_info == null || data.ConfigId != 0 && data.ConfigId != _info.ConfigId) Begin(data);
        else Merge(_info, data);
        EventManager.Instance.PostEvent(EventConfig.PASS_BATTLE_UPDATE);
    }

    [Reply("battle_pass_reward", order: 1)]
    public void RpPassReward(BattlePassReward data)
    {
        Mark([data]);
        EventManager.Instance.PostEvent(EventConfig.PASS_BATTLE_UPDATE);
    }

    /// <param name="configID">the level's row; 0 = all that the player has reached</param>
    /// <param name="done">called whatever the answer is</param>
    public static void RequestReceiveAward(int configID, Action done) => NetworkManager.Instance.Request("battle_pass_reward", new() { { "config_id", configID } }, done, done);

    /// <param name="level">how many</param>
    /// <param name="cost">gems</param>
    public static void BuyPassLevel(int level, int cost) =>
        NetworkManager.Instance.Request("battle_pass_buy_level", new() { { "level", level } }, pending: PlayerDataManager.Instance.SetGemCache(-cost));

    /// <summary>The first thing that a player sees of a season is what it is about.</summary>
    public void Open()
    {
        if (IsNewSeason) PassAdvanceShowView.Show();
        else PassBattleView.Show();
    }

    /// <returns>whether it is for the first time in this season</returns>
    public bool NoteOpened()
    {
        bool is_new = IsNewSeason;
        if (is_new) UtilsFunc.SetInt(FirstOpen, _info!.FinishTime);
        return is_new;
    }

    /// <summary>Announces a season, and warns a week and a day before its end; each once.</summary>
    [ArrivalOffer(order: 70, waits: true)]
    public bool IsPassSeasonBegin()
    {
        if (!IsOpen) return false;
        if (IsNewSeason)
        {
            PassAdvanceShowView.Show();
            return true;
        }
        string? warning = PassSeason.WarningAt(GetPassTimeLeft()) switch { 2 => DayWarning, 1 => WeekWarning, _ => null };
        if (warning == null || UtilsFunc.GetInt(warning) == _info!.FinishTime) return false;
        UtilsFunc.SetInt(warning, _info.FinishTime);
        PassCountDownView.Show(warning == DayWarning);
        return true;
    }

    /// <summary>Whether there is one for the player.</summary>
    public bool IsOpen => GetPassTimeLeft() > 0;

    /// <summary>Tells of a new level, after the story that plays. Where the pass itself tells of it, that waits for the end of the next one.</summary>
    public void ShowCurrentStageReward()
    {
        if (!IsOpen || ArrivalOffers.Instance.IsQuiet || _info!.PassLevel < 2) return;
        is_up_level = IsShowPassBattle();
        if (!is_up_level) InTurn.Instance.Show(LayoutType.PassStageAwardView);
    }

    [Hears(EventConfig.STORY_END)]
    public void PopoutPassUpView()
    {
        if (is_up_level) ShowLevelSoon();
    }

    /// <summary>Something was cleared there: the stars that come for it fly from it.</summary>
    public void ExpectStars(Vector3 from)
    {
        outPutPos = from;
        ForgetSoon();
    }

    public override void Destroy()
    {
        TimerManager.Instance.DestroyTimer(timer_id);
        TimerManager.Instance.DestroyTimer(hand_off);
    }

    private void ShowLevelSoon() => TimerManager.Instance.DelayCallFunc(_ => ShowCurrentStageReward(), LevelUpSeconds);

    private void Begin(BattlePass data)
    {
        Season = BattlePassConfig.GetRow(data.ConfigId) is { } row ? new(row, BattlePassRewardConfig.GetRow) : null;
        _info = Season == null ? null : data;
        marks.Clear();
        foreach (var mark in data.BattlePassRewards) marks[mark.ConfigId] = mark;
    }

    private void Merge(BattlePass held, BattlePass data)
    {
        // who buys the pass comes by the stars of long ago
        if (data.IsPay == 0 || held.IsPay > 0) ShowStars(data.PassExp - held.PassExp);
        if (data.PassExp != 0) held.PassExp = data.PassExp;
        held.IsPay = Math.Max(held.IsPay, data.IsPay);
        if (data.PassLevel > held.PassLevel)
        {
            held.PassLevel = data.PassLevel;
            ShowLevelSoon();
        }
        if (data.BattlePassRewards.Count > 0) Mark(data.BattlePassRewards);
    }

    /// <summary>They fly from where something was cleared, whether that is seen first or the server's word comes first.</summary>
    private void ShowStars(int gain)
    {
        if (gain <= 0) return;
        int icons = Math.Min(gain, MostIcons);
        if (outPutPos != default)
        {
            UIItemAnimationManager.Instance.PlayMineItemAnim([.. Enumerable.Repeat(FlyTargets.PassExp, icons)], outPutPos, false);
            outPutPos = default;
            return;
        }
        PendingExp = icons;
        ForgetSoon();
    }

    /// <summary>Stars and the place that they come from arrive together, or they have nothing to do with each other.</summary>
    private void ForgetSoon()
    {
        TimerManager.Instance.DestroyTimer(hand_off);
        hand_off = TimerManager.Instance.DelayCallFunc(_ => (PendingExp, outPutPos) = (0, default), HandOffSeconds);
    }

    /// <summary>Notes what has been taken. Buildings that the season is proud of are celebrated, once what else came with them has flown.</summary>
    private void Mark(List<BattlePassReward> taken)
    {
        foreach (var mark in taken)
        {
            if (GetRealConfig(mark.ConfigId) is not { } row) continue;
            var known = marks.GetValueOrDefault(mark.ConfigId);
            bool is_free_new = mark.FreeReceived != (known?.FreeReceived ?? false), is_paid_new = mark.PayReceived != (known?.PayReceived ?? false);
            marks[mark.ConfigId] = mark;
            foreach (var item in ((StructIDNum[])[.. is_free_new && row.ShowsFree ? row.Free : [], .. is_paid_new && row.ShowsPaid ? row.Paid : []]).Where(ItemIsBuild))
                if (!special.Contains(item.ItemId)) special.Enqueue(item.ItemId);
        }
        TimerManager.Instance.DestroyTimer(timer_id);
        timer_id = TimerManager.Instance.DelayCallFunc(_ =>
        {
            GUIManager.Instance.HideLayout(LayoutType.PassUnlockView);
            if (special.Count > 0) SpecialItemGetView.Show(new Queue<int>(special), SpecialItemGetView.Building);
            special.Clear();
        }, DisplaySeconds);
    }
}
