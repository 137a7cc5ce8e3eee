using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>What a player does between the first picture and the island.</summary>
public sealed class LoginTests : IDisposable
{
    private readonly GameFixture game = new();

    public void Dispose() => game.Dispose();

    private static bool Agreed => Node.FindActive("objCheckMarkAgreement") != null;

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
        foreach (string file in (string[])[ticket, ticket + ".copy"])
            foreach (string? left in (string?[])[null, "", File.ReadAllText(file)[..20], new string('\0', 64)])
            {
                File.Delete(file);
                if (left != null) File.WriteAllText(file, left);
                Assert.Equal(user, UserOfLogin());
            }
    }

    [Theory]
    [InlineData("its key")]
    [InlineData("")]
    public void A_guest_has_the_island_again_wherever_the_server_has_gone(string key)
    {
        var (content, data) = (FileManager.Instance.GetReadOnlyPath(), FileManager.Instance.GetWriteablePath());
        int user = UserOfLogin($"{data}servers/http_127.0.0.1_1234");    // as an earlier version kept the ticket
        foreach (int port in (int[])[1235, 1236]) Assert.Equal(user, UserOfLogin(ServerFolder.Of(data, new($"http://127.0.0.1:{port}/"), key)));

        int UserOfLogin(string folder)
        {
            FileManager.Use(content, folder);
            return this.UserOfLogin();
        }
    }

    [Theory]
    [InlineData(0, 0, "Fair!", true)]
    [InlineData(1, 9, "Fair!", false)]
    [InlineData(-9, -1, "Fair!", false)]
    [InlineData(-9, 9, "", false)]
    public void News_have_their_time(int begin, int end, string content, bool current)
    {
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
