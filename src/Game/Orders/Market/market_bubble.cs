namespace QuayMeadow.Game;

/// <summary>Silas waits for the player at his market.</summary>
public sealed class market_bubble : hud_object_info
{
    public static market_bubble? Show(BaseGameObject market) => HangOver<market_bubble>(nameof(market_bubble), market);
}
