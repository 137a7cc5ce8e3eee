/*
 * Shows one building's decoration stage, what its next stage costs and whether it may change into
 * another building. Show hands the building to SetData, and Refresh then fetches its current state
 * and lets CheckUpgradable set the buttons, texts and conditions. Map and bag updates run Refresh
 * again while the view listens. Both buttons end in Send, which locks the view, sends the request
 * and hides it, so effects that follow the answer work from values captured beforehand.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>What the next look of a building takes, and the way to another building when its time is over.</summary>
public sealed class DecorateBuildingView : LayoutBase
{
    /// <summary>
    /// Static, so the times outlast any one view; until a reply has come, GetDecorateTimeByID gives
    /// 0 for each building.
    /// </summary>
    private static DecorateTimeList? time_info;

    public Label lblTitle, lblDesc, lblStatus, lblTimeTips, lblTime, lblBuild;
    public RawImage texIcon;
    public Node btnDecorate, btnChange;
    public BuildBuildingConditionItem[] conditions;

    [Unbound] public BaseGameObjectData? targetData;

    // one showing asks once
    private bool is_upgrade_lock;

    /// <summary>
    /// A building without a row gets an empty one, so callers need no null check. It reads
    /// targetData, which must be set first.
    /// </summary>
    private MapBuildingDecorateConfig Looks => MapBuildingDecorateConfig.GetRow(targetData!.resource_id) ?? new();

    /// <summary>Null when there is nothing left to decorate.</summary>
    private MapBuildingCostConfig? NextCost => MapBuildingCostConfig.GetRow(Looks.CostOf(targetData!.status));

    [Reply("decorate_time_list", order: 1)]
    public static void RpDecorateTime(DecorateTimeList data) => time_info = data;

    public static void Show(BaseGameObjectData targetData) => GUIManager.Instance.ShowLayout<DecorateBuildingView>(view => view.SetData(targetData));

    /// <summary>Server time from which on buildings of a kind may be changed; 0 = always.</summary>
    public static int GetDecorateTimeByID(int id) => time_info?.DecorateTimes.Find(it => it.ResourceId == id)?.StartTime ?? 0;

    public override void OnShow()
    {
        Listen(EventConfig.MAP_INFO_UPDATE, Refresh);
        Listen(EventConfig.BAG_INFO_UPDATE, Refresh);
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        is_upgrade_lock = false;
        EventListener.Get(btnDecorate).onClick = _ => RequestDecorateBuilding();
        EventListener.Get(btnChange).onClick = _ => RequestChangeBuilding();
    }

    public override void OnHide() => MainMenuView.Show(false);

    public void SetData(BaseGameObjectData data)
    {
        targetData = data;
        Refresh();
    }

    public void Refresh()
    {
        // The listeners from OnShow call this too, whether or not a building has been set.
        if (targetData == null) return;
        if (MapManager.Instance.GetGameObjectData(targetData.id) is not { } current || MapBuildingConfig.GetRow(current.resource_id) is not { } row)
        {
            Hide();
            return;
        }
        // Must come before Looks and CheckUpgradable are used, as they read status and resource_id
        // from targetData; an old object would show a stage already passed.
        targetData = current;
        lblTitle.Text = UtilsFunc.I18n(row.name);
        texIcon.SetTexture(row.icon);
        lblStatus.Text = UtilsFunc.I18n("ui.stage.title", current.status, Looks.cost.Length);
        CheckUpgradable();
    }

    public void CheckUpgradable()
    {
        var (building, row, cost) = (targetData!, MapBuildingConfig.GetRow(targetData!.resource_id)!, NextCost);
        // With a start time of 5000 and a server time of 4400, wait is 600: the countdown shows
        // and btnChange is hidden. Without an entry the start is 0, so wait is not positive and
        // the button shows. A next of 0 means there is nothing to change into.
        int wait = GetDecorateTimeByID(building.resource_id) - TimeManager.Instance.GetServerTime(), next = Looks.ChangeFrom(building.status);
        // what stays as it is has no time to tell of
        lblTimeTips.Node.Active = next != 0;
        lblTimeTips.Text = UtilsFunc.I18n(wait > 0 ? "activity.building.timein" : "activity.building.timeout");
        lblTime.Node.Active = wait > 0 && next != 0;
        if (wait > 0) lblTime.Text = UtilsFunc.formatH2M2S2Timer(wait);
        btnChange.Active = wait <= 0;
        SetGrey(btnChange, building.status == 1 || next == 0);

        lblStatus.Node.Active = btnDecorate.Active = cost != null;
        lblDesc.Text = UtilsFunc.I18n(cost?.desc ?? row.desc);
        if (cost == null)
        {
            foreach (var cell in conditions) cell.Node.Active = false;
            return;
        }
        lblBuild.Text = UtilsFunc.I18n(cost.btn_desc);
        SetGrey(btnDecorate, !BuildBuildingConditionItem.Fill(conditions, cost, row.is_track_display == 1));
    }

    public void RequestDecorateBuilding()
    {
        if (is_upgrade_lock || targetData == null || NextCost is not { } cost) return;
        // Checked again on the tap, since a grey button still takes clicks; the first missing item
        // is told and nothing is sent.
        if (BuildBuildingConditionItem.FindMissing(cost) is { } missing)
        {
            TurnCost.TellMissing(missing);
            return;
        }
        var place = BuildingWork.PlaceOf(targetData);
        // Taken before the request, while status is still the old one: with three costs, the step
        // from status 3 is the last.
        bool last = targetData.status == Looks.cost.Length;
        BuildingWork.RaiseDust(place);
        Send("decorate", () => BuildingWork.Celebrate(place, last), BuildingWork.Spend(cost));
    }

    public void RequestChangeBuilding()
    {
        if (targetData == null) return;
        if (targetData.status == 1) HUDController.Tell("stackbuilding.putup.tips");
        else if (!is_upgrade_lock && Looks.ChangeFrom(targetData.status) != 0)
        {
            var place = BuildingWork.PlaceOf(targetData);
            ConfirmView.Ask("", UtilsFunc.I18n("activity.building.change.content"), () => Send("decorateChange", () => BuildingWork.Celebrate(place, false)), destroys: true);
        }
    }

    private void Send(string action, Action done, params PendingChange[] spent)
    {
        // Blocks a second request until OnShow clears it.
        is_upgrade_lock = true;
        NetworkManager.Instance.Request(action, new() { { "map_id", MapManager.Instance.CurMapId }, { "item_id", targetData!.id }, { "status", targetData.status } }, done, pending: spent);
        Hide();
    }

    /// <summary>It still tells why it does nothing.</summary>
    private static void SetGrey(Node button, bool grey) => button.Get<PressFeel>()!.face.Get<Image>()!.SetGreyColor(grey);
}
