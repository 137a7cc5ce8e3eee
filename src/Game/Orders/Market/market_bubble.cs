namespace QuayMeadow.Game;

/// <summary>Silas waits for the player at his market.</summary>
public sealed class market_bubble : hud_object_info
{
    /// <summary>Null when its layout is missing. Who shows it hides it.</summary>
    public static market_bubble? Show(BuildGameObject market)
    {
        var bubble = Take<market_bubble>(nameof(market_bubble), GUIManager.Instance.HUDController.Node);
        bubble?.HangOver(market);
        return bubble;
    }

    public override void Hide() => Fold();
}
