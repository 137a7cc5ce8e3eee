namespace QuayMeadow.Game;

/// <summary>Says over a neighbour's harbour or station that somebody is asked for help there.</summary>
public sealed class ask_help_bubble : hud_object_info
{
    public static ask_help_bubble? Show(BaseGameObject over) => HangOver<ask_help_bubble>(nameof(ask_help_bubble), over, over.OnClickOthers);
}
