/*
 * Tests achievements in three places: the toast and the claim of a stage, the tips at a post, and
 * the window of an event. Each test has its own logged-in GameFixture, moves the headless game on
 * by steps, and compares the data managers with the live views.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class AchievementTests : IDisposable
{
    private const int Barn = 5, Egg = 10060, HonourPost = 21004;

    private readonly GameFixture game = new GameFixture().Login();

    /// <summary>
    /// Looked up anew at each use, so null means that no such view is live at that moment.
    /// </summary>
    private static AchievementTipsView? Toast => GUIManager.Live<AchievementTipsView>();
    private static AchievementView? Window => GUIManager.Live<AchievementView>();
    private static AchievementInfo Deed => AchievementDataManager.Instance.GetAchievementInfo(Barn)!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_stage_is_told_once_and_claimed_once()
    {
        // One short of the first goal, 30, so no toast may come; the next egg brings it.
        game.Collect(Egg, 29);
        Headless.Step(30);
        Assert.Null(Toast);
        game.Collect(Egg, 1);
        Headless.Until(() => Toast != null);
        Headless.Tap("transParent");
        Headless.Until(() => Window != null && Toast == null, 10);
        // The 31st egg lies beyond the goal already told, so the toast must stay away.
        game.Collect(Egg, 1);
        Headless.Step(60);
        Assert.Null(Toast);

        var cell = Window!.lvAchievement.GetItemByIndex(4)!.Get<AchievementItem>()!;
        Assert.True(cell.btnClaim.Active);
        EventListener.Get(cell.btnClaim).onClick!(cell.btnClaim);
        // The second click follows with no step between, before the first can show its result; the
        // stage must still end at 1.
        EventListener.Get(cell.btnClaim).onClick!(cell.btnClaim);
        Headless.Until(() => Deed.ClaimedStage == 1);
        Headless.Step(30);
        Assert.Equal((false, "31/300", 1), (cell.btnClaim.Active, cell.txtProgress.Text, Deed.ClaimedStage));

        // a new session knows it all, and tells nothing anew
        game.Collect(Egg, 300);
        game.Restart();
        game.Login();
        Headless.Step(60);
        // 31 + 300 makes 331, past the next goal of 300, yet the claimed stage stays 1 because
        // nobody claimed again.
        Assert.Equal((331, 1, null), (Deed.Progress, Deed.ClaimedStage, Toast));
    }

    [Fact]
    public void The_post_tells_of_rewards_until_they_are_claimed()
    {
        game.RiseTo(6);
        game.Give(ItemIds.Gold, 5000);
        GameFixture.EnterInPeace();
        var post = (BuildAchievementGameObject)game.Build(HonourPost).mBaseGameObject!;
        Assert.Null(Node.Root.InChildren<hud_achievement_tips>());
        // Progress 30 reaches the first goal with nothing claimed, so the tips must appear though
        // no egg was collected.
        game.Server.Push(PlayerDataManager.Instance.Player!.UserId, SOCKET_REQUEST_ID.ACHIEVEMENT_LIST, new Player.AchievementList { AchievementInfoes = { new() { AchId = Barn, Progress = 30 } } });
        Headless.Until(() => Node.Root.InChildren<hud_achievement_tips>() != null);
        post.OnClick();
        Headless.Until(() => Window != null);
    }

    [Fact]
    public void An_event_lists_what_is_found_and_hides_the_rest()
    {
        // Two goals are written into the row, so that one found item reads as "1/2".
        var map = MapConfig.GetRow(2)!;
        (map.achieve_ids, map.achieve_reward) = ([Egg, 10062], 10700);
        var player = AchievementDataManager.Instance;
        // a contest on the same map is another set
        player.RpAchievementActivityList(new() { ActivityAchievementInfoes = { new() { MapId = 2, ActId = 7 }, new() { MapId = 2, GotItems = [Egg], StartTime = 5 } } });
        // This update leaves out StartTime, and the 5 from before must survive it. The entry with
        // ActId 7 must stay apart, though it has the same map.
        player.RpAchievementActivityList(new() { ActivityAchievementInfoes = { new() { MapId = 2, GotItems = [Egg] } } });
        Assert.Equal((5, 7), (player.GetActivityAchievementInfoByMapId(2)!.StartTime, player.GetActivityAchievementInfoByActId(7)!.ActId));

        AchievementActivityView.Show(2, ActivitySet.Map);
        Headless.Step(30);
        var view = GUIManager.Live<AchievementActivityView>()!;
        // Index 1 is 10062, which is not among the found items, so its name stays hidden.
        Assert.Equal(("1/2", "???"), (view.txtProgres.Text, view.lvTargets.GetItemByIndex(1)!.Get<AchievementActivityTargetItem>()!.txtName.Text));
    }
}
