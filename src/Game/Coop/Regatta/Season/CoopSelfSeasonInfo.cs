namespace QuayMeadow.Game;

/// <summary>The way of the cooperative through the season: a leg for each week, and its ship where it is now.</summary>
public sealed class CoopSelfSeasonInfo : Component
{
    private const string Pictures = "sprite_coopactivity";

    /// <summary>One for each week: seen when it is sailed or still to come, when it was missed, and as far as it is sailed.</summary>
    public Image[] ima_path, ima_path_half, ima_path_green;
    /// <summary>Where the weeks begin, and where the last one ends.</summary>
    public Image[] ima_point;
    /// <summary>The start, and then the middle and the end of each week.</summary>
    public Node[] plane_point;
    public RegattaShip plane;
    public Label tx_end_time;
    public Node btn_season, btn_shop, btn_special;
    public TipsItemAnimation activity_tips;
    public SeasonWeekTip week_tip;

    private static CoopActivityDataManager Regatta => CoopActivityDataManager.Instance;

    /// <param name="special">tells which tasks the season is about</param>
    public void SetData(CoopSpecialTaskTips special)
    {
        EventListener.Get(btn_special).onClick = special.ShowOver;
        EventListener.Get(btn_season).onClick = static _ =>
        {
            if (Regatta.GetOverWeekNum() > 0) GUIManager.Instance.ShowLayout(LayoutType.CoopSeasonDataView);
            else HUDController.Tell("co-op_activities.119");
        };
        EventListener.Get(btn_shop).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.CoopShopView);
        SetWayPoint();
        SetPlanePos();
        ShowTime();
    }

    protected override void OnEnable()
    {
        activity_tips.Node.Active = false;
        Every(1, ShowTime);
    }

    protected override void OnDisable() => CancelCalls();

    private void SetWayPoint()
    {
        int last = ima_path.Length;
        for (int i = 0; i < last; i++)
        {
            float sailed = SailedOf(i + 1);
            bool is_missed = sailed < 0;
            ima_path[i].Node.Active = !is_missed;
            ima_path_half[i].Node.Active = is_missed;
            ima_path_green[i].Amount = Math.Max(0, sailed);
        }
        for (int i = 0; i <= last; i++)
        {
            bool is_reached = i == 0 ? ima_path_green[0].Amount > 0 : ima_path_green[i - 1].Amount == 1;
            ima_point[i].SetSprite(Pictures, (i == last ? "goal_" : "mark_") + (is_reached ? "green" : "blue"));
            int week = i;
            EventListener.Get(ima_point[i].Node).onClick = it => { if (week > 0) ShowWeek(week, it); };
        }
    }

    /// <returns>how much of a week is sailed; negative when the cooperative has missed it</returns>
    private static float SailedOf(int week)
    {
        int now = Regatta.CurrentWeekIndex();
        if (week > now) return 0;
        if (week == now && Regatta.IsActivityPlaying()) return Regatta.coop_not_join ? -1 : 0.5f;
        return Regatta.GetActivityInfoByWeek(week) is { } record && (week < now || record.ActivityJoinNum > 0) ? 1 : -1;
    }

    private void SetPlanePos()
    {
        int week = Regatta.CurrentWeekIndex(), at = 2 * week;
        if (week == 0 || at >= plane_point.Length) at = 0;
        else if (Regatta.IsActivityPlaying()) at--;
        plane.Node.Position = plane_point[at].Position;
        plane.SetData(CoopDataManager.Instance.GetClubInfo()?.BadgeAndFlag ?? "");
    }

    private void ShowWeek(int week, Node point)
    {
        activity_tips.Node.Active = false;
        if (Regatta.GetActivityInfoByWeek(week) is not { } record) return;
        week_tip.SetData(record, record.ActivityScore);
        activity_tips.Node.Position = point.Position;
        activity_tips.Node.Active = true;
    }

    private void ShowTime() => tx_end_time.Text = Regatta.GetSeasonEndTime() is >= 1 and var left
        ? UtilsFunc.I18n("co-op_activities.25", UtilsFunc.FormatH2M2S2Trim(left, 2)) : UtilsFunc.I18n("co-op_activities.149");
}
