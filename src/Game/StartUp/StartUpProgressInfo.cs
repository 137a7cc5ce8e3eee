namespace QuayMeadow.Game;

/// <summary>The line at the lower edge of the start scene that tells how far the start has come.</summary>
public sealed class StartUpProgressInfo : Component
{
    public Label lbl_version = null!, lbl_user_id = null!, lbl_progress_info = null!, lbl_Return_tips = null!;
    public Slider prg_loading = null!;

    private bool bShowReturnTips;

    public static StartUpProgressInfo? Instance { get; private set; }

    protected override void OnCreate()
    {
        Instance = this;
        int user = Prefs.GetInt("qm_last_login_id");
        lbl_user_id.Text = user == 0 ? "" : $"ID:{user}";
        SetProgressInfo("Connecting to server......");
        SetProgress(0.1f, true);
    }

    public void SetProgress(float progress, bool active)
    {
        prg_loading.Value = progress;
        prg_loading.Node.Active = active;
    }

    public void SetProgressInfo(string progress) => lbl_progress_info.Text = progress;

    public void SetVersion(string version) => lbl_version.Text = "Version: " + version;

    /// <summary>Says, in the place of the progress, that the server asks to wait.</summary>
    public void SetReturnTipsEnable(bool isShow)
    {
        if (!Node.ActiveInTree || isShow == bShowReturnTips) return;
        bShowReturnTips = isShow;
        lbl_Return_tips.Node.Active = isShow;
        lbl_progress_info.Node.Active = !isShow;
    }
}
