/*
 * Lays the levels of the season out in pages of cells, where loop_time is the page and LevelOf
 * turns a cell's index into a level. OnShow wires list and buttons, notes what counts as already
 * shown, and goes to the first level with something to take. Each PASS_BATTLE_UPDATE runs Refresh,
 * which compares the pass with those notes to announce a level or to close. OnUpdate closes the
 * view when the time is up and otherwise lets the milestone follow the scrolling.
 */
using System.Numerics;
using Player;

namespace QuayMeadow.Game;

/// <summary>The track of the pass: a cell for each level, with what everybody gets above and what the bought pass adds below. Levels that come round again have pages of their own.</summary>
public sealed class PassBattleView : LayoutBase
{
    private const float BarSeconds = 0.5f, FadeSeconds = 0.2f;

    public PassAwardShowItem right_part;
    public Node btn_help, btn_over_page, btn_next_page;
    public Node btn_buy, btn_buy_lv, btn_all_get;
    public Label btn_buy_text, tx_lv, tx_exp, stage_lv;
    public Slider exp_bar;
    public Image buy_lv_face;
    public ListView RewardList;
    /// <summary>What the next milestone pays: first what everybody gets, then what the bought pass adds.</summary>
    public RewardItemEx[] stage_reward;
    /// <summary>Who has not bought the pass ends at the last level of the track: its bar is locked, and tells how far it could be.</summary>
    public Node btn_exp_lock;
    public CanvasGroup tips;
    public Label tx_extra_exp;
    /// <summary>Tells of a new level.</summary>
    public CanvasGroup lv_show;
    public Node lv_show_mask;
    public Label lv_show_num;

    /// <summary>
    /// The page, then what the screen already reflects: the level last announced or loaded, the
    /// milestone drawn, and the finish time by which a change of season is noticed.
    /// </summary>
    private int loop_time, shown_level, shown_stage, finish_time;

