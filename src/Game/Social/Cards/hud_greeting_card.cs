namespace QuayMeadow.Game;

/// <summary>Asks for a card on an empty easel.</summary>
public sealed class hud_greeting_card : hud_object_info
{
    public static hud_greeting_card? Show(BaseGameObject target) => HangOver<hud_greeting_card>(nameof(hud_greeting_card), target);
}
