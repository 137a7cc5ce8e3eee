using System.Collections;
using Player;

namespace QuayMeadow.Game;

/// <summary>The race of the week: a lane for each cooperative of the group. Once it is over, the whole week is sailed again before the prizes come.</summary>
public sealed class CoopCompetitionPage : Component
{
    private const int ListRows = 18, ShoreHeight = 117, LaneHeight = 135;
    private const float LegSeconds = 4, CatchUpSeconds = 1, GlideSeconds = 0.4f, GotoSeconds = 0.3f;

    /// <summary>The points with which the player last saw the own ship.</summary>
    private const string LastScore = "COOP_ACTIITY_LAST_SCORE";

    public Node btn_division, btn_reward, btn_replay;
    public Image img_division, img_reward;
    public Label tx_division, tx_progress;
    /// <summary>Says that the player only looks on this week.</summary>
    public Node watch_mode;
    public ListView lv_track;
    /// <summary>Nobody steers while the week is sailed again.</summary>
    public Node mask;
    /// <summary>Rains down when the ships have come in.</summary>
    public Node finish;
    public CoopCompetitionReward reward_panel;
    public CoopTip coop_tip;
    public StuffTipsItem box_tip;

    private readonly Listening listening = new();

    private List<CooperativeRankGroup> groupInfos = [];
    private int[] targets = [];
    private RegattaRun? run;
    private Tween? sailing, glide;
    private float grip, pulled;
    private bool is_replay;
    // its prizes are being shown by now
    private CooperativeRankGroupReward? handed_out;

    private static CoopActivityDataManager Regatta => CoopActivityDataManager.Instance;

    /// <summary>Where the view is, in lengths of the track.</summary>
    public float textureXOffset { get; private set => field = Math.Clamp(value, RegattaTrack.Start, Math.Max(0, End)); }

    /// <summary>Ships are on the move, and their places change.</summary>
    public bool IsPlayingReplay => is_replay && run != null;

    private float End => groupInfos.Count == 0 ? 0 : RegattaTrack.EndFor(groupInfos[0].ActivityScore, targets);
    private int Own => groupInfos.FindIndex(static it => it.CooperativeId == CoopDataManager.Instance.GetMyCoopID());