    private static PassDataManager Data => PassDataManager.Instance;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.PassBattleView);

    public override void OnShow()
    {
        EventListener.Get(btn_help).onClick = static _ => ShowHelp();
        EventListener.Get(btn_buy).onClick = static _ => PassBuyView.Show();
        EventListener.Get(btn_all_get).onClick = static _ => PassUnlockView.Show(true);
        EventListener.Get(btn_buy_lv).onClick = static _ => BuyLevels();
        // A tap while the tips are still fading out finds an alpha above 0 and so hides them, too.
        EventListener.Get(btn_exp_lock).onClick = _ => ShowTips(tips.Alpha == 0);
        EventListener.Get(lv_show_mask).onClick = _ => HideLvShow();
        // Going back opens the last cell of the page before, going on the first cell of the next,
        // so the levels read on without a gap.
        EventListener.Get(btn_over_page).onClick = _ => Turn(loop_time - 1, CellsOf(loop_time - 1) - 1);
        EventListener.Get(btn_next_page).onClick = _ => Turn(loop_time + 1, 0);
        Listen(EventConfig.PASS_BATTLE_UPDATE, Refresh);
        RewardList.item_temp.Active = lv_show.Node.Active = false;
        // This handler and the next must be set before Refresh, whose CheckNextPage reloads the
        // list.
        RewardList.getItemCountHandler = () => CellsOf(loop_time);
        RewardList.updateItemHandler = (cell, index) => cell.Get<PassRewardItem>()!.SetData(LevelOf(index), right_part);
        if (Data.GetPassInfo() is not { } pass) return;

        if (Data.NoteOpened()) ShowHelp();
        right_part.SetData(Data.GetCurPassConfig()!);
        (shown_level, shown_stage, finish_time) = (pass.PassLevel, 0, pass.FinishTime);
        tips.Alpha = exp_bar.Value = 0;
        Refresh();
        // Places count from 0, so with nothing to take, PassLevel itself is the place of the level
        // after it: level 7 goes to the cell of level 8. The cap keeps it within MostLevel.
        GoTo(Data.CheckIsCanReceiveReward() is var waiting and >= 0 ? waiting : Math.Min(pass.PassLevel, Data.MostLevel - 1));
    }

    public void Refresh()
    {
        if (Data.GetPassInfo() is not { } pass) return;
        if (pass.FinishTime != finish_time)
        {
            // the next season
            Hide();
            return;
        }
        // Must compare before shown_level is overwritten; several levels gained at once give one
        // announcement, of the highest.
        if (pass.PassLevel > shown_level) AddLvShowAni(pass.PassLevel);
        shown_level = pass.PassLevel;
        SetLvInfo();
        btn_buy.Active = pass.IsPay < PassSeason.Top;
        btn_buy_text.Text = UtilsFunc.I18n(Data.IsNormalPass() ? "passbattle.title.1" : "passbattle.title.39");
        btn_all_get.Active = Data.IsCanGetReward();
        // Grey is just the look; the button still answers, and BuyLevels then tells why nothing is
        // sold.
        buy_lv_face.SetGreyColor(pass.PassLevel >= Data.MostLevel);
        CheckNextPage();
    }

    protected override void OnUpdate()
    {
        if (Data.GetPassTimeLeft() < 1) Hide();
        else ShowMilestone();
    }

    private static void ShowHelp() => HelpView.Show(UtilsFunc.I18n("passbattle.title.13", Data.Season!.StarsOfLevel));

    private static void BuyLevels()
    {
        int level = Data.GetPassInfo()!.PassLevel;
        // MostLevel may lie below HighestLevel, so the two messages tell a limit for now from the
        // very last level.
        if (level < Data.MostLevel) PassBuyLevelView.Show();
        else HUDController.Tell(level < PassSeason.HighestLevel ? "passbattle.title.35" : "passbattle.title.14");
    }

    /// <summary>0 is the track; then each page has one round of the levels that come again.</summary>
    private static int CellsOf(int page) => page == 0 ? Data.MaxLvBySeason() : Data.LoopLvInterval();

    /// <summary>
    /// With 50 levels on the track and rounds of 10, index 3 on page 2 is level 3 + 1 + 50 + 10 =
    /// 64.
    /// </summary>
    private int LevelOf(int index) => index + 1 + (loop_time == 0 ? 0 : Data.MaxLvBySeason() + (loop_time - 1) * Data.LoopLvInterval());

    /// <param name="place">of a level, from 0</param>
    private void GoTo(int place)
    {
        // The reverse of LevelOf: with 50 levels and rounds of 10, place 63 is 13 beyond the
        // track, so page 2, cell 3.
        int beyond = place - Data.MaxLvBySeason(), round = Data.LoopLvInterval();
        if (beyond < 0) Turn(0, place);
        else Turn(beyond / round + 1, beyond % round);
    }

    private void Turn(int page, int cell)
    {
        loop_time = page;
        // Reloads the list for the new page first, so that the move below works on its cells.
        CheckNextPage();
        // the one before it is seen, too
        RewardList.MoveToItemPos(Math.Max(0, cell - 1), false, 0, true);
    }

    private void CheckNextPage()
    {
        btn_over_page.Active = loop_time > 0;
        // The next page opens once the last level of this one is reached.
        btn_next_page.Active = Data.GetPassInfo()!.PassLevel >= LevelOf(CellsOf(loop_time) - 1);
        RewardList.ReloadData();
    }

    private void SetLvInfo()
    {
        var pass = Data.GetPassInfo()!;
        // PassExp counts from the start of the season. At level 3 with 10 stars each, end is 30,
        // and 24 stars fill the bar to (24 - 30 + 10) / 10 = 0.4.
        int stars = Data.Season!.StarsOfLevel, end = pass.PassLevel * stars;
        bool is_last = pass.PassLevel == PassSeason.HighestLevel, is_stopped = Data.IsNormalPass() && Data.GetExtraExp() >= 0;
        tx_lv.Text = $"{pass.PassLevel}";
        // Stars beyond the end of the level are cut off here, so the text reads 30/30 at most;
        // tx_extra_exp tells of the surplus.
        tx_exp.Text = is_last ? UtilsFunc.I18n("passbattle.title.14") : UtilsFunc.I18n("passbattle.title.32", $"{Math.Min(pass.PassExp, end)}/{end}");
        btn_exp_lock.Active = is_stopped;
        if (is_stopped) tx_extra_exp.Text = UtilsFunc.I18n("passbattle.title.33", Data.GetExtraExp(), Data.GetParseLv());
        ShowTips(is_stopped);
        Tween.Kill(exp_bar);
        Tween.Slide(exp_bar, is_last || is_stopped ? 1 : (pass.PassExp - end + stars) / (float)stars, BarSeconds);
    }

    private void ShowTips(bool shown)
    {
        Tween.Kill(tips);
        Tween.Fade(tips, shown ? 1 : 0, FadeSeconds);
        // it wants to be touched once
        btn_exp_lock.Get<Animator>()!.Speed = shown ? 1 : 0;
    }

    /// <summary>The one that follows what is on the screen.</summary>
    private void ShowMilestone()
    {
        if (Data.Season == null) return;
        var (first, seen) = RewardList.GetCurVisiableRange();
        // Max keeps the index from going below 0 when hardly a cell is seen; the search then
        // starts at the first level of the page.
        int level = Data.GetStageReward(LevelOf(Math.Max(0, first + seen - 2)));
        // Runs with each update, so it stops here unless the milestone has changed.
        if (level == 0 || level == shown_stage) return;
        shown_stage = level;
        stage_lv.Text = $"{level}";
        var row = Data.Season.RewardOf(level)!;
        List<StructIDNum> rewards = [.. row.Free, .. row.Paid];
        // Four rewards are scaled to 0.5; one or two keep the full size.
        RewardItemEx.Fill(stage_reward, rewards);
        // there is room for two; more are smaller
        stage_reward[0].Node.Parent!.Scale = new(Math.Min(1, 2f / rewards.Count));
        foreach (var cell in stage_reward) EventListener.Get(cell.Node).onClick = _ => right_part.ShowItem(cell.item_id);
    }

    private void HideLvShow()
    {
        Tween.Kill(lv_show.Node);
        Tween.Fade(lv_show, 0, 0.1f).Ease(Ease.Linear);
        // The node is switched off after it has shrunk, or the fade would not be seen.
        Tween.Scale(lv_show.Node, 0.1f, 0.2f).OnDone(() => lv_show.Node.Active = false);
    }

    private void AddLvShowAni(int level)
    {
        lv_show_num.Text = UtilsFunc.I18n("passbattle.title.26", level);
        // A HideLvShow still under way has tweens on both the group and the node; left running,
        // its end would switch off what is shown here.
        Tween.Kill(lv_show);
        Tween.Kill(lv_show.Node);
        lv_show.Node.Active = true;
        lv_show.Alpha = 1;
        lv_show.Node.Scale = new Vector2(0.1f);
        new Sequence().Append(Tween.Scale(lv_show.Node, 1.2f, 0.3f)).Append(Tween.Scale(lv_show.Node, 1, 0.1f));
    }
}
