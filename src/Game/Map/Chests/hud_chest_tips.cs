namespace QuayMeadow.Game;

/// <summary>Says that something can be opened or collected here. A tap on it is a tap of the finger on the object, whoever stands before it.</summary>
public sealed class hud_chest_tips : hud_object_info
{
    public static hud_chest_tips? Show(BaseGameObject target) =>
        HangOver<hud_chest_tips>("hud_chest_info", target, () => MapManager.Instance.OnClickSceneObj(target, show_nearby: true, ignore_story: false));
}