    /// <summary>The page is opened.</summary>
    public void SetData()
    {
        EventListener.Get(btn_division).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.CoopDivisionView);
        EventListener.Get(btn_reward).onClick = static _ => ShowPrizes();
        EventListener.Get(btn_replay).onClick = _ => Replay();
        EventListener.Get(mask).onClick = static _ => { };
        lv_track.item_temp.Active = false;
        lv_track.getItemCountHandler = static () => ListRows;
        lv_track.GetItemSizeHandler = static row => ZoneOf(row) > 0 ? ShoreHeight : LaneHeight;
        lv_track.updateItemHandler = (cell, row) =>
        {
            var item = cell.Get<CoopCompetitionItem>()!;
            if (ZoneOf(row) is > 0 and var zone) item.SetDivisionInfo(this, zone);
            else item.SetCoopInfo(this, ShipOf(row), groupInfos.ElementAtOrDefault(ShipOf(row)));
        };
        textureXOffset = RegattaTrack.Start;
        Regatta.RequestGetGroupRank();
        Refresh();
    }

    // ---- What the lanes ask

    public float ScoreOf(int ship) => run?.ScoreOf(ship) ?? groupInfos[ship].ActivityScore;

    /// <summary>From 1 on. It changes while the week is sailed again.</summary>
    public int PlaceOf(int ship) => IsPlayingReplay ? run!.PlaceOf(ship) : ship + 1;

    public float PositionOf(float score) => RegattaTrack.PositionOf(score, targets);

    public IReadOnlyList<int> Targets => targets;

    public void TextureXOffsetTweenTo(float offset, float seconds = GotoSeconds)
    {
        glide?.Kill();
        glide = Tween.To(() => textureXOffset, value => textureXOffset = value, offset, seconds);
    }

    /// <summary>Brings a ship a little ahead of the middle.</summary>
    public void GoTo(int ship) => TextureXOffsetTweenTo(PositionOf(ScoreOf(ship)) - RegattaTrack.Leg);

    /// <summary>Tells who sails in a lane.</summary>
    public void ShowFlag(int ship, Node badge) => coop_tip.Show(groupInfos[ship].CooperativeId, groupInfos[ship].Name, badge);

    public void ShowBoxTips(int target, Node chest) => box_tip.ShowOver(chest, UtilsFunc.I18n("co-op_activities.chest", targets[target]),
        UtilsFunc.I18n(Regatta.GetCoopTotalScore() < targets[target] ? "co-op_activities.tips1" : "co-op_activities.tips5"));

    // ---- The finger on the water

    public void OnBeginDrag(float x)
    {
        glide?.Kill();
        (grip, pulled) = (textureXOffset + x / RegattaTrack.Length, 0);
    }

    public void OnDrag(float x)
    {
        float before = textureXOffset;
        textureXOffset = grip - x / RegattaTrack.Length;
        pulled = (textureXOffset - before) / Math.Max(Time.Delta, 0.001f);
    }

    public void OnEndDrag() => TextureXOffsetTweenTo(textureXOffset + pulled * GlideSeconds / 2, GlideSeconds);

    // ---- What happens

    protected override void OnEnable()
    {
        listening.To(EventConfig.COOP_GROUP_RANK_UPDATE, _ => Refresh());
        coop_tip.Node.Active = box_tip.Node.Active = reward_panel.Node.Active = mask.Active = finish.Active = false;
    }

    /// <summary>Whatever is going on begins anew next time; the prizes wait for it.</summary>
    protected override void OnDisable()
    {
        listening.Stop();
        glide?.Kill();
        handed_out = null;
        EndRun();
    }

    /// <param name="row">of the list</param>
    /// <returns>0 for a lane, else the zone that begins there</returns>
    private static int ZoneOf(int row) => row switch { 0 => 1, 4 => 2, 14 => 3, _ => 0 };

    private static int ShipOf(int row) => row - (row > 14 ? 3 : row > 4 ? 2 : 1);

    private static void ShowPrizes()
    {
        if (Regatta.IsJoin() && !Regatta.ActivityIsEnd()) GUIManager.Instance.ShowLayout(LayoutType.CoopActivityTargetRewardView);
        else HUDController.Tell(Regatta.IsJoin() ? "co-op_activities.88" : "co-op_activities.tips");
    }

    private void Refresh()
    {
        // the one that is shown goes on to its end, whatever comes meanwhile
        if (is_replay) return;
        if (handed_out != null && Regatta.GetGroupReward() == null)
        {
            // that was the past week: now for the one that runs
            handed_out = null;
            Regatta.RequestGetGroupRank();
        }
        int division = Regatta.GetCurRankLevel(), score = Regatta.GetCoopTotalScore();
        bool is_over = Regatta.ActivityIsEnd();
        targets = [.. CooperativeActivityConfig.GetRow(Regatta.GetCurConfigID())?.target.Select(static it => it.target_point) ?? []];
        img_division.SetDivision(division);
        tx_division.Text = DivisionLook.NameOf(division);
        int chests = Math.Min(targets.Count(it => it <= score), CoopActivityDataManager.GetChestUpLimitByDivision(division));
        tx_progress.Text = $"{chests}/{targets.Length}";
        tx_progress.Node.Active = !is_over;
        watch_mode.Active = !Regatta.IsJoin();
        img_reward.SetGreyColor(is_over || !Regatta.IsJoin());
        btn_replay.Active = is_over && Regatta.GetGroupReward() == null && Regatta.GetGroupScoreLogs() != null;
        groupInfos = [.. Regatta.GetGroupInfos()];
        lv_track.ReloadData();
        if (Regatta.GetGroupReward() is { } reward && reward != handed_out) Replay();
        else GoToOwn();
    }

    /// <summary>What the own ship has gained since the player last looked is sailed before their eyes.</summary>
    private void GoToOwn()
    {
        EndRun();
        int own = Own;
        lv_track.MoveToItemPos(Math.Max(0, own), tween: false, 0, adaptPos: true);
        if (own < 0) return;
        int last = UtilsFunc.GetInt(LastScore + Regatta.GetCurConfigID()), score = groupInfos[own].ActivityScore;
        if (last >= score)
        {
            // a past week that was sailed again has left more
            Arrive();
            Follow();
            return;
        }
        int[,] gain = new int[groupInfos.Count, 2];
        for (int i = 0; i < groupInfos.Count; i++) gain[i, 0] = gain[i, 1] = groupInfos[i].ActivityScore;
        gain[own, 0] = last;
        run = new(gain);
        Sail(CatchUpSeconds).OnDone(Arrive);
    }

    private void Replay()
    {
        if (is_replay) return;
        EndRun();
        is_replay = true;
        StartRoutine(PlayEffect());
    }

    private IEnumerator PlayEffect()
    {
        if (Regatta.GetGroupScoreLogs() is { } logs && logs.GetLength(0) == groupInfos.Count)
        {
            run = new(logs);
            (mask.Active, finish.Active) = (true, false);
            lv_track.MoveToItemPos(Math.Max(0, Own), tween: false, 0, adaptPos: true);
            Follow();
            yield return Wait.Seconds(0.5f);
            for (int leg = 0; leg < run.Legs; leg++) yield return Sail(LegSeconds);
            finish.Active = true;
            SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.task_finish_appear);
            yield return Wait.Seconds(1.5f);
        }
        var reward = Regatta.GetGroupReward();
        if (reward != null)
        {
            GUIManager.Instance.ShowLayout(LayoutType.CoopDivisionChangeView);
            yield return Wait.Seconds(CoopDivisionChangeView.Seconds);
            while (GUIManager.IsShow(LayoutType.CoopDivisionChangeView)) yield return null;
        }
        handed_out = reward;
        Arrive();
        if (reward is { CoopRankGroupRewards.Count: > 0 }) reward_panel.SetData(reward.CoopRankGroupRewards);
        else if (reward != null) CoopCompetitionReward.OpenChests();
    }

    /// <summary>One more leg; the view stays with the own ship.</summary>
    private Tween Sail(float seconds)
    {
        var sailed = run!;
        return sailing = Tween.To(() => sailed.Time, time => sailed.Time = time, MathF.Floor(sailed.Time) + 1, seconds).Ease(Ease.InOutQuad).OnStep(Follow);
    }

    private void Follow() => textureXOffset = PositionOf(ScoreOf(Math.Max(0, Own))) - RegattaTrack.Leg;

    private void Arrive()
    {
        EndRun();
        if (Own is >= 0 and var own) UtilsFunc.SetInt(LastScore + Regatta.GetCurConfigID(), groupInfos[own].ActivityScore);
    }

    private void EndRun()
    {
        sailing?.Kill();
        (run, sailing, is_replay) = (null, null, false);
        mask.Active = false;
    }
}
