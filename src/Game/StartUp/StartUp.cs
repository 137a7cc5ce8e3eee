/*
 * Drives a start as a chain of coroutines: OnStart runs Start, which waits for Initialize and
 * judges how it ended. Initialize goes from servers and file update through the managers to the
 * platform, login view and notice, and sets bIsInitOK last, which lets OnUpdate run App. Whoever
 * wants a restart raises b_restart, and OnLateUpdate carries it out by taking the state down and
 * loading the first scene. Trouble before there are views is told through startup_confirm_dialog.
 */
using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Leads from the first scene to the login view, and from then on keeps the game going until it starts anew.</summary>
public sealed class StartUp : Component
{
    /// <summary>
    /// In milliseconds, so five minutes in the background; LongestWait is in seconds.
    /// </summary>
    private const int restart_time = 300_000;
    private const float LongestWait = 30;

    public StartUpConfirmView startup_confirm_dialog = null!;

    private int last_on_pause_time;
    /// <summary>
    /// doubts_files is not cleared again, so DoubtFiles starts at most one check for each
    /// component.
    /// </summary>
    private bool b_restart, SDKInitOk, doubts_files;

    public static StartUp? Instance { get; private set; }

    /// <summary>The start is over: the main loop runs.</summary>
    public bool bIsInitOK { get; private set; }

    /// <summary>Finds the servers at each start; the game's own may have to be started first.</summary>
    public static Func<Task<SourceUrlConfig>> FindServers { get; set; } = static () => Task.FromResult(new SourceUrlConfig());

    /// <summary>The platform has answered, whatever it said.</summary>
    public void SDKInitFinish() => SDKInitOk = true;

    /// <summary>Says before there are views why the game cannot go on; the player starts it anew or leaves.</summary>
    public void TellFailure(string text) => Ask(text, RestartSoon);

    /// <summary>A file that an update brought cannot be read: if it is damaged, the game goes on with those that it came with.</summary>
    public void DoubtFiles()
    {
        if (doubts_files) return;
        doubts_files = true;
        StartRoutine(DropDamagedUpdate());
    }

    protected override void OnStart()
    {
        Instance = this;
        CrashReportStart.Init();
        EventManager.Instance.RegisterEvent(EventConfig.EVENT_RESTART, OnRestart);
        startup_confirm_dialog.Hide();
        StartRoutine(Start());
    }

    protected override void OnUpdate()
    {
        if (bIsInitOK) App.Update();
    }

    protected override void OnLateUpdate()
    {
        if (b_restart) Restart();
        else App.OnLateUpdate();
        // Cleared after Restart, so that a request raised while things are taken down does not
        // lead to a second one.
        b_restart = false;
    }

    protected override void OnPause(bool paused)
    {
        App.OnApplicationPause(paused);
        // Paused at tick 1,000 and back at 301,001 makes 300,001 ms, which restarts; exactly
        // 300,000 does not. The unchecked difference stays right when the tick count wraps to
        // negative numbers during the pause. Zero means that no pause was noted yet.
        if (paused) last_on_pause_time = Time.TickMs;
        else if (last_on_pause_time != 0 && unchecked(Time.TickMs - last_on_pause_time) > restart_time) RestartSoon();
        if (PushHelper.Instance is not { } push) return;
        if (paused) push.AddLocalNotification();
        else push.ClearAllLocalNotification();
    }

    protected override void OnFocus(bool focused) => App.OnApplicationFocus(focused);

    protected override void OnQuit() => App.DoCleanUp();

