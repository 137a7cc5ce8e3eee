using Player;

namespace QuayMeadow.Game;

/// <summary>A place of a marathon's board whose order was deleted: when the next one comes, and how it comes at once.</summary>
public sealed class MarathonOrderWait : Component
{
    public Label txt_left_time;
    public SkipPanel skip;

    private MarathonOrder? place;

    public void SetData(MarathonOrder deleted)
    {
        place = deleted;
        skip.SetData(AdsUIType.MrathonOrderBoard, deleted.Index, () => MarathonDataManager.SkipCost(deleted), form => MarathonDataManager.Instance.RequestSpeedUpOrder(deleted.Index, form));
        ShowTime();
    }

    protected override void OnEnable() => Every(1, ShowTime);

    protected override void OnDisable() => CancelCalls();

    private void ShowTime() => txt_left_time.Text = place == null ? "" : UtilsFunc.formatH2M2S2Timer(place.Wait(TimeManager.Instance.GetServerTime()));
}
