/*
 * Plays the cooperative's task board from the client's side and compares what the window draws
 * with what the data managers hold. The constructor must run in its order: the player founds a
 * cooperative, Robin joins it by its id, and the board is opened once its tasks and the new member
 * are known. The tests then send tasks through Step, which chooses, taps and confirms, while Robin
 * posts straight to the server as a second member. Since answers and animations take frames,
 * nearly each action is followed by Headless.Until or Headless.Step before anything is asserted.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Server.Tests;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The regatta's board on the real server, by taps. Robin, who has no window, posts.</summary>
public sealed class RegattaViewTests : IDisposable
{
    private readonly GameFixture game = new GameFixture().Login();
    private readonly TestPlayer robin;

    public RegattaViewTests()
    {
        game.RiseTo(20);
        game.Give(ItemIds.Gold, 2000);
        GameFixture.EnterInPeace();
        robin = game.Meet();
        // Robin gets the experience sum from the row of level 20, the level to which the player
        // was raised above.
        GameFixture.Let(robin.Post("gm", new { gm = $"give {ItemIds.Exp} {RoleLevelConfig.GetRow(20)!.exp_sum}" }));
        Assert.True(game.Ask("coop_create", new()
        {
            { "name", "Jam Jar" }, { "des", "" }, { "open_type", 1 }, { "open_level", 8 }, { "lang", "en" }, { "badge_and_flag", Cooperatives.DefaultBadge }, { "reserve", 4 }, { "statistics_display", 1 },
        }));
        Assert.Equal(200, GameFixture.Let(robin.Post("coop_join", new { coop_id = CoopDataManager.Instance.GetMyCoopID() })).Code);
        // Both come from the server in their own time: the board has to be full, and this client
        // has to know Robin as a member, before a test may rely on either.
        Headless.Until(() => Data.normal_task.Count == RegattaTasks.Places && CoopDataManager.Instance.IsCoopMember(robin.UserId));
        CoopActivityView.Show();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.CoopActivityView));
        Headless.Step(40);
    }

    private static CoopActivityDataManager Data => CoopActivityDataManager.Instance;
    private static CoopActivityTaskPage Page => GUIManager.Live<CoopActivityView>()!.task_page;

    /// <summary>A task of animals' goods: those that are given count.</summary>
    private static CooperativeActivityTask Errand => Data.normal_task.Find(static it => !it.IsRand && !it.IsCooling() && OrderCoopConfig.GetRow(it.ConfigId)!.type == 2)!;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Takes one task through its confirmation window. The steps in between let each window settle
    /// before the tap, and the last wait covers the request too, so that the caller can assert on
    /// the server's answer. A caller passes another agree button where the window offers one, as
    /// for deleting.
    /// </summary>
    private static void Step(CooperativeActivityTask task, string button, string agree = "btn_ok")
    {
        Page.Choose(task);
        Headless.Step(30);
        Headless.Tap(button);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.CoopTaskConfirmView));
        Headless.Step(30);
        Headless.Tap(agree);
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.CoopTaskConfirmView) && !NetworkManager.Instance.IsPosting());
    }

    [Fact]
    public void A_task_goes_from_the_board_to_the_points()
    {
        var task = Errand;
        var row = OrderCoopConfig.GetRow(task.ConfigId)!;
        Step(task, "btn_start");
        Assert.Equal(task.Id, Data.IsHaveTaskDoing()?.Id);
        Assert.True(Page.ani_item.Node.Active);
        // The starting animation stands in front of the card, so the card is looked at only after
        // it has ended.
        Headless.Until(static () => !Page.ani_item.Node.Active);
        var card = Assert.Single(Page.Cells(), it => it.Task.Id == task.Id);
        Assert.True(card.face.Active && card.Node.ActiveInTree);

        // One short of the target, so that the progress can be seen on the board before the last
        // piece completes the task.
        game.Collect(row.target_id, row.target_num - 1);
        Headless.Until(() => Headless.Draws.Contains($"{row.target_num - 1}/{row.target_num}"));
        game.Collect(row.target_id, 1);
        Headless.Until(static () => Data.GetFinishTask() != null);
        // it is claimed although the player looks for the next one
        Page.Choose(Data.normal_task.Find(static it => !it.IsCooling()));
        Headless.Until(static () => Data.GetOnGoingTask() == null);
        // The expected points and coins are worked out from the same table row; the wait ends only
        // when the cooperative's score and the bag both hold exactly these.
        Data.GetSeasonTaskReward(row, out int score, out int coin);
        Headless.Until(() => Data.GetCoopTotalScore() == score && BagDataManager.Instance.GetItemCountById(ItemIds.CoopCoin) == coin);
        Headless.Until(static () => Page.task_info.Node.ActiveInTree && !Page.task_finish.Node.Active && Data.fake_row == 0);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Members_see_at_once_what_others_do_with_the_board()
    {
        // Held in a variable because Errand searches the board anew at each call and would find
        // another task once this one's state changes.
        var task = Errand;
        // one is enough: the other goes back
        Step(Data.normal_task.Find(it => it.Id != task.Id && !it.IsCooling())!, "btn_yuliu");
        // Reserving the second task releases the first, which is why just one is found with the
        // status Reserved.
        Step(task, "btn_yuliu");
        Assert.Equal(task.Id, Assert.Single(Data.normal_task, static it => it.Status == RegattaTasks.Reserved).Id);
        // The player's reservation keeps Robin out; the very same request succeeds below, once the
        // reservation is gone.
        Assert.Equal(400, GameFixture.Let(robin.Post("coop_task_accept", new { id = task.Id })).Code);
        // The same button takes the reservation back. The task is fetched again by its id, to act
        // on its present state and not on the object from before.
        Step(Data.GetRefrushTaskInfo(task.Id)!, "btn_yuliu");
        Assert.False(Data.IsHaveReserve());

        Assert.Equal(200, GameFixture.Let(robin.Post("coop_task_accept", new { id = task.Id })).Code);
        Headless.Until(() => Page.Cells().Any(it => it.Task.UserId == robin.UserId) || Data.processing_task.Count == 1);
        // The accepted task has left the normal ones, yet their count is unchanged, because a
        // cooling follower fills the place.
        Assert.Equal(RegattaTasks.Places, Data.normal_task.Count);
        // a new one has come to its place, and can be had at once for gems
        var follower = Data.normal_task.Find(static it => it.IsCooling())!;
        game.Give(ItemIds.Gem, 100);
        Page.Choose(follower);
        Headless.Step(2);
        Headless.Tap("wait_speed_up");
        // The follower keeps its id when the waiting is bought off; only its cooling ends, so it
        // can be looked up again.
        Headless.Until(() => Data.GetRefrushTaskInfo(follower.Id) is { } now && !now.IsCooling());

        Step(Data.GetRefrushTaskInfo(follower.Id)!, "btn_delete", "btn_red");
        Assert.Null(Data.GetRefrushTaskInfo(follower.Id));

        // who leaves has nothing to do there any more
        CoopDataManager.Instance.ExitClub(NetworkManager.Instance.UserID);
        // Nobody taps a close button here: leaving has to close the board by itself and empty its
        // list.
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.CoopActivityView));
        Assert.Empty(Data.normal_task);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Who_leaves_hears_that_their_task_is_lost_and_is_not_reminded_of_it()
    {
        Step(Errand, "btn_start");
        var row = OrderCoopConfig.GetRow(Data.IsHaveTaskDoing()!.ConfigId)!;
        // The reminder belongs to the main menu, so the board has to make way before it can be
        // looked for.
        GUIManager.Instance.HideLayout(LayoutType.CoopActivityView);
        GameFixture.WaitUntilOpen(LayoutType.MainMenuView);
        Assert.NotNull(Node.FindActive("coop_task_progress"));
        CoopExitView.Show();
        GameFixture.WaitUntilOpen(LayoutType.CoopExitView);
        // Nothing was collected since the start, hence the 0 of target_num in the warning.
        Assert.Contains(Headless.Draws, it => it.Contains(UtilsFunc.I18n("ui.coop.task.lost", 0, row.target_num), StringComparison.Ordinal));
        Headless.Tap("btn_confirm");
        Headless.Until(static () => !CoopDataManager.Instance.IsHaveCoop() && GUIManager.IsShow(LayoutType.MainMenuView));
        Headless.Step(30);
        Assert.Null(Node.FindActive("coop_task_progress"));
    }

    [Fact]
    public void The_board_scrolls_without_garbage()
    {
        var list = Page.task_list;
        // Moves the content by hand and refreshes at once, with no frame in between, so that the
        // measurement holds the list's own work and not that of a whole frame.
        void Scroll()
        {
            for (int place = 0; place < 900; place += 9)
            {
                list.Content.Rect!.Anchored = new(0, place);
                list.Refresh(true);
            }
        }
        // Scroll makes 900 / 9 = 100 refreshes, so the limit of 5000 allows 50 for each on
        // average.
        Assert.InRange(Headless.Garbage(Scroll), 0, 100 * 50);
    }
}
