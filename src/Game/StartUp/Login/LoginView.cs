/*
 * Carries the player from the start scene through the login to the map. OnCreate wires the
 * buttons, and OnShow restores what was stored and shows them. A tap on the platform login starts
 * the SDK; its ticket comes in through s_SDKLogin and goes on to NetworkManager. After that
 * s_UpdateProgress moves the bar, and at 1 EnterMap starts the journey. The static methods are the
 * way in for other code; those that use Live do nothing when no view is there.
 */
namespace QuayMeadow.Game;

/// <summary>Lies over the start scene until the player is in.</summary>
public sealed class LoginView : LayoutBase
{
    /// <summary>Which kind of tickets the players of this build have.</summary>
    public const string Channel = "ANDROID_TAVRO";

    private const string LastName = "last_login_name", SkipFte = "skip_fte";
    /// <summary>
    /// How many loading tips there are. UpdateLoadingTips builds keys from loading.tips.1 on, so a
    /// further text is drawn only once this number is raised.
    /// </summary>
    private const int Tips = 8;

    public Node objDebug, btnDebugLogin, objSDK, btnSDKLogin, btnUserAgreement, objCheckMarkAgreement, btn_notice, btn_feedback;
    public InputField accountInput;
    public Dropdown server_choose;
    public Toggle btn_skip_fte;
    public Label text_version, text_user_id;

    private static LoginView? Live => GUIManager.Live<LoginView>();

    /// <summary>Shows the view, and its buttons unless a login is under way.</summary>
    public static void s_SetBtnsActive(bool b_show, Action? call_back = null) => GUIManager.Instance.ShowLayout<LoginView>(view =>
    {
        view.SetBtnsActive(b_show);
        call_back?.Invoke();
    });

    public static void s_UpdateConnectProgress() =>
        GUIManager.Instance.ShowLayout<LoginView>(static _ => StartUpProgressInfo.Instance?.SetProgressInfo(UtilsFunc.I18n("connect.server.startup")));

    /// <summary>The platform knows who is playing. Nobody waits for that once the view is gone.</summary>
    public static void s_SDKLogin(string ticket, string fbToken, string fbName) => Live?.RequestSDKLogin(ticket, fbToken, fbName);

    /// <summary>How much of what is asked after the login is answered. With the last answer the view gives way to the island.</summary>
    public static void s_UpdateProgress(float value)
    {
        if (Live is not { } view) return;
        view.UpdateProgress(value);
        // Compares with exactly 1, so whoever reports progress has to end on 1 itself; a last
        // value of 0.99 would leave the player on this view.
        if (value == 1) view.EnterMap();
    }

    /// <summary>A place for patches, such as one that opens the panel for developers.</summary>
    public void LuaHotfixInspect() { }

    public override void OnShow()
    {
        LuaHotfixInspect();
        Listen(EventConfig.USERAGREEMENT_UPDATE, UserAgreementUpdate);
        Listen(EventConfig.PLAYER_INFO_UPDATE, UpdateFeedBack);
        accountInput.Text = Prefs.GetString(LastName);
        // One assignment passes the stored choice to both StoryDataManager and the toggle, so the
        // two begin alike. Only a stored 1 means skipping, which is what the toggle's listener
        // writes.
        btn_skip_fte.SetQuietly(StoryDataManager.Instance.is_skip_fte = Prefs.GetInt(SkipFte) == 1);
        btn_skip_fte.Node.Active = !StoryDataManager.WasIntroduced;
        SetBtnsActive(true);
        StartUpProgressInfo.Instance?.SetProgress(0, false);
        UpdateLoadingTips();
        int user = Prefs.GetInt("qm_last_login_id");
        text_user_id.Text = user == 0 ? "" : $"ID:{user}";
        text_version.Text = "Version: " + FileUpdateManager.version_string;
        UpdateFeedBackButton();
    }

    /// <summary>
    /// Keeps the typed name, which the next OnShow puts back into the field.
    /// </summary>
    public override void OnHide() => Prefs.SetString(LastName, accountInput.Text);

    public void SetBtnsActive(bool bShow)
    {
        // Stays hidden for either value of bShow; only the buttons below follow it.
        objDebug.Active = false;
        objSDK.Active = btnUserAgreement.Active = bShow;
        btn_notice.Active = bShow && NoticeDataManager.Instance.IsHaveNotice();
        // Sets the check mark again. The empty array only satisfies the signature that event
        // listeners have; the method reads the agreement itself.
        UserAgreementUpdate([]);
    }

