namespace QuayMeadow.Game;

/// <summary>Asks once whether the player would recommend the game. Who wants to think about it is asked again some days later.</summary>
public sealed class RateView : LayoutBase
{
    /// <summary>The row of the goal after which it asks.</summary>
    public const int Goal = 50018;

    private const string Flag = "RATE_FLAG", Days = "RATE_DAYS";
    private const int Later = 1, Answered = 2, DaysToThink = 4;

    public Node btn_rate_now, btn_not_now, btn_no_thanks;

    public static void Show()
    {
        if (UtilsFunc.GetInt(Flag, 0) == 0) Open();
    }

    /// <summary>Once a day.</summary>
    public static void CheckRate()
    {
        if (UtilsFunc.GetInt(Flag, 0) != Later) return;
        int days = UtilsFunc.GetInt(Days, 0);
        if (days == DaysToThink) Open();
        else UtilsFunc.SetInt(Days, days + 1);
    }

    protected override void OnCreate()
    {
        EventListener.Get(btn_rate_now).onClick = _ => GotoRate();
        EventListener.Get(btn_not_now).onClick = _ => NoticeMeLater();
        EventListener.Get(btn_no_thanks).onClick = _ => NoThanks();
    }

    public void GotoRate()
    {
        // where no store has a page for the game, its makers are told
        if (PlatformSDK.RatePage == "") PlayerDataManager.Instance.FeedBack();
        else PlatformManager.Instance.PlatformSDK.GotoRatePage();
        Answer(Answered);
    }

    public void NoticeMeLater()
    {
        UtilsFunc.SetInt(Days, 0);
        Answer(Later);
    }

    public void NoThanks() => Answer(Answered);

    private static void Open() => InTurn.Instance.Show(LayoutType.RateView);

    private void Answer(int flag)
    {
        UtilsFunc.SetInt(Flag, flag);
        Hide();
    }
}
