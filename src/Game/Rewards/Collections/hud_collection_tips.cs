namespace QuayMeadow.Game;

/// <summary>Says that a set is whole.</summary>
public sealed class hud_collection_tips : hud_object_info
{
    public RawImage hud;

    /// <param name="target">where the set can be handed in</param>
    /// <param name="piece">one of its pieces</param>
    public static hud_collection_tips? Show(BaseGameObject target, int piece)
    {
        var sign = HangOver<hud_collection_tips>("hud_collection_info", target);
        sign?.hud.SetTexture(new BagItemData(piece).icon);
        return sign;
    }
}
