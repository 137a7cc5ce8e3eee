namespace QuayMeadow.Game;

/// <summary>Says over a neighbour's harbour or station that somebody is asked for help there.</summary>
public sealed class ask_help_bubble : hud_object_info
{
    /// <summary>Null when its layout is missing. Who shows it hides it.</summary>
    public static ask_help_bubble? Show(BaseGameObject over)
    {
        var bubble = Take<ask_help_bubble>(nameof(ask_help_bubble), GUIManager.Instance.HUDController.MapSigns);
        if (bubble == null) return null;
        bubble.UpdatePosition(over.Data);
        EventListener.Get(bubble.Node).onClick = _ => over.OnClickOthers();
        return bubble;
    }

    public override void Hide()
    {
        if (this.Alive()) Drop();
    }
}
