namespace QuayMeadow.Game;

/// <summary>Says over the order board that an advert brings the next order at once.</summary>
public sealed class hud_ads_orderboard : hud_ads_common
{
    public static new readonly string asset_name = nameof(hud_ads_orderboard);

    public static new hud_ads_orderboard? Show(BaseGameObjectData follow_data) => Show<hud_ads_orderboard>(asset_name, follow_data);
}
