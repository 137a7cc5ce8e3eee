/*
 * Plays the cooking contest from the player's side, against a server whose clock the tests move.
 * The constructor puts the clock a day into the run of event 1, logs in, raises the player to
 * level 9 and builds the griddle, so each test begins inside a running contest. Fry earns the
 * score, Open, Close and HearOut work the windows, and Side and Cells read what they show. Most
 * checks wait with Headless.Until, since answers and animations take several steps. Contest state
 * and config rows are reached through statics, so a test that changes a row has to put it back.
 */
using System.Numerics;
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The Cook-off, from the first dish to the last reward.</summary>
public sealed class RankingViewTests : IDisposable
{
    private const int Griddle = 20029, Omelette = 10145, Egg = 10060, Tomato = 10032, Golden = 14;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;
    private readonly BaseGameObjectData griddle;

    public RankingViewTests()
    {
        line = game.OverFaultyLine();
        var clock = game.Server.Clock;
        // Advance takes a span and not a moment, so the present is subtracted from the wanted
        // time, which is one day after the run begins. This comes before Login, so the player's
        // first session already falls within the contest.
        clock.Advance(Calendar.RunOf(TimedEventConfig.GetRow(1)!, clock.Now).Begins + Calendar.Day - clock.Now);
        game.Login();
        game.RiseTo(9);
        game.Give(ItemIds.Gold, 2000);
        GameFixture.EnterInPeace();
        griddle = game.Build(Griddle);
    }

    /// <summary>
    /// Read from Instance at each use, so that no manager is held across game.Restart().
    /// </summary>
    private static RankingDataManager Ranking => RankingDataManager.Instance;
    /// <summary>
    /// Looked up afresh at each reading, and only usable while MainMenuView is live.
    /// </summary>
    private static RankingMenuButton? Button => GUIManager.Live<MainMenuView>()!.Node.InChildren<RankingMenuButton>()!;

