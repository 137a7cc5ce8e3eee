using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A light that shines one way only, such as a lighthouse's. It turns and stretches with its node.</summary>
public sealed class FanLight : Component
{
    /// <summary>All that shine, whether the map is dark or not.</summary>
    internal static HashSet<FanLight> Shining { get; } = [];

    /// <summary>Its alpha counts like the intensity.</summary>
    public Colour color = new(1, 1, 1, 0.5f);

    /// <summary>Like the offset in lengths of <see cref="LightMask.UNIT"/>.</summary>
    public float radius = 5;
    public Vector2 offset;

    /// <summary>Degrees: 0 is to the right, 90 upwards.</summary>
    public float direction = 90;

    /// <summary>Degrees from one edge to the other.</summary>
    public float angle = 60;
    public float intensity = 1;

    /// <summary>Its middle, out to where it ends, in the world.</summary>
    public Vector2 Way
    {
        get
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(direction));
            return (Node.ToWorld(new(cos, sin)) - Node.ToWorld(default)) * radius * LightMask.UNIT;
        }
    }

    protected override void OnEnable() => Shining.Add(this);
    protected override void OnDisable() => Shining.Remove(this);
}
