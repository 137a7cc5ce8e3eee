namespace QuayMeadow.Game;

/// <summary>Says that a statue has something new to wear.</summary>
public sealed class HudTrimming : hud_object_info
{
    protected override bool IsKeptBelowMenu => true;

    public static HudTrimming? Show(BaseGameObject target) => HangOver<HudTrimming>("hud_trimming", target);
}
