/*
 * Show takes the panel from the HUD's map signs, and SetData fills it for one building: its own
 * worker_num from the config row, the usable and total counts from WorkerDataManager. While
 * enabled it listens for presses on the UI, and a press that IsElsewhere reports leads to
 * BuildWorkerGameObject.HideAllHUD.
 */
namespace QuayMeadow.Game;

/// <summary>How many workers a hut gives, and how many of all have nothing to do.</summary>
public sealed class hud_worker_info : hud_object_info
{
    public Label lbl_name, lbl_give_worker, lbl_usable_worker, lbl_total_worker;

    protected override bool IsToRead => true;

    public static hud_worker_info? Show(BaseGameObject target)
    {
        var panel = Take<hud_worker_info>(nameof(hud_worker_info), GUIManager.Instance.HUDController.MapSigns);
        panel?.SetData(target);
        return panel;
    }

    public void SetData(BaseGameObject target)
    {
        // The config row is taken as present; a target whose config id has none would fail at
        // row.name.
        var (row, workers) = (MapBuildingConfig.GetRow(target.GetConfigID())!, WorkerDataManager.Instance);
        lbl_name.Text = UtilsFunc.I18n(row.name);
        lbl_give_worker.Text = $"{row.worker_num}";
        lbl_usable_worker.Text = UtilsFunc.I18n("ui.availableworkers.title", workers.GetUsableWorksCount());
        lbl_total_worker.Text = UtilsFunc.I18n("ui.totalworkers.title", workers.GetTotalWorkersCount());
        UpdatePosition(target.Data);
        // The height is set to 0 once texts and position are in place, and Unfold opens the panel
        // from there.
        Node.Scale = new(1, 0);
        Unfold();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventConfig.EVENT_UI_DOWN, OnUiDown);
    }

    private static void OnUiDown(object[] press)
    {
        if (IsElsewhere<hud_worker_info>(press)) BuildWorkerGameObject.HideAllHUD();
    }
}
