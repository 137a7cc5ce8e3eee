using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Light on its way straight on, with the dust that dances in it.</summary>
public abstract class LaserStretch : LaserEffect
{
    /// <summary>Specks on each unit of its length.</summary>
    private const float DustRate = 2.2f;

    // its light falls on the mirrors at its ends; a long one leaves the rest of a hall in the dark
    private const float Beyond = 0.9f, Widest = 2.3f;

    public LineRenderer[] lines;
    public Particles dust;

    /// <summary>Between its ends, so that one sees where it passes.</summary>
    public PointLightComponent glow;

    protected void Lay(Vector2 start, Vector2 way)
    {
        Node.Position = new(start + way / 2, 0);
        // everything in it lies along the beam
        Node.Angle = MathF.Atan2(way.Y, way.X) * (180 / MathF.PI);
        float length = way.Length();
        foreach (var line in lines) line.Points = [new(-length / 2, 0), new(length / 2, 0)];
        dust.Area = dust.Area with { X = length };
        dust.Rate = DustRate * length;
        glow.point_light_radius = Math.Min(length / 2 / LightMask.UNIT + Beyond, Widest);
    }

    protected void SetRenderOrder(int order)
    {
        foreach (var line in lines) line.SortingOrder = order;
        dust.SortingOrder = order;
    }
}
