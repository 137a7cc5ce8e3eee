namespace QuayMeadow.Game;

/// <summary>What the game consists of between the login view and the next restart.</summary>
public static class App
{
    private static bool inited;

    /// <summary>Where the patches run; null before the login view.</summary>
    public static LuaEnvironment? Lua { get; private set; }

    /// <summary>Loads the tables and the patches. Views can be shown already; their texts exist from here on.</summary>
    public static void Init()
    {
        if (inited) return;
        EventManager.Instance.Init();
        TaskManager.InitManager();
        SettingConfig.Instance.Init();
        SoundManager.Instance().Init();
        GDSManager.Init();
        Label.Localise = static key => UtilsFunc.I18n(key);
        _ = PlayerDataManager.Instance;
        PlatformManager.Instance.PlatformSDK.Init();
        Lua = new LuaEnvironment(FileManager.Instance.ReadAllBytes);
        if (Lua.RunMain() is { } problem) TellOfPatches(problem);
        HotfixSetting.Init();
        inited = true;
    }

    /// <summary>One turn of the main loop.</summary>
    public static void Update()
    {
        NetworkManager.Instance.UpdateSocket();
        NetworkManager.Instance.UpdateChatSocket();
        InputManager.Instance.Tick(Time.Delta);
        TimerManager.Instance.Tick(Time.Delta);
        TimeManager.Instance.Update();
    }

    /// <summary>Takes everything down in its order: the data of the account, what the screen shows, the connection, the services. A step that fails keeps none of the others.</summary>
    public static void DoCleanUp()
    {
        foreach (var step in (ReadOnlySpan<Action>)
        [
            static () => Lua?.Dispose(),
            LeaveMap,
            static () => Session.TearDown(Session.Connection),
            ObjectPoolManager.Destory,
            AssetBundles.AssetBundleManager.DestroyAssetBundleManager,
            MaterialManager.Instance.Destroy,
            ShaderManager.Instance.Destroy,
            GUIManager.Instance.Destroy,
            CoroutineManager.DestroyCoroutineManager,
            static () => Session.TearDown(),
            TaskManager.DestroyTaskManager,
            UtilsFunc.ClearTimerMap,
            EventManager.Instance.Destroy,
            TimerManager.Instance.Destroy,
        ]) Guard.Run(step);
        Lua = null;
        inited = false;
    }

    // places for patches, called by the driver
    public static void OnLateUpdate() { }
    public static void OnApplicationPause(bool paused) { }
    public static void OnApplicationFocus(bool focused) { }

    /// <summary>Files that games share need no permission on a desktop.</summary>
    public static void RequestCrossStoragePermission(string msg, Action<bool>? callback) => callback?.Invoke(true);

    private static void LeaveMap()
    {
        if (!MapManager.Instance.Alive() || MapManager.Instance.CurMapId < 0) return;
        MapManager.Instance.SaveResourceGroup();
        MapManager.Instance.ClearMap();
    }

    /// <summary>The game goes on as it was built: it must not lock its players out for a patch that is broken.</summary>
    private static void TellOfPatches(string problem)
    {
        CrashReportStart.Report("main", problem);
        ConfirmView.Tell(UtilsFunc.I18n("title.system.error"), UtilsFunc.I18n("update.patch.tips"));
    }
}
