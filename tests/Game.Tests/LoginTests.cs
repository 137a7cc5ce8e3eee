/*
 * Drives the headless game through its first screens: the user agreement, login, news and the
 * introduction. Tests tap named nodes or call the managers directly, then let the game run with
 * Headless.Until or Headless.Step before they look at the result. UserOfLogin is the probe for
 * identity: it restarts and logs in, so equal results mean the same player was recognised.
 * DeviceTicket.Keyless is static and outlives a test, so Dispose clears it.
 */
using QuayMeadow.Desktop;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>What a player does between the first picture and the island.</summary>
public sealed class LoginTests : IDisposable
{
    private readonly GameFixture game = new();

    public void Dispose()
    {
        DeviceTicket.Keyless = null;
        game.Dispose();
    }

    private static bool Agreed => Node.FindActive("objCheckMarkAgreement") != null;

    /// <summary>
    /// Being shown is not enough: the wait also lasts until no layout is still in its opening
    /// animation, so the next tap meets a settled view.
    /// </summary>
    private static void Open(LayoutType type) => Headless.Until(() => GUIManager.IsShow(type) && !GUIManager.Instance.IsHaveOpenAnimteLayout());

    private int UserOfLogin()
    {
        game.Restart();
        DesktopPlatformSDK.LogIn();
        Headless.Until(static () => NetworkManager.Instance.LoginProgress == 1);
        return NetworkManager.Instance.UserID;
    }

    [Fact]
    public void Nobody_gets_in_before_the_rules_are_accepted()
    {
        Headless.Tap("btnUserAgreement");
        Open(LayoutType.UserAgreementView);
        Headless.Tap("btn_close");
        Headless.Until(() => !GUIManager.IsShow(LayoutType.UserAgreementView));
        Assert.False(Agreed);

        // The login button leads to the agreement first, and UserID stays 0 until that is
        // accepted. btnAgree then carries the login on without a second tap on btnSDKLogin.
        Headless.Tap("btnSDKLogin");
        Open(LayoutType.UserAgreementView);
        Assert.Equal(0, NetworkManager.Instance.UserID);
        Headless.Tap("btnAgree");
        Headless.Until(() => !GUIManager.IsShow(LayoutType.UserAgreementView));
        Assert.True(UserAgreementView.IsAgreed);
        Assert.Null(Node.FindActive("btnSDKLogin"));
        Headless.Until(() => MapManager.Instance.CurMapId == MapIds.Home, 30);
        Assert.False(GUIManager.IsShow(LayoutType.LoginView));
        Assert.Equal(NetworkManager.Instance.UserID, PlayerDataManager.Instance.Player!.UserId);
    }

    [Fact]
    public void Neither_lost_settings_nor_a_damaged_ticket_cost_anybody_the_island()
    {
        int user = UserOfLogin();
        Prefs.Open(null);    // all is forgotten
        Assert.Equal(user, UserOfLogin());

        string ticket = FileManager.Instance.GetWriteablePath() + "server/ticket";
        // One file at a time is missing, empty, cut to 20 characters or filled with 64 NULs, and
        // the login must still find the same user. The inner array is built once per file, before
        // its first deletion, so the cut text comes from a file this loop has not yet touched.
        foreach (string file in (string[])[ticket, ticket + ".copy"])
            foreach (string? left in (string?[])[null, "", File.ReadAllText(file)[..20], new string('\0', 64)])
            {
                File.Delete(file);
                if (left != null) File.WriteAllText(file, left);
                Assert.Equal(user, UserOfLogin());
            }
    }

    /// <summary>Each visit names the server's address, and its key where the player gives it. The letters tell which player they are there.</summary>
    [Theory]
    [InlineData("http://localhost:1, http://localhost:1 key, http://localhost:1", "aaa")]
    [InlineData("http://localhost:1 key, http://localhost:1, http://localhost:2 key, http://localhost:2", "aaaa")]    // it has moved
    [InlineData("http://localhost:1 key, http://localhost:1 other, http://localhost:1 key, http://localhost:1", "abaa")]    // two tunnels
    [InlineData("http://localhost:1, http://localhost:2, http://localhost:11, https://localhost:1, http://localhost:1", "abcda")]
    [InlineData("http://localhost:1, http://localhost:2 key, http://localhost:1 key, http://localhost:1", "abbb")]
    [InlineData("http://localhost:1, http://localhost:1 key, http://localhost:1 other", "aab")]
    public void A_server_is_sent_the_ticket_that_came_from_it_and_no_other(string visits, string expected)
    {
        // Read before the loop, because FileManager.Use replaces the writeable path on each visit
        // while the search below needs the common root.
        var (content, data) = (FileManager.Instance.GetReadOnlyPath(), FileManager.Instance.GetWriteablePath());
        var users = new List<int>();
        using var line = game.OverFaultyLine();
        foreach (string visit in visits.Split(", "))
        {
            var options = Options.Parse(["--data", data, "--server", .. visit.Replace(" ", " --key ").Split(' ')], out _)!;
            FileManager.Use(content, options.ServerData);
            DeviceTicket.Keyless = options.KeylessData;
            users.Add(UserOfLogin());
            // Of the tickets stored for the servers visited so far, exactly one may occur in what
            // the login sent. Distinct is needed because a ticket and its copy hold the same text.
            Assert.Single(Directory.GetFiles(data, "ticket*", SearchOption.AllDirectories).Select(File.ReadAllText).Distinct(), line.Login.Contains);
        }
        var known = users.Distinct().ToList();
        // Players are lettered by first appearance: ids 7, 9, 7 make known 7, 9 and the text aba.
        Assert.Equal(expected, string.Concat(users.Select(it => (char)('a' + known.IndexOf(it)))));
    }

    [Theory]
    [InlineData(0, 0, "Fair!", true)]
    [InlineData(1, 9, "Fair!", false)]
    [InlineData(-9, -1, "Fair!", false)]
    [InlineData(-9, 9, "", false)]
    public void News_have_their_time(int begin, int end, string content, bool current)
    {
        // The rows are offsets from now: 1 to 9 has not begun, -9 to -1 is over, and 0 to 0 still
        // counts, so both ends belong to the span.
        int now = TimeManager.Instance.GetServerTime();
        NoticeDataManager.Instance.OnRpNotice(new() { title = "News", content = content, begin_time = now + begin, end_time = now + end });
        LoginView.s_SetBtnsActive(true);
        Assert.Equal(current, Node.FindActive("btn_notice") != null);
        if (!current) return;
        Headless.Step();
        Headless.Tap("btn_notice");
        Open(LayoutType.NoticeView);
        Assert.Contains(content, Headless.Draws);
    }

    [Fact]
    public void The_introduction_is_skipped_until_the_player_wants_it_again()
    {
        Headless.Tap("btn_skip_fte");
        game.Restart();
        // One button switches both ways: the first tap sets the flag, which survives the restart,
        // and the second clears it along with the stored skip_fte.
        Assert.True(StoryDataManager.Instance.is_skip_fte);
        Headless.Step(30);
        Headless.Tap("btn_skip_fte");
        Assert.False(StoryDataManager.Instance.is_skip_fte);
        Assert.Equal(0, Prefs.GetInt("skip_fte"));

        game.Login();
        game.RiseTo(StoryConfig.LastIntroducedLevel + 1);
        GameFixture.Enter();
        game.Restart();
        Assert.Null(Node.FindActive("btn_skip_fte"));
    }
}
