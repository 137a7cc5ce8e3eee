namespace QuayMeadow.Game;

/// <summary>Says over the order board that an advert brings the next order at once.</summary>
public sealed class hud_ads_orderboard : hud_object_info
{
    public static hud_ads_orderboard? Show(BaseGameObject board) => HangOver<hud_ads_orderboard>(nameof(hud_ads_orderboard), board);
}
