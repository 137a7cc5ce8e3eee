namespace QuayMeadow.Game;

/// <summary>Says over a building that an advert is to be had there. A tap on it is a tap on the building.</summary>
public sealed class hud_ads_common : hud_object_info
{
    public static hud_ads_common? Show(BaseGameObject over) => HangOver<hud_ads_common>(nameof(hud_ads_common), over);
}
