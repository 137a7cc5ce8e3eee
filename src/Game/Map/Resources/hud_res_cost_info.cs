namespace QuayMeadow.Game;

/// <summary>The energy that clearing a resource takes. A tap on it is a tap on the resource.</summary>
public sealed class hud_res_cost_info : hud_object_info, ISignOfWorld
{
    private const string _asset_name = "hud_cost_info";
    private const float Small = 0.55f, Faint = 0.85f;

    public Label lbl_cost;
    public CanvasGroup ui_widget;

    private BaseGameObjectData _target_obj = null!;

    public BaseGameObject? Resource => _target_obj.mBaseGameObject;

    public static hud_res_cost_info? Show(BaseGameObjectData target, BaseGameObjectData selected)
    {
        var bubble = Take<hud_res_cost_info>(_asset_name, GUIManager.Instance.HUDController.MapSigns);
        bubble?.SetData(target, selected);
        return bubble;
    }

    public void SetData(BaseGameObjectData target_obj, BaseGameObjectData select_obj)
    {
        _target_obj = target_obj;
        Node.Scale = new(1, 0);
        RefreshSelect(select_obj);
        lbl_cost.Text = target_obj.GetMineLeftCost().ToString();
        UpdatePosition(target_obj);
        target_obj.mBaseGameObject?.OnClear = () => ResourceGameObject.RemoveCostHud(target_obj);
    }

    /// <summary>Large when its resource is the chosen one, a small price tag beside it.</summary>
    public void RefreshSelect(BaseGameObjectData select_obj)
    {
        bool selected = select_obj == _target_obj;
        if (!selected && _target_obj.is_always_show_bubble && Node.Scale.Y > 0) return;
        var layer = GUIManager.Instance.HUDController;
        Node.SetParent(selected ? layer.CostPanel : layer.MapSigns, true);
        // those beside it do not cover the chosen one
        if (!selected) Node.SiblingIndex = 0;
        ui_widget.Alpha = selected ? 1 : Faint;
        Unfold(selected ? 1 : Small);
        EventListener.Get(Node).onClick = _ => OnClick(select_obj);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen(EventConfig.EVENT_UI_DOWN, EventUINotify);
    }

    private void OnClick(BaseGameObjectData chosen)
    {
        if (ResourceGameObject.IsLateTap) return;
        var map = MapManager.Instance;
        if (chosen == _target_obj && _target_obj.is_always_show_bubble)
        {
            map.NoticeActorMine(_target_obj);
            ResourceGameObject.RemoveCostHud(_target_obj);
            return;
        }
        // a bubble may have come up between the finger and the thing that it taps twice
        var touched = map.GetObjectByScreenPos(Input.Position) is { } below && below.Data == chosen ? below : _target_obj.mBaseGameObject;
        if (MapCameraController.instance!.MeaningOfTap(Input.Position, touched).Target is { } target) map.OnClickSceneObj(target, show_nearby: true, ignore_story: false);
    }

    private void EventUINotify(object[] press)
    {
        if (IsElsewhere<hud_res_cost_info>(press) && _target_obj.IsCanMine()) MapManager.Instance.SelectResObject(null, show_nearby: true);
    }
}
