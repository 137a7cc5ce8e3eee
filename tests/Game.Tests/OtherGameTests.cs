/*
 * Covers the invitation to the other game, from being invisible by default to being paid out and
 * running out. Tell sends a developer's command that sets how far the player has come over there,
 * while gift and tasks are claimed by tapping or by plain requests. The storage shared between
 * games is tested apart, on a temporary file.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The maker's other game: nobody hears of it before there is one, and a developer can see all of it work.</summary>
public sealed class OtherGameTests : IDisposable
{
    /// <summary>
    /// The same errand has one number here and another in the requests that Claim sends.
    /// </summary>
    private const int Task = 2, TaskThere = 102;

    private readonly GameFixture game = new();

    private static InputUserDataManager Data => InputUserDataManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Players_see_neither_button_nor_window()
    {
        game.Login();
        GameFixture.EnterInPeace();
        Assert.Equal((false, false, null), (Data.IsOpen(), Data.CheckPopupInputUser(), Node.FindActive("btn_input_user")));
        // The server has to refuse as well, not only the client hide the button.
        Assert.Equal((false, false), (game.Ask("input_user_gift"), Claim()));
    }

    [Fact]
    public void Who_has_been_there_is_paid_once()
    {
        using var line = game.OverFaultyLine();
        game.Login();
        GameFixture.EnterInPeace();
        Tell($"othergame {Player.InputUserInfo.Invited}");
        // Asking uses the popup up: the first call says yes, the second no.
        Assert.Equal((true, false), (Data.CheckPopupInputUser(), Data.CheckPopupInputUser()));
        // it has a button of that name, too
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        Open(LayoutType.InputUserView);
        Headless.Tap("btn_gift");
        Open(LayoutType.InputUserGotoView);
        Headless.Back();
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.InputUserGotoView));

        Tell($"othergame {Player.InputUserInfo.Registered}");
        // Being registered there is not enough; the task itself has to be done.
        Assert.False(Claim());
        Tell($"othergame done {Task}");
        // A task that is done but not yet paid moves to the front, and after payment to the back,
        // as the list further down shows.
        Assert.Equal([Task, 1, 3], Data.InputUserTaskIds);
        int gems = PlayerDataManager.Instance.GetGemNum();
        // The server grants the gift but its answer is lost, so the client has to ask again; the
        // gem count at the end shows that this paid nothing twice.
        line.Faults.Enqueue(Fault.AnswerLost);
        Headless.Tap("btn_gift");
        Headless.Until(static () => Data.GiftStatus && !GUIManager.IsShow(LayoutType.ClaimRewardsView) && !NetworkManager.Instance.IsPosting(), 60);
        Headless.Step(60);      // taps that were meant for the rewards fall on nothing
        GUIManager.Instance.HideLayout(LayoutType.InputUserView);
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.InputUserView));
        // Opened anew, so that the cards are laid out in the new order and the first btn_goto
        // belongs to the finished task.
        GUIManager.Instance.ShowLayout(LayoutType.InputUserView);
        Open(LayoutType.InputUserView);
        Headless.Tap("btn_goto");    // the first card is the one that is done
        Headless.Until(static () => Data.GetTask(Task).ReceivedStatus);
        Headless.Step(300);
        Assert.Equal([1, 3, Task], Data.InputUserTaskIds);
        // Gift and task bring 10 gems together, and asking for either once more is refused.
        Assert.Equal((gems + 10, false, false), (PlayerDataManager.Instance.GetGemNum(), game.Ask("input_user_gift"), Claim()));

        game.Server.Clock.Advance(14 * Calendar.Day);
        Assert.True(game.Ask("player"));
        // Once the 14 days are over, the open window closes without a tap.
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.InputUserView));
        MainMenuView.Show(false);
        Headless.Step(60);
        Assert.Null(Node.FindActive("btn_input_user"));
        Assert.Empty(Headless.Errors);
    }

    /// <summary>What the games of this device share tells who plays here only once there is somebody to read it.</summary>
    [Theory]
    [InlineData("", null)]
    [InlineData("nowhere", "3")]
    public void The_player_is_named_to_the_other_game_alone(string page, string? told)
    {
        // The path is static and outlives the test, so it is put back in the finally block even
        // when an assertion fails.
        string before = CrossStorage.StoragePath, folder = Directory.CreateTempSubdirectory("shared").FullName;
        try
        {
            CrossStorage.StoragePath = Path.Combine(folder, "storage.bin");
            game.Login();
            // Without a page nothing may be stored; with one, both the game's and the player's
            // number are.
            GlobalConfig.GetRow("other_game_url")!.value = page;
            InputUserDataManager.GuideToOtherGame();
            Assert.Equal((told, told == null ? null : $"{PlayerDataManager.Instance.Player!.UserId}"), (CrossStorage.Get("oldGameId"), CrossStorage.Get("oldPlayerId")));
        }
        finally
        {
            CrossStorage.StoragePath = before;
            Directory.Delete(folder, true);
        }
    }

    /// <summary>
    /// Claims directly at the server, past the window, and tells whether it was accepted.
    /// </summary>
    private bool Claim() => game.Ask("input_user_task", new() { { "task_id", TaskThere } });

    private void Tell(string line) => Assert.True(game.Ask("gm", new() { { "gm", line } }));

    private static void Open(LayoutType view)
    {
        // The frames after the window shows let it settle before it is tapped.
        Headless.Until(() => GUIManager.IsShow(view));
        Headless.Step(30);
    }
}
