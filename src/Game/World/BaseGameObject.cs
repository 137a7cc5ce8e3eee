using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Something that stands on the map.</summary>
public class BaseGameObject : Component
{
    /// <summary>The middle of the ground that it stands on.</summary>
    public virtual Vector3 GetBaseWorldPos() => Node.Position;

    /// <summary>Where the signs over it are anchored.</summary>
    public virtual Vector3 GetHUDWorldPosition()
    {
        List<ObjHudNode> anchors = [];
        Node.InChildren(anchors, inactive: true);
        return anchors.Count > 0 ? anchors[0].Node.Position : GetBaseWorldPos();
    }

    /// <summary>Its place on the canvas.</summary>
    /// <param name="adjust">keep away from the upper edge, but never sink below its ground</param>
    /// <param name="is_base">of its ground instead of its signs</param>
    /// <param name="adjust_pixel">canvas units to keep free at the upper edge</param>
    public Vector3 GetUIPosition(bool adjust, bool is_base, int adjust_pixel)
    {
        var ui = GUIManager.Instance;
        if (!ui.IsInit) return default;
        var place = ui.WorldPosToUIPos(is_base ? GetBaseWorldPos() : GetHUDWorldPosition());
        float limit = ui.canvasScaler.height / 2 - adjust_pixel;
        if (adjust && place.Y > limit) place.Y = Math.Max(limit, ui.WorldPosToUIPos(GetBaseWorldPos()).Y);
        return place;
    }
}
