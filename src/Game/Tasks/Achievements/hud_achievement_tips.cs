namespace QuayMeadow.Game;

/// <summary>Says that an achievement has a reward to be taken.</summary>
public sealed class hud_achievement_tips : hud_object_info
{
    protected override bool IsKeptBelowMenu => true;

    public static hud_achievement_tips? Show(BaseGameObject target) => HangOver<hud_achievement_tips>("hud_achievement_info", target);
}
