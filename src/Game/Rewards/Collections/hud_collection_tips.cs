namespace QuayMeadow.Game;

/// <summary>Says that a set is whole.</summary>
public sealed class hud_collection_tips : hud_object_info
{
    public static hud_collection_tips? Show(BaseGameObject target) => HangOver<hud_collection_tips>("hud_collection_info", target);
}
