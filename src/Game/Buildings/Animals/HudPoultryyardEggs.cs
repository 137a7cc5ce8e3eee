namespace QuayMeadow.Game;

/// <summary>Says that eggs lie in a yard. A tap on it collects them.</summary>
public sealed class HudPoultryyardEggs : hud_object_info
{
    /// <summary>There is no room for another egg.</summary>
    public Node lbl_max_text;

    public static HudPoultryyardEggs? Show(BaseGameObject yard) => HangOver<HudPoultryyardEggs>("hud_poultryyard_eggs", yard);

    public void SetFull(bool full) => lbl_max_text.Active = full;
}
