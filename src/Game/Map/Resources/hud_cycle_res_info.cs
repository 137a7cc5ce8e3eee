/*
 * Counts down the growth of one resource and offers to skip the rest for gems. Show takes a panel
 * and SetData ties it to the target's id; from then on Refresh reads the time left from
 * MapResourceManager on each update and hides the panel at zero. Touches elsewhere in the UI or on
 * the map close it too.
 */
namespace QuayMeadow.Game;

/// <summary>How long a resource still grows, and what the rest of it costs in gems.</summary>
public sealed class hud_cycle_res_info : hud_object_info
{
    public Label txt_name, txt_left_time, txt_skip_cost;
    public Node btn_skip;

    private int skip_gem_cost, _item_id, shown = -1;

    protected override bool IsToRead => true;

    public static hud_cycle_res_info? Show(BaseGameObject target)
    {
        var panel = Take<hud_cycle_res_info>(nameof(hud_cycle_res_info), GUIManager.Instance.HUDController.MapSigns);
        panel?.SetData(target);
        return panel;
    }

    public void SetData(BaseGameObject target_obj)
    {
        _item_id = target_obj.GetID();
        // LeftTime is never below 0, so -1 forces the first Refresh to write its texts even if the
        // panel showed the same time before.
        shown = -1;
        skip_gem_cost = GlobalConfig.Number("infinite_speed_one_gem");
        // without a price nothing is sold
        btn_skip.Active = skip_gem_cost > 0;
        int id = _item_id;
        // The cost is worked out at the click, not when the panel opens. The local id keeps the
        // confirmation tied to this resource if the panel is given another.
        EventListener.Get(btn_skip).onClick = _ => CostGemConfirmView.Show(SkipCost(), UtilsFunc.I18n("gems.for.now", txt_name.Text), () => MapResourceManager.Instance.RequestSkip(id));
        txt_name.Text = UtilsFunc.I18n(MapResourceConfig.GetRow(target_obj.GetConfigID())?.name ?? "");
        UpdatePosition(target_obj.Data);
        Refresh();
    }

    protected override void Leave(Action gone) => gone();

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventConfig.EVENT_UI_DOWN, EventUINotify);
        Listen(EventConfig.EVENT_ON_CLICK_SCENE, EventClickScene);
    }

    protected override void OnUpdate() => Refresh();

    /// <summary>
    /// Rounds up, so a started portion costs a whole gem: 61 seconds at 60 per gem give (61 + 59) /
    /// 60 = 2. The check also prevents division by zero.
    /// </summary>
    private int SkipCost() => skip_gem_cost > 0 ? (MapResourceManager.Instance.LeftTime(_item_id) + skip_gem_cost - 1) / skip_gem_cost : 0;

    private void Refresh()
    {
        int left = MapResourceManager.Instance.LeftTime(_item_id);
        if (left == shown) return;
        shown = left;
        txt_left_time.Text = UtilsFunc.formatH2M2S2Timer(left);
        txt_skip_cost.Text = SkipCost().ToString();
        if (left == 0) Hide();
    }

    private void EventUINotify(object[] press)
    {
        if (IsElsewhere<hud_cycle_res_info>(press)) Hide();
    }

    private void EventClickScene(object[] tap)
    {
        if (tap is not [BaseGameObject tapped, ..] || tapped.GetID() != _item_id) Hide();
    }
}
