namespace QuayMeadow.Game;

/// <summary>Says that something can be opened or collected here. A tap on it is a tap on the object.</summary>
public sealed class hud_chest_tips : hud_object_info
{
    private const string _asset_name = "hud_chest_info";

    public static hud_chest_tips? Show(BaseGameObject target)
    {
        var bubble = Take<hud_chest_tips>(_asset_name, GUIManager.Instance.HUDController.MapSigns);
        bubble?.SetData(target.Data);
        return bubble;
    }

    public void SetData(BaseGameObjectData target_obj)
    {
        EventListener.Get(Node).onClick = _ =>
        {
            if (target_obj.mBaseGameObject is { } target) MapManager.Instance.OnClickSceneObj(target, show_nearby: true, ignore_story: false);
        };
        UpdatePosition(target_obj);
        Node.Scale = new(1, 0);
        Unfold();
    }

    public override void Hide() => Fold();
}
