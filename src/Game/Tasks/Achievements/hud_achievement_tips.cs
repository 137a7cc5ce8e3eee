namespace QuayMeadow.Game;

/// <summary>Says that an achievement has a reward to be taken.</summary>
public sealed class hud_achievement_tips : hud_object_info
{
    public static readonly string _bundle_name = "layout", _asset_name = "hud_achievement_info";

    protected override bool IsKeptBelowMenu => true;

    public static hud_achievement_tips? Show(BaseGameObject target_obj)
    {
        var sign = Take<hud_achievement_tips>(_asset_name, GUIManager.Instance.HUDController.MapSigns);
        sign?.HangOver(target_obj);
        return sign;
    }

    public override void Hide() => Fold();
}
