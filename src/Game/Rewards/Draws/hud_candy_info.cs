namespace QuayMeadow.Game;

/// <summary>Says that the Sweet House has something.</summary>
public sealed class hud_candy_info : hud_object_info
{
    public static hud_candy_info? Show(BaseGameObject target) => HangOver<hud_candy_info>(nameof(hud_candy_info), target);
}
