namespace QuayMeadow.Game;

/// <summary>Says that a statue has something new to wear.</summary>
public sealed class HudTrimming : hud_object_info
{
    private const string Asset = "hud_trimming";

    protected override bool IsKeptBelowMenu => true;

    public static HudTrimming? Show(BaseGameObject target)
    {
        var mark = Take<HudTrimming>(Asset, GUIManager.Instance.HUDController.MapSigns);
        mark?.HangOver(target);
        return mark;
    }

    public override void Hide() => Fold();

    // the statue may be carried about
    protected override void OnLateUpdate() => UpdatePosition();
}
