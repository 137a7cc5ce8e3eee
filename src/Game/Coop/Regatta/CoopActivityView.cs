/*
 * Fills the regatta window, which shows one of three pages, or a search prompt for a player
 * without a cooperative. OnShow wires taps and events, opens the board and starts the countdown.
 * Tabs, the date event and the countdown then lead back to SelectPage, which decides from
 * page_index and CoopActivityDataManager what is visible. The header is filled apart from that, by
 * ShowHeader and CountDown.
 */
using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>The week's regatta: the board of tasks, the race against the rivals, and the ranking of all cooperatives.</summary>
public sealed class CoopActivityView : LayoutBase
{
    /// <summary>
    /// These values index pages, so the order of the tabs there has to match.
    /// </summary>
    public const int Board = 0, Race = 1, Ranking = 2;

    public Node btn_help;
    public ToggleTag[] pages;
    /// <summary>What the header tells. A tap explains it.</summary>
    public Node time, score, coin;
    public Label tx_time, tx_score, tx_coin;
    public CoopActivityTaskPage task_page;
    public CoopCompetitionPage canvas_competition;
    public CoopWorldRanking canvas_ranking;
    /// <summary>For who is in no cooperative; the tabs are gone then.</summary>
    public Node canvas_no_coop, btn_search, page_group;
    /// <summary>Explains whatever was tapped.</summary>
    public StuffTipsItem canvas_tips;

    private int page_index;

    private static CoopActivityDataManager Data => CoopActivityDataManager.Instance;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.CoopActivityView);

    /// <param name="page">a tab</param>
    public static void Show(int page) => GUIManager.Instance.ShowLayout<CoopActivityView>(view => view.SelectPage(page));

    public override void OnShow()
    {
        EventListener.Get(btn_help).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.CoopActivityHelpView);
        EventListener.Get(btn_search).onClick = _ =>
        {
            CooperativeView.Show(CooperativeView.Search);
            Hide();
        };
        Explain(time, "ui.regatta.time", "ui.regatta.time.desc");
        Explain(score, "ui.regatta.score", "ui.regatta.score.desc");
        Explain(coin, "ui.regatta.coins", "ui.regatta.coins.desc");
        ToggleTag.OnTap(pages, OpenPage);
        // New dates rebuild the board only while it is open, so whoever reads another tab is not
        // thrown off it.
        Listen(EventConfig.COOP_ACTIVITY_DATE, () => { if (page_index == Board) SelectPage(Board); });
        Listen(EventConfig.COOP_SCORE_INFO, ShowHeader);
        Listen(EventConfig.BAG_INFO_UPDATE, ShowHeader);
        // Dates that came before the window opened are marked as seen here; for later ones
        // RpCoopActivityDateInfo does so while the window shows.
        if (Data.new_activity_start) Data.SaveCurrentActivityID();
        SelectPage(Board);
        ShowHeader();
        Every(1, CountDown);
    }

    public override void OnHide()
    {
        CancelCalls();
        Data.new_activity_start = false;
    }

    public void SelectPage(int index)
    {
        page_index = index;
        canvas_tips.Node.Active = false;
        bool is_member = CoopDataManager.Instance.IsHaveCoop();
        (page_group.Active, canvas_no_coop.Active) = (is_member, !is_member);
        ToggleTag.Select(pages, index);
        task_page.Node.Active = is_member && index == Board;
        if (task_page.Node.Active) task_page.SetData(this);
        // a week's prizes wait there
        pages[Race].NewFlag.Active = index != Race && Data.GetCurWeekCanClaimRewards();
        canvas_competition.Node.Active = is_member && index == Race;
        if (canvas_competition.Node.Active) canvas_competition.SetData();
        canvas_ranking.Node.Active = is_member && index == Ranking;
        if (canvas_ranking.Node.Active) canvas_ranking.SetData();
        pages[Race].unselect.Get<Image>()!.SetGreyColor(!Data.IsShowGroupRank());
    }

    private void Explain(Node over, string title, string text) => EventListener.Get(over).onClick = _ => canvas_tips.ShowOver(over, UtilsFunc.I18n(title), UtilsFunc.I18n(text));

    private void OpenPage(int index)
    {
        // Taps alone pass this check. Show(int) goes straight to SelectPage, so its callers ask
        // IsShowGroupRank themselves, as ShowResult does.
        if (index == Race && !Data.IsShowGroupRank()) HUDController.Tell("co-op_activities.130");
        else SelectPage(index);
    }

    private void ShowHeader()
    {
        tx_score.Text = Data.GetCoopTotalScore().ToString(CultureInfo.InvariantCulture);
        tx_coin.Text = CoopShopDataManager.Coins;
    }

    private void CountDown()
    {
        // Without dates this is -1, so the closing text also shows until the server has told.
        int left = Data.GetActivityEndTime();
        tx_time.Text = left > 0 ? UtilsFunc.formatH2M2S2Timer(left) : UtilsFunc.I18n("co-op_activities.53");
        // Nothing is posted when the race runs out, so the clock has to notice it. IsOffSeason
        // needs a time past the end: at 0 seconds left the text has changed already, and the board
        // follows a second later.
        if (task_page.task_panel.ActiveInTree && Data.IsOffSeason()) SelectPage(Board);
    }
}
