/*
 * Plays the adventure track through the game's own windows against the test server: finishing a
 * building adds score, score reaches gifts, and taking the last gift moves the track to the next
 * level. The constructor logs in and enters the map over a line whose faults a test can queue.
 * Tests then earn score with Mend, open the window with Open and tap gifts with Take, and read the
 * result from the labels or from the data manager. The theory skips the server and feeds answers
 * straight to the manager.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class AdventureTests : IDisposable
{
    private const int OldBridge = 20152, Lighthouse = 20151, BridgeGoal = 10;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    public AdventureTests()
    {
        // The faulty line has to be in place before Login, so that the session's later requests
        // run over it.
        line = game.OverFaultyLine();
        game.Login();
        GameFixture.Enter();
    }

    private static AdventureDataManager Track => AdventureDataManager.Instance;
    private static AdventureView View => GUIManager.Live<AdventureView>()!;
    /// <summary>
    /// Puts the window into one string, such as "1: 30/40 15! 25! 40": level, score, then the gifts
    /// still active, with "!" on those reached. A taken gift drops out of the string.
    /// </summary>
    private static string Bar => $"{View.tx_lv.Text}: {View.tx_score.Text} {string.Join(' ', View.ad_gifts.Where(static it => it.Node.Active).Select(static it => it.tx_score.Text + (it.IsReached ? "!" : "")))}";

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Goals_lead_to_gifts_which_are_taken_once_and_lead_to_the_next_level()
    {
        Open();
        Assert.Equal(("1: 0/40 15 25 40", false), (Bar, AdventureDataManager.HasNews));
        Mend(OldBridge);
        Assert.Equal(("1: 30/40 15! 25! 40", true, "1/1"), (Bar, AdventureDataManager.have_new_gift, Track.GetTaskProgress(BridgeGoal)));

        // a refusal leaves the gift where it is, a lost answer neither loses nor doubles it
        line.Faults.Enqueue(Fault.Refused);
        Take(0);
        Assert.Equal("1: 30/40 15! 25! 40", Bar);
        line.Faults.Enqueue(Fault.AnswerLost);
        Take(1);
        // The second tap repeats the request whose answer was lost. The count of 3 below proves
        // that the gift was paid once.
        Take(1);
        Take(2);    // not reached
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.ClaimRewardsView), 20);
        Assert.Equal(("1: 30/40 15! 40", 3), (Bar, BagDataManager.Instance.GetItemCountById(10099)));

        Mend(Lighthouse);
        Take(0);
        int gems = PlayerDataManager.Instance.Player!.GemNum;
        Take(2);
        // The level's score starts again but the surplus is kept: 30 from the bridge and 40 from
        // the lighthouse make 70, less the 40 of level 1 leaves 30. The data manager still holds
        // the total of 70, as the check after the restart shows.
        Assert.Equal(("2: 30/60 20! 40 60", gems + 5), (Bar, PlayerDataManager.Instance.Player!.GemNum));
        Assert.Empty(Headless.Errors);

        game.Restart();
        game.Login();
        Headless.Step(30);
        Assert.Equal((2, 70, false), (Track.GetAdventureInfo()!.Level, Track.GetAdventureInfo()!.Score, GUIManager.IsShow(LayoutType.ClaimRewardsView)));
    }

    [Fact]
    public void A_reached_goal_is_news_until_it_has_been_in_view()
    {
        Mend(OldBridge);
        Assert.True(AdventureDataManager.have_complete);
        Open();
        // it stands at the end of the list, which opens there
        Assert.Equal((BridgeGoal, false), (Track.adventure_list[^1].id, AdventureDataManager.have_complete));
        var cell = View.adventureList.GetItemByIndex(5)!.Get<AdventureGroupItem>()!.items[1];
        Assert.Equal((BridgeGoal, true), (cell.ID, cell.scroll.Active));
        EventListener.Get(cell.Node).onClick!(cell.Node);
        Assert.EndsWith("1/1", View.tips.tx_progress.Text);

        View.Hide();
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.AdventureView));
        Mend(Lighthouse);
        Open();
        // A negative X means that the list has moved away from its start to bring the new goal
        // into view, and having been in view clears the news.
        Assert.Equal((true, false), (View.adventureList.Content.Rect!.Anchored.X < 0, AdventureDataManager.have_complete));

        game.Restart();
        game.Login();
        Assert.False(AdventureDataManager.have_complete);
    }

    /// <summary>What the server says, and which gift the player is shown for it.</summary>
    [Theory]
    [InlineData(1, new[] { 0 }, 1, new[] { 0, 1 }, 12)]
    [InlineData(1, new[] { 0, 1 }, 2, new int[0], 13)]
    [InlineData(1, new[] { 0, 2 }, 2, new int[0], 12)]          // whatever the order in which they were taken
    [InlineData(1, new int[0], 1, new[] { 2 }, 13)]
    [InlineData(5, new[] { 1, 0 }, 5, new[] { 1, 0, 2 }, 53)]    // the last of all
    [InlineData(1, new[] { 0 }, 1, new[] { 0 }, 0)]
    [InlineData(5, new[] { 0, 1, 2 }, 6, new int[0], 0)]         // a level that this version does not know
    public void The_gift_that_has_been_taken_is_shown(int level, int[] before, int next, int[] after, int shown)
    {
        // The first answer sets the state to compare with. It may itself raise a gift window,
        // because the player starts without gifts, so that window is hidden and given time to go
        // before the second answer.
        Track.RpAdventure(new() { Score = 300, Level = level, Rewards = before });
        Headless.Step(5);
        GUIManager.Instance.HideLayout(LayoutType.ClaimRewardsView);
        Headless.Step(60);
        AdventureView.Show();
        Track.RpAdventure(new() { Level = next, Rewards = after });
        Headless.Step(30);
        Assert.Equal(shown != 0, GUIManager.IsShow(LayoutType.ClaimRewardsView));
        if (shown == 0) return;
        // The reward row is ten times the level plus the gift's index plus one: gift 1 of level 1
        // is row 12, gift 2 of level 5 is row 53. When the level rises, the gift shown is the one
        // missing from the earlier list, so {0, 2} gives 12.
        var reward = AdventureRewardConfig.GetRow(shown)!;
        var view = GUIManager.Live<ClaimRewardsView>()!;
        Assert.Equal($"+{reward.item_count[0]}", view.effect_temp[0].Node.InChildren<Label>()!.Text);
        Assert.Empty(Headless.Errors);
    }

    private void Mend(int building)
    {
        Assert.True(game.Ask("gm", new() { { "gm", $"finish {building}" } }));
        Headless.Step(60);
    }

    private static void Open()
    {
        AdventureView.Show();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.AdventureView));
        Headless.Step(40);
    }

    /// <summary>
    /// The index is the slot in the window, not the position in Bar: after gift 1 is gone, 2 still
    /// means the gift at 40. For a gift that is not reached, the wait simply ends at once if
    /// nothing was posted.
    /// </summary>
    private static void Take(int gift)
    {
        var slot = View.ad_gifts[gift].Node;
        EventListener.Get(slot).onClick!(slot);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting(), 10);
        Headless.Step(5);
    }
}