    public void Dispose()
    {
        // Taken down in the reverse order of making: the line was obtained from the game, so it
        // goes first.
        line.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Dishes_count_and_what_is_reached_is_taken_once()
    {
        Open("btn_ranking", LayoutType.RankingView);
        Assert.True(Side<RankingTargetSubView>().Node.Active);
        Fry(4);
        // Four golden dishes have to bring 75 to 100 points each on average.
        Assert.InRange(Ranking.GetCurScore(), 300, 400);
        Headless.Step(2);
        Assert.True(Side<RankingTargetSubView>().news.Active);

        Open("btn_ranking_target", LayoutType.RankingTargetView);
        int gold = PlayerDataManager.Instance.GetGoldNum();
        // An empty fault queue shows that the claim met the refusal, and Settle lets the answer
        // arrive. Reward 0 must then still be open, so that the same button can be tapped again.
        line.Faults.Enqueue(Fault.Refused);
        Headless.Tap("btn_claim");
        Headless.Until(() => line.Faults.Count == 0);
        Settle();
        Assert.False(Ranking.IsRewardClaimed(0));
        Close(LayoutType.ConfirmView);

        // Here the claim has to succeed although its answer is lost, without another tap. The gold
        // is compared for equality: 200 more is right, while a reward paid twice would add 400 and
        // fail.
        line.Faults.Enqueue(Fault.AnswerLost);
        Headless.Tap("btn_claim");
        Headless.Until(static () => Ranking.IsRewardClaimed(0), 100);
        Headless.Until(() => PlayerDataManager.Instance.GetGoldNum() == gold + 200);
        // Asks the server directly, past the button, to show that it also refuses target 0 a
        // second time.
        Assert.False(game.Ask("claim_target_reward", new() { { "target_id", 0 } }));
        Assert.False(Ranking.IsRewardCanClaim());
    }

    [Fact]
    public void Bram_leads_a_newcomer_to_the_jury_and_says_what_it_is_for()
    {
        int[] stories = [Ranking.Row!.fte_enter, Ranking.Row.fte_tag1_reward];
        var story = StoryDataManager.Instance;
        // Without their records the two stories count as not yet heard, so Introduce has something
        // to play and the loop below does not end at once.
        foreach (int id in stories) story.story_server_data.Remove(id);
        var onlooker = new Onlooker();
        Ranking.Introduce();
        while (!stories.All(story.IsStoryFinish))
        {
            // Each round answers one step of a story. A visible tap area means that somebody is
            // talking, a UIButtonTrigger waits for the ranking button itself, and anything else
            // goes on with a tap on the screen. The steps before and after let the picture come to
            // rest.
            Headless.Until(() => story.current_story != null);
            Headless.Step(90);
            onlooker.Look("the jury");
            if (Node.FindActive(NPCAssistantView.TapArea) != null) HearOut();
            else if (story.GetCurrentStory()?.GetCurrentTrigger() is UIButtonTrigger) Headless.Tap("btn_ranking");
            else Headless.Tap(new Vector2(640, 200));
            Headless.Step(60);
        }
        Assert.True(GUIManager.IsShow(LayoutType.RankingView) && Side<RankingTargetSubView>().Node.Active);
        // Both stories are finished now, so a second call must start nothing.
        Ranking.Introduce();
        Assert.False(story.IsCurrentStoryPlaying());
        onlooker.Report();
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void A_place_won_is_told_on_the_button_and_played_in_the_list()
    {
        Fry(4);
        Open("btn_ranking", LayoutType.RankingView);
        var page = Side<RankingGroupSubView>();
        // The place to compare with is only read once the list has been filled; more than 20 rows,
        // heads included, show that it has.
        Headless.Until(() => page.rank_list.getItemCountHandler() > 20);
        int before = Ranking.LastPlace;
        Close(LayoutType.RankingView);
        Assert.Equal(0, Ranking.PlacesWon);

        Fry(16);
        int won = Ranking.PlacesWon;
        // Nobody can climb more places than there were above them, so the place held before is the
        // upper limit.
        Assert.InRange(won, 1, before);
        Headless.Step(2);
        Assert.Equal($"{won}", Button!.txt_ranking_up.Text);
        Assert.True(Button!.txt_ranking_up.Node.ActiveInTree && !Button!.txt_ranking_down.Node.ActiveInTree);

        Open("btn_ranking", LayoutType.RankingView);
        page = Side<RankingGroupSubView>();
        // Two waits, one for the climb to start and one for it to end. With the second alone, the
        // test could pass before the animation had begun.
        Headless.Until(() => page.effect_player_item.Node.Active);
        Headless.Until(() => !page.effect_player_item.Node.Active);
        var own = Assert.Single(Cells(page), static it => it.bg_self.Active);
        // Places count from zero inside and from one on the screen. With 15 before and 6 won,
        // LastPlace becomes 9 and the row reads 10 with 6 beside it. Having been shown, the gain
        // is used up and PlacesWon is back at 0.
        Assert.Equal(($"{before - won + 1}", $"{won}"), (own.ranking_index.Text, own.txt_ranking_up.Text));
        Assert.Equal((before - won, 0), (Ranking.LastPlace, Ranking.PlacesWon));
        Assert.Empty(Headless.Errors);
    }

    /// <summary>Such a server tells places only in its lists, and has contests that no event of ours knows.</summary>
    [Fact]
    public void A_contest_of_another_server_has_a_window_and_nobody_has_won_places_in_it()
    {
        // Hands the contest straight to the manager, as if a server had sent it. The remembered
        // place of 7 would give a gain if a missing place were read as a real one.
        Ranking.RpSingleInfo(new RankActivityInfo { RankActivityId = 1, Score = 500, EndTime = game.Server.Clock.Now + Calendar.Day });
        Ranking.LastPlace = 7;
        Assert.Equal(0, Ranking.PlacesWon);
        var timed = TimedEventConfig.config.Values.First(static it => it.rank_activity_id == 1);
        // Detaches contest 1 from its event while the window opens. The row is shared config, so
        // the number is put back before the test ends.
        timed.rank_activity_id = 0;
        RankingView.Show(RankingView.Personal);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.RankingView));
        Headless.Step(30);
        Assert.True(Side<RankingTargetSubView>().Node.Active);
        timed.rank_activity_id = 1;
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void A_rival_can_be_visited()
    {
        Fry(4);
        Open("btn_ranking", LayoutType.RankingView);
        var page = Side<RankingGroupSubView>();
        Headless.Until(() => Cells(page).Any());
        Headless.Advance(1);
        // The click goes to the parent of the first cell that is not the player's own, because the
        // listener sits there and not on the cell.
        EventListener.Get(Cells(page).First(static it => !it.bg_self.Active).Node.Parent!).Click();
        Headless.Step(20);
        Headless.Tap("btn_visit");
        Headless.Until(static () => MapManager.Instance is { is_current_visit: true, is_loading: false }, 60);
        // Both ends of the range are included, hence the minus one: 10 rivals from 100 on have the
        // ids 100 to 109.
        Assert.InRange(MapManager.Instance.current_visit_user_id, Rivals.First, Rivals.First + Rivals.Count - 1);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void What_the_contest_has_brought_waits_for_who_comes_back()
    {
        Fry(60);
        var clock = game.Server.Clock;
        // One past EndTime, so that the contest is over before the player logs in again.
        clock.Advance(Ranking.GetRankSingleInfo()!.EndTime - clock.Now + 1);
        game.Restart();
        game.Login();
        game.Greet();
        // Read before entering, because the rewards start to arrive as soon as the window opens by
        // itself.
        int gems = PlayerDataManager.Instance.GetGemNum();
        Assert.True(Ranking.GetRankSingleInfo() is { IsEnd: true, HasGroupReward: true, HasGlobalReward: true });
        GameFixture.Enter();

        // the window opens by itself, and each list brings its reward
        Headless.Until(static () => GUIManager.IsShow(LayoutType.RankingView));
        HearOut();
        Headless.Until(static () => Ranking.GetRankSingleInfo() is { HasGroupReward: false });
        RankingView.Show(RankingView.World);
        HearOut();
        Headless.Until(static () => !Ranking.HasRankReward);
        Headless.Until(() => PlayerDataManager.Instance.GetGemNum() > gems);
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.ClaimRewardsView));

        // what was not taken is handed over, and the next contest is told of
        Close(LayoutType.RankingView);
        Headless.Until(static () => Ranking.GetCurRankID() == 2 && Ranking.IsRunning && GUIManager.IsShow(LayoutType.ClaimRewardsView));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Who_looks_on_when_it_ends_sees_the_last_list()
    {
        Fry(4);
        Open("btn_ranking", LayoutType.RankingView);
        var page = Side<RankingGroupSubView>();
        Headless.Until(() => Cells(page).Any());
        // Row 0 is the head of the first band, so the leading player stands in row 1.
        string first = page.rank_list.GetItemByIndex(1)?.Get<RankingListItem>()!.obj_player.target_nums.Text ?? "";
        game.Server.Clock.Advance(Ranking.GetRankSingleInfo()!.EndTime - game.Server.Clock.Now + 1);
        game.Ask("player");
        HearOut();
        Headless.Until(static () => Ranking.GetRankSingleInfo() is { IsEnd: true, HasGroupReward: false });
        Assert.True(GUIManager.IsShow(LayoutType.RankingView) && page.Node.Active);
        // Rows out of view have no cell, so the list goes back to its top before row 1 is read
        // again.
        page.rank_list.ResetPosition();
        Assert.NotEqual(first, page.rank_list.GetItemByIndex(1)!.Get<RankingListItem>()!.obj_player.target_nums.Text);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void A_thousand_places_scroll_without_garbage()
    {
        // Stretches the last band to 1000 places. The row is shared config, so the finally block
        // restores it even when a check fails.
        var last = Ranking.Row!.rank_global[^1];
        int end = last.index;
        last.index = 1000;
        try
        {
            Fry(4);
            RankingView.Show(RankingView.World);
            Headless.Until(static () => GUIManager.IsShow(LayoutType.RankingView));
            var list = Side<RankingWorldSubView>().rank_list;
            Headless.Until(() => list.getItemCountHandler() > 0);
            // page after page, as one scrolls
            Headless.Until(() =>
            {
                // Jumping to the end again and again makes the list fetch its next page, until all
                // 1000 places are there, plus one head row for each band.
                list.MoveToItemPos(int.MaxValue, false, 0, true);
                return list.getItemCountHandler() == 1000 + Ranking.Row!.rank_global.Count;
            }, 60);
            Assert.InRange(Headless.Garbage(Scroll), 0, 10_000);

            void Scroll()
            {
                // Moves 30 at a time, less than a row, for 2934 refreshes. The limit of 10,000
                // covers them all together, so even a small allocation in each refresh would break
                // it.
                for (int way = 0; way <= 88_000; way += 30)
                {
                    list.Content.Rect!.Anchored = new(0, way);
                    list.Refresh(true);
                }
            }
        }
        finally
        {
            last.index = end;
        }
    }

    /// <summary>
    /// The bands end before places 3, 10 and 15, counted from zero. The entries go in backwards, so
    /// the result also proves the sorting. With 12 entries the third band holds only 10 and 11;
    /// with 2 the later bands get no head; with 51 everything from place 15 on is dropped.
    /// </summary>
    [Theory]
    [InlineData(12, "- 0 1 2 - 3 4 5 6 7 8 9 - 10 11")]
    [InlineData(2, "- 0 1")]
    [InlineData(51, "- 0 1 2 - 3 4 5 6 7 8 9 - 10 11 12 13 14")]
    public void Each_band_has_a_head(int entries, string rows) => Assert.Equal(rows, string.Join(' ',
        RankingItemData.Build(
                [new(3, 0, ""), new(10, 0, ""), new(15, 0, "")],
                Enumerable.Range(0, entries).Reverse().Select(static it => new RankingItemData(new RankInfo { RankIndex = it })))
            .Select(static it => it.Player == null ? "-" : $"{it.Player.RankIndex}")));

    private static T Side<T>() where T : TabPage => GUIManager.Live<RankingView>()!.Node.InChildren<T>()!;

    /// <summary>
    /// A row out of view gives null, which OfType removes, and a row whose player cell is hidden
    /// fails the Active test. What remains are the players on show, not the whole list.
    /// </summary>
    private static IEnumerable<RankingListPlayerItem> Cells(RankingRankSubView page) => Enumerable.Range(0, page.rank_list.getItemCountHandler())
        .Select(it => page.rank_list.GetItemByIndex(it)?.Get<RankingListItem>()!.obj_player).OfType<RankingListPlayerItem>().Where(static it => it.Node.Active);

    /// <summary>Somebody explains, until they are tapped.</summary>
    private static void HearOut()
    {
        // The tap waits 60 steps after the speaker appears, so that it does not come too early to
        // count.
        Headless.Until(static () => Node.FindActive(NPCAssistantView.TapArea) != null);
        Headless.Step(60);
        Headless.Tap(new Vector2(640, 600));
    }

    private static void Open(string button, LayoutType view)
    {
        Headless.Step(30);
        Headless.Tap(button);
        Headless.Until(() => GUIManager.IsShow(view));
        Headless.Step(30);
    }

    private static void Close(LayoutType view)
    {
        // Waits until the window is really gone, so that the next tap meets what lies beneath it.
        GUIManager.Instance.HideLayout(view);
        Headless.Until(() => !GUIManager.IsShow(view));
        Headless.Step(30);
    }

    /// <summary>Well done, and quickly.</summary>
    private void Fry(int dishes)
    {
        var pans = PanFriedDataManager.Instance;
        // Each dish uses two of both ingredients, so 4 dishes need 8 eggs and 8 tomatoes, and
        // nothing is left over.
        game.Give(Egg, 2 * dishes);
        game.Give(Tomato, 2 * dishes);
        for (int i = 0; i < dishes; i++)
        {
            // Cooking, saving and claiming build on one another at the same griddle, so each
            // request is settled before the next is sent.
            pans.RequestCook(griddle.id, Omelette, new() { { Egg, 2 }, { Tomato, 2 } });
            Settle();
            pans.RequestSave(griddle.id, Omelette, Golden, 5);
            Settle();
            pans.RequestClaim(griddle.id);
            Settle();
        }
        // Rewards and a new level may open windows of their own. They have to be gone before the
        // caller taps a button.
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.ClaimRewardsView), 600);
        Close(LayoutType.LevelUpView);
    }

    private static void Settle()
    {
        // The steps come first, so that a request made just now is under way before the wait looks
        // for one.
        Headless.Step(2);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting(), 60);
    }
}
