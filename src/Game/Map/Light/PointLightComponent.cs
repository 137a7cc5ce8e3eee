using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A lamp, a glowing thing, or whoever carries a light. It shows on dark maps.</summary>
public sealed class PointLightComponent : Component
{
    /// <summary>All that shine, whether the map is dark or not.</summary>
    internal static HashSet<PointLightComponent> Shining { get; } = [];

    /// <summary>Its alpha counts like the intensity.</summary>
    public Colour point_light_color = new(1, 1, 1, 0.5f);

    /// <summary>Like the offset in lengths of <see cref="LightMask.UNIT"/>.</summary>
    public float point_light_radius = 5;
    public Vector2 pos_offset;
    public float point_light_intensity = 1;

    protected override void OnEnable() => Shining.Add(this);
    protected override void OnDisable() => Shining.Remove(this);
}