    protected override void OnDestroy()
    {
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_RESTART, OnRestart);
        // A newer StartUp may have taken the place already, and must keep it.
        if (Instance == this) Instance = null;
    }

    private void OnRestart(object[] args) => RestartSoon();

    /// <summary>At the end of the frame's updates, and once, whoever asks.</summary>
    private void RestartSoon() => b_restart = true;

    /// <summary>Takes everything down and begins with the first scene again.</summary>
    private void Restart()
    {
        bIsInitOK = false;
        App.DoCleanUp();
        GUIManager.Instance.UnRegisterLayoutData();
        Table.ClearAll();
        UtilsFunc.ClearOnRestart();
        StopRoutines();
        Host.LoadScene();
    }

    private IEnumerator Start()
    {
        yield return StartRoutine(Initialize());
        // Where Initialize stops early by itself it has opened the dialog first. With neither the
        // flag nor the dialog, it was ended by an exception, and damaged files are the first
        // suspect.
        if (bIsInitOK || startup_confirm_dialog.Node.Active) yield break;
        // its error is in the log
        yield return DropDamagedUpdate();
        if (!b_restart) TellFailure(UtilsFunc.I18nLogin("tips.need.restart.client"));
    }

    /// <summary>The next start fetches it anew.</summary>
    private IEnumerator DropDamagedUpdate()
    {
        bool dropped = false;
        yield return Background.Run(() => dropped = FileUpdateManager.DropDamagedUpdate());
        if (!dropped) yield break;
        // A running game is not torn away from the player, who gets a dialog; a start that is
        // still under way just begins again.
        if (bIsInitOK) RestartDialog.Show("update.damaged.tips");
        else RestartSoon();
    }

    /// <summary>What has not come after a while will not come any more; the start ends there, and tells.</summary>
    private static IEnumerator Until(Func<bool> done)
    {
        // The condition is tested first, so a step that is already done costs no frame. Begun at
        // second 12, the wait throws in the first frame at or after second 42; that ends
        // Initialize, and Start takes over.
        for (double end = Time.Now + LongestWait; !done();)
        {
            if (Time.Now >= end) throw new TimeoutException($"A step of the start took more than {LongestWait} s");
            yield return null;
        }
    }

    private IEnumerator Initialize()
    {
        yield return CoroutineManager.InitCoroutineManager();
        var servers = FindServers();
        // Completed also covers failed and cancelled, hence the second test below.
        yield return Until(() => servers.IsCompleted);
        if (!servers.IsCompletedSuccessfully)
        {
            var known = servers.Exception?.InnerException as StartUpTrouble;
            Logger.LogError(known?.Message ?? (object)servers.Exception!);
            Ask(known?.Text ?? UtilsFunc.I18nLogin("network.failure.tips"), () =>
            {
                // Agree comes before the restart, because the next start calls FindServers again
                // and should find the consent carried out.
                known?.Agree();
                RestartSoon();
            });
            yield break;
        }
        FileUpdateManager.Init(servers.Result);
        NetworkManager.Instance.InitServerConfig();
        yield return NoticeDataManager.Instance.RequestNotice();
        PlayerDataManager.LoginStep(LoginStepDefine.Startup);
        yield return AnalyticsInit.Init();

        PlayerDataManager.LoginStep(LoginStepDefine.CheckFileUpdate);
        yield return FileUpdateManager.CheckFileUpdate();
        PlayerDataManager.LoginStep(LoginStepDefine.CheckServerVersionFinish);
        // Set when the public server has an older version than the files here, such as 1.0.2
        // against 1.0.3. What was set up and fetched for the server before the check is then done
        // again.
        if (FileUpdateManager.is_test_server)
        {
            NetworkManager.Instance.InitServerConfig();
            yield return NoticeDataManager.Instance.RequestNotice();
        }
        // Has to follow the update check, which may have replaced the list that is read here.
        FileUpdateManager.InitFileListInfoCache();
        StartUpProgressInfo.Instance?.SetVersion(FileUpdateManager.version_string);
        StartUpProgressInfo.Instance?.SetProgress(1, true);
        if (!CanGoOn()) yield break;

        PlayerDataManager.LoginStep(LoginStepDefine.InitBundleManager);
        AssetBundles.AssetBundleManager.Initialize();
        ShaderManager.Instance.Init();
        MaterialManager.Instance.Init();
        GUIManager.Instance.Init();
        PlayerDataManager.LoginStep(LoginStepDefine.DownloadMapConfigList);
        yield return MapFileUpdateManager.Instance.CheckUpdatedFileList();

        PlayerDataManager.LoginStep(LoginStepDefine.AppInit);
        App.Init();
        // A failed update leaves the state at AlreadyUpdated, so the start gets this far and the
        // player is merely told.
        if (FileUpdateManager.Trouble is { } trouble) ConfirmView.Tell(UtilsFunc.I18n("title.system.error"), UtilsFunc.I18n(trouble));
        PlayerDataManager.LoginStep(LoginStepDefine.SDKInitStart);
        yield return SDKInit();
        PlayerDataManager.LoginStep(LoginStepDefine.ShowLoginView);
        yield return ShowLoginView();
        PlayerDataManager.LoginStep(LoginStepDefine.CheckNotice);
        yield return CheckNotice();
        PlayerDataManager.LoginStep(LoginStepDefine.CheckAgreenment);
        CheckAgreement();
        // Stays false when any step above throws, which is how Start recognises a failure.
        bIsInitOK = true;
    }

    private bool CanGoOn()
    {
        // With local files 1.0.9, a server at 1.1.0 asks for a new package, while 1.0.10 only
        // brings files and has been dealt with by now. GotoTestServer remains when the test server
        // gave no version, and passes.
        switch (FileUpdateManager.file_update_state)
        {
            case FileUpdateState.WaitForServerReady or FileUpdateState.DownloadVersionFailed:
                TellFailure(UtilsFunc.I18nLogin("network.failure.tips"));
                return false;
            case FileUpdateState.NeedUpdatePackage:
                Ask(UtilsFunc.I18nLogin("update.force.tips"), PlatformManager.Instance.PlatformSDK.GotoRatePage);
                return false;
            default:
                return true;
        }
    }

    private void Ask(string text, Action ok) => startup_confirm_dialog.Show(UtilsFunc.I18nLogin("title.system.error"), text, ok, Host.Quit);

    private IEnumerator SDKInit()
    {
        PlatformManager.Instance.PlatformSDK.SDKInit();
        // The answer may come during the call above or frames later; the flag serves both.
        yield return Until(() => SDKInitOk);
    }

    private static IEnumerator ShowLoginView()
    {
        bool shown = false;
        LoginView.s_SetBtnsActive(true, () => shown = true);
        yield return Until(() => shown);
        yield return Wait.EndOfFrame;
        Milestones.Reach(Milestones.LoginView);
    }

    private static IEnumerator CheckNotice()
    {
        if (!NoticeDataManager.Instance.IsHaveNotice()) yield break;
        bool shown = false;
        NoticeView.ShowCurrent(() => shown = true);
        // Only the opening has a time limit; the player may read as long as they like.
        yield return Until(() => shown);
        while (GUIManager.IsShow(LayoutType.NoticeView)) yield return null;
    }

    private static void CheckAgreement()
    {
        // Does not wait for the answer, and hands over no login to go on with.
        if (!UserAgreementView.IsAgreed) GUIManager.Instance.ShowLayout(LayoutType.UserAgreementView);
    }
}