    public void UpdateLoadingTips() => StartUpProgressInfo.Instance?.SetProgressInfo(UtilsFunc.I18n($"loading.tips.{Rng.Range(1, Tips + 1)}"));

    /// <summary>There is nobody to answer before the first login.</summary>
    public void UpdateFeedBackButton() => btn_feedback.Active = NetworkManager.Instance.UserID > 0;

    public void UserAgreementUpdate(object[] args) => objCheckMarkAgreement.Active = UserAgreementView.IsAgreed;
    public void UpdateFeedBack(object[] args) => UpdateFeedBackButton();

    public void UpdateProgress(float value) => StartUpProgressInfo.Instance?.SetProgress(value, true);

    public void RequestSDKLogin(string ticket, string fbToken, string fbName)
    {
        PlayerDataManager.LoginStep(LoginStepDefine.SDKLoginEnd);
        NetworkManager.Instance.Login(Channel, ticket, fbToken, fbName);
        // Takes the login button away while the login is under way, so that another tap does not
        // start a second one.
        SetBtnsActive(false);
        UpdateLoadingTips();
    }

    /// <summary>Logs in under any name; only a server for developers allows it.</summary>
    public void RequestDebugLogin() => UserAgreementView.Require(() =>
    {
        // An empty field falls back to the device's id, so there is a name to log in with even
        // when nothing was typed.
        NetworkManager.Instance.Login("Debug", accountInput.Text == "" ? Device.Id : accountInput.Text, "", "");
        SetBtnsActive(false);
    });

    private void EnterMap()
    {
        var row = MapConfig.GetRow(PlayerDataManager.Instance.Player?.CurrentMap ?? MapIds.Home);
        // Home serves twice as the fallback: above when there is no player yet, and here when the
        // player's map has no row in the config.
        int map_id = row?.id ?? MapIds.Home;
        // A maze has to be checked first, so the journey is handed over as a callback. Without a
        // row the type is null, which is not MAZE, and the journey starts directly.
        if ((MapType?)row?.type == MapType.MAZE) MazeDataManager.Instance.CheckMazeMapInit(Travel);
        else Travel();

        void Travel() => SwitchSceneView.Travel(map_id, Hide, () =>
        {
            // The map is loaded before the main menu is shown, and the progress bar goes last.
            MapManager.Instance.LoadMap(map_id, 0);
            MainMenuView.Show(is_hide_tips: true);
            StartUpProgressInfo.Instance?.Node.Active = false;
        });
    }

    protected override void OnCreate()
    {
        EventListener.Get(btnSDKLogin).onClick = static _ =>
        {
            // Noted before the SDK is called, so that this step comes before SDKLoginEnd, which
            // RequestSDKLogin notes once the ticket is there.
            PlayerDataManager.LoginStep(LoginStepDefine.SDKLoginStart);
            PlatformManager.Instance.PlatformSDK.SDKLogin();
        };
        EventListener.Get(btnDebugLogin).onClick = _ => RequestDebugLogin();
        EventListener.Get(btnUserAgreement).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.UserAgreementView);
        EventListener.Get(btn_notice).onClick = static _ => NoticeView.ShowCurrent();
        EventListener.Get(btn_feedback).onClick = static _ => PlayerDataManager.Instance.FeedBack();
        EventListener.Get(btn_skip_fte.Node).AddToggleListener(static skip =>
        {
            // Stored for the next OnShow, and set in StoryDataManager as well so that it counts
            // for the login that follows.
            Prefs.SetInt(SkipFte, skip ? 1 : 0);
            StoryDataManager.Instance.is_skip_fte = skip;
        });
        server_choose.Options = [.. NetworkManager.debug_server_configs.Select(static server => server.url.Split('/') is [_, _, var host, ..] ? host : server.url)];
        server_choose.Changed = index =>
        {
            // The server is switched before the notice is requested, so that the request is made
            // with the new choice in place.
            NetworkManager.Instance.SetServerConfig(index);
            StartRoutine(NoticeDataManager.Instance.RequestNotice());
        };
    }
}
