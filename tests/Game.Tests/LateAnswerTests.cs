/*
 * Holds back the answers of a faulty line while windows are closed and opened again, then lets
 * them come and looks at what they change. The handler in line.Others waits for the event called
 * answers: Reset keeps requests pending, Set lets them go. The first test goes through a table of
 * windows and collects its faults, the second follows purchases whose window is closed too early.
 * Open, Press, Close and Frame drive the windows, and Read gives the text that is compared.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>
/// Windows are used again and again. A refusal leaves their buttons as they were, and an answer that comes when the player has closed
/// one, and opened it for something else, does nothing to that.
/// </summary>
public sealed class LateAnswerTests
{
    /// <summary>Frames in which a window opens or closes.</summary>
    private const int Changing = 20;
    private const string Yes = """{"code":200,"data":{}}""", No = """{"code":400}""";

    /// <summary>Windows, and in each a button that asks the server for something.</summary>
    private static readonly (string View, string Button)[] requests =
    [
        (nameof(RenameView), "btnRename"), (nameof(FriendInviteView), "btn_confirm"), (nameof(HomeMessageEditView), "obj_ensure_btn"),
        (nameof(MessageEditView), "obj_ensure_btn"), (nameof(CoopSendMessView), "btn_send"), (nameof(CoopBuyConfirmView), "btnOK"),
        (nameof(ActivityBuyConfirmView), "btnOK"), (nameof(IslandDispatchView), "btn_send"), (nameof(OrderBoardView), "btn_delete"),
        (nameof(EnergyPotInfoView), "spr_level_up"), (nameof(GiftDetailView), "btnPay"), (nameof(PassBuyView), "btn_general_buy"),
        (nameof(BusinessmanGoodsView), "btn_buy"),
    ];

    [Fact]
    public void A_window_is_none_the_worse_for_an_answer_that_is_late_or_a_refusal()
    {
        // The usings are disposed in reverse order, the event first and the game last. That is why
        // the finally block below sets the event: no request may still be waiting for it then.
        using var game = new GameFixture(plenty: true);
        using var line = game.OverFaultyLine();
        game.Login();
        GameFixture.EnterInPeace();
        int stranger = game.Meet().UserId;
        using var answers = new ManualResetEventSlim(true);
        string? answer = null;
        line.Others = action =>
        {
            if (action is "login" or "player" or "package") return null;
            // Blocks whichever thread asks, so this cannot be the test's own thread, which has to
            // go on with its frames and call Set. The answer is read after the wait, so it must
            // stay as it is until the request is over.
            answers.Wait();
            return answer;
        };
        List<string> faults = [];
        try
        {
            // Each window has two rounds, first with the refusal and then with the success. The
            // second round also shows whether the button still works after a refusal.
            foreach (var (view, button) in requests)
                foreach (string late in (string[])[No, Yes])
                {
                    // The invitation needs the id of a player who exists; the other windows take
                    // any words.
                    string words = view == nameof(FriendInviteView) ? $"{stranger}" : "Fair winds";
                    Open(view, words);
                    (answer, int posted) = (late, line.Posted.Count);
                    answers.Reset();
                    Headless.Tap(button);
                    // Waits at most 99 frames for a new request. At frames 40 and 80 a
                    // confirmation that has come up is accepted, otherwise the request would not
                    // be sent.
                    for (int i = 1; i < 100 && line.Posted.Count == posted; i++)
                    {
                        Frame();
                        // some ask first
                        if (i % 40 == 0 && Node.FindActive("btn_ok") != null) Headless.Tap("btn_ok");
                    }
                    // Noted and not asserted, so that one run names the faults of all the windows.
                    if (line.Posted.Count == posted) faults.Add($"{button} of {view} asks for nothing{(late == Yes ? " after a refusal" : "")}");
                    Close();

                    // The same window is opened again while its old request is still pending; this
                    // is the state that the late answer must leave alone.
                    Open(view, words);
                    string before = Read(view);
                    answers.Set();
                    Headless.Until(static () => !NetworkManager.Instance.IsPosting());
                    Headless.Step(Changing);
                    if (Read(view) != before) faults.Add($"{view} is another one after the late answer {late}: \"{before}\" > \"{Read(view)}\"");
                    // Only now, with no request under way, may the prepared answer go, so that
                    // later requests do not receive it.
                    answer = null;
                    Close();
                }
        }
        finally
        {
            answers.Set();
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Whoever_leaves_a_window_gets_what_they_have_paid_for()
    {
        using var game = new GameFixture(plenty: true);
        using var line = game.OverFaultyLine();
        game.Login();
        GameFixture.EnterInPeace();
        using var answers = new ManualResetEventSlim(true);
        line.Others = action =>
        {
            // While the event is set nothing is held back; after a Reset the purchase waits and is
            // then answered with a success.
            if (answers.IsSet || action is "player" or "package") return null;
            answers.Wait();
            return Yes;
        };
        (string, string, string)[] purchases =
        [
            (nameof(CoopBuyConfirmView), "btnOK", "rewardItem"), (nameof(ActivityBuyConfirmView), "btnOK", "rewardItem"),
            (nameof(BusinessmanSearchResultView), "btn_buy", UIItemAnimationManager.claim_item_ani_name),
        ];
        foreach (var (view, button, reward) in purchases)
        {
            Open(view, "");
            // he looks for it first
            Headless.Step(300);
            answers.Reset();
            Press(button, "btn_ok");
            Close();
            // No reward may show before the answer has come, and it has to show afterwards
            // although the window is gone.
            Assert.Null(Node.FindActive(reward));
            answers.Set();
            Headless.Until(() => Node.FindActive(reward) != null);
            // Lets the reward disappear, as the next purchase may look for a node of the same name
            // and must not find the old one.
            Headless.Step(200);
        }

        Open(nameof(AcademyUpgradeView), "");
        var academy = GUIManager.Live<AcademyUpgradeView>()!;
        academy.ShowSeletedUpgrade(academy.upgradeKinds[0]);
        // Empties the cached bag of what the first upgrade needs, so that the missing items have
        // to be bought before the upgrade can be asked for.
        foreach (var item in AcademyNeedsConfig.GetRow(AcademyConfig.GetRow(BuildingIds.Windmill)!.upgrade_needs_id[0])!.item_id)
            BagDataManager.Instance.UpdateBagCache(item, -BagDataManager.Instance.GetItemCountById(item));
        answers.Reset();
        Press("btn_upgrade", "btn_deliver", "btn_ok");
        Assert.Contains("buy_missing_ingredients", line.Posted);
        Close();
        answers.Set();
        // The upgrade is a second request that follows the purchase, and it must go out even
        // though the window was closed in between.
        Headless.Until(() => line.Posted.Contains("academy_update"));
    }

    /// <summary>One after the other. Not each purchase asks first.</summary>
    private static void Press(params string[] buttons)
    {
        // A button that is not on show is passed over, and 40 frames follow either way so that the
        // next one can appear.
        foreach (string button in buttons)
        {
            if (Node.FindActive(button) != null) Headless.Tap(button);
            for (int i = 0; i < 40; i++) Frame();
        }
    }

    private static void Open(string view, string words)
    {
        DeveloperLine.Run(view);
        // Gives up after 200 frames without an error. The first input field, if the window has
        // one, is then filled with the words.
        for (int i = 0; i < 200 && !DeveloperLine.IsShown(view); i++) Frame();
        Headless.Step(Changing);
        GUIManager.Instance.GetLayoutData(LayoutType.Named(view)!.Value)!.LayoutIntance()!.Node.InChildren<InputField>()?.Text = words;
    }

    private static void Close()
    {
        // Going back may only close the topmost window, so it is tried up to three times, until
        // nothing is open.
        for (int i = 0; i < 3 && GUIManager.Instance.IsAnyOpen; i++)
        {
            Headless.Back();
            Headless.Step(Changing);
        }
    }

    /// <summary>The clock goes on, though an answer is waited for.</summary>
    private static void Frame()
    {
        Headless.Step();
        // A real millisecond passes with each frame, which gives the threads that carry the
        // requests time to run.
        SpinWait.SpinUntil(static () => false, 1);
    }

    /// <summary>All that stands in a window, without what counts; nothing when it is closed.</summary>
    private static string Read(string view)
    {
        List<Label> labels = [];
        GUIManager.Instance.GetLayoutData(LayoutType.Named(view)!.Value)!.LayoutIntance()?.Node.InChildren(labels);
        // A label with any digit is dropped, so a countdown from 10 to 9 is no change, while a new
        // title is one.
        return string.Join('|', labels.Select(static it => it.Text).Where(static it => !it.Any(char.IsDigit)));
    }
}
