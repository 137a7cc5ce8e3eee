namespace QuayMeadow.Game;

/// <summary>In the place of the tasks while there is no race for the player: how long until the next one, or how to take part.</summary>
public sealed class CoopOffSeasonPanel : Component
{
    /// <summary>Seconds in which the server adds up a week, and between two questions for the next one.</summary>
    private const int Settling = 30, Patience = 31;

    public Label tx_countdown, tx_settling;
    public Node countdown, settling, btn_statistics;
    /// <summary>How to take part, page by page.</summary>
    public PageTurningItem join_desc;
    /// <summary>That of the cooperative, at rest.</summary>
    public RegattaShip ship;

    private int waited;

    private static CoopActivityDataManager Regatta => CoopActivityDataManager.Instance;

    public void SetData()
    {
        btn_statistics.Active = CoopDataManager.Instance.IsShowSticBtn();
        EventListener.Get(btn_statistics).onClick = static _ => CoopTaskLogView.Show();
        ship.SetData(CoopDataManager.Instance.GetClubInfo()?.BadgeAndFlag ?? "");
        join_desc.SetData();
        Refrush();
    }

    protected override void OnEnable()
    {
        waited = 0;
        Every(1, UpdatePerSecond);
    }

    protected override void OnDisable() => CancelCalls();

    public void Refrush()
    {
        int now = TimeManager.Instance.GetServerTime(), next = Regatta.GetNextActivityTime(), over = now - Regatta.GetActivityEndDate();
        bool is_counting = over >= Settling && now <= next;
        join_desc.Node.Active = next == 0 || over <= 0;
        countdown.Active = !join_desc.Node.Active && is_counting;
        settling.Active = !join_desc.Node.Active && !is_counting;
        tx_settling.Text = UtilsFunc.I18n(over < Settling ? "co-op_activities.123" : "co-op_activities.125");
        tx_countdown.Text = UtilsFunc.FormatH2M2S2Trim(next - now, 2);
    }

    private void UpdatePerSecond()
    {
        Refrush();
        // the next week has begun, and nobody has told yet
        if (join_desc.Node.Active || TimeManager.Instance.GetServerTime() <= Regatta.GetNextActivityTime() || ++waited < Patience) return;
        waited = 0;
        Regatta.NewActivityStart();
        Regatta.RequestActivityDate();
        Regatta.RequestCoopAllInfo();
        CoopDataManager.Instance.RequestSelfCoopInfo();
    }
}
