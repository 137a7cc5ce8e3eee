namespace QuayMeadow.Game;

/// <summary>What the next step of a building takes, or what somebody on the map asks for.</summary>
public sealed class BuildBuildingsView : LayoutBase
{
    private const float TitleDelay = 0.2f, SwellSeconds = 0.07f, SettleSeconds = 0.04f, Swell = 1.1f;

    /// <summary>What the build button does.</summary>
    public Action? OkFunc;
    public Label lblTitle, lblDesc, lblStatus, lblReward, lblBuild;
    /// <summary>The building, and who asks.</summary>
    public RawImage texIcon, figure;
    public Node btnBuild;
    public BuildBuildingConditionItem[] conditions;

    /// <summary>Null while it speaks for a person.</summary>
    [Unbound] public BaseGameObjectData? targetData;

    private NPCConfig? person;
    // one showing builds once
    private bool is_upgrade_lock;

    public static void Show(BaseGameObjectData targetData) => GUIManager.Instance.ShowLayout<BuildBuildingsView>(view => view.SetData(targetData));

    /// <param name="npc_config">who asks</param>
    /// <param name="task_config">the task behind it</param>
    /// <param name="id">the person's, on the map</param>
    public static void Show(NPCConfig npc_config, TaskSubConfig task_config, int id) =>
        GUIManager.Instance.ShowLayout<BuildBuildingsView>(view => view.SetData(npc_config, task_config, id));

    public void SetData(BaseGameObjectData targetBuilding)
    {
        (targetData, is_upgrade_lock) = (targetBuilding, false);
        OkFunc = RequestBuildBuilding;
        lblStatus.Node.Active = texIcon.Node.Active = true;
        figure.Node.Active = false;
        Refresh();
    }

    /// <inheritdoc cref="Show(NPCConfig, TaskSubConfig, int)"/>
    public void SetData(NPCConfig npc_config, TaskSubConfig task_config, int id)
    {
        (targetData, person, is_upgrade_lock) = (null, npc_config, false);
        lblStatus.Node.Active = texIcon.Node.Active = false;
        figure.Node.Active = true;
        lblTitle.Text = UtilsFunc.I18n(npc_config.name);
        figure.SetTexture(npc_config.Portrait);
        lblReward.Text = $"+{npc_config.get_exp}";
        OkFunc = () =>
        {
            if (is_upgrade_lock) return;
            is_upgrade_lock = true;
            NetworkManager.Instance.Request("npc_turn_in", new() { { "map_id", MapManager.Instance.CurMapId }, { "item_id", id } },
                () => (MapManager.Instance.GetGameObjectData(id)?.mBaseGameObject as ActorGameObject)?.Say($"task.thanks.{task_config.id}"));
        };
        Refresh();
    }

    public override void OnShow()
    {
        Listen(EventConfig.BAG_INFO_UPDATE, Refresh);
        Listen(EventConfig.MAP_INFO_UPDATE, Refresh);
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        EventListener.Get(btnBuild).onClick = _ =>
        {
            OkFunc?.Invoke();
            Hide();
        };
        lblTitle.Node.Scale = default;
        new Sequence().Interval(TitleDelay).Append(Tween.Scale(lblTitle.Node, Swell, SwellSeconds)).Append(Tween.Scale(lblTitle.Node, 1, SettleSeconds));
    }

    public override void OnHide() => MainMenuView.Show(false);

    public void Refresh()
    {
        // what has been paid must not look like what is missing while the view closes
        if (is_upgrade_lock) return;
        if (targetData == null)
        {
            SetBuildCost(MapBuildingCostConfig.GetRow(person?.item_cost ?? 0), 0);
            return;
        }
        if (MapManager.Instance.GetGameObjectData(targetData.id) is not { status: not 0 } current || MapBuildingConfig.GetRow(current.resource_id) is not { } row)
        {
            Hide();
            return;
        }
        targetData = current;
        var steps = MapBuildingManager.Instance.StepsOf(row);
        lblTitle.Text = UtilsFunc.I18n(row.name);
        texIcon.SetTexture(row.icon);
        lblReward.Text = $"+{steps.RewardOf(current.status)}";
        lblStatus.Text = steps.Count > 1 ? UtilsFunc.I18n("ui.stage.title", current.status, steps.Count) : "";
        CheckUpgradable();
    }

    /// <summary>Shows what the next step costs, and whether the player has it.</summary>
    public void CheckUpgradable()
    {
        if (targetData == null || MapBuildingConfig.GetRow(targetData.resource_id) is not { } row) return;
        SetBuildCost(MapBuildingCostConfig.GetRow(MapBuildingManager.Instance.StepsOf(row).CostOf(targetData.status)), row.is_track_display);
    }

    /// <param name="costConfig">without one the view stays as it is</param>
    /// <param name="is_track_display">1: the player is to find the goods alone</param>
    public void SetBuildCost(MapBuildingCostConfig? costConfig, int is_track_display)
    {
        if (costConfig == null) return;
        lblDesc.Text = UtilsFunc.I18n(costConfig.desc);
        lblBuild.Text = UtilsFunc.I18n(costConfig.btn_desc);
        btnBuild.Active = BuildBuildingConditionItem.Fill(conditions, costConfig, is_track_display == 1);
    }

    public void RequestBuildBuilding()
    {
        // it may have been finished while the view closes
        if (is_upgrade_lock || targetData is not { status: not 0 }) return;
        is_upgrade_lock = true;
        new BuildingStep(targetData).Send();
    }
}
