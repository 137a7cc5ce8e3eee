using System.Numerics;
using QuayMeadow.Engine;

namespace QuayMeadow.Gallery.Test;

/// <summary>A thin circle that lies on the ground.</summary>
public sealed class CircleRenderer : Component
{
    private const float Width = 0.05f;

    private LineRenderer line_renderer = null!;

    public void Init(Material line_mat)
    {
        line_renderer = Node.GetOrAdd<LineRenderer>();
        (line_renderer.Material, line_renderer.Width, line_renderer.Enabled) = (line_mat, Width, false);
    }

    public void SetColor(Colour color) => line_renderer.Colour = color;

    /// <param name="center">its third part leads away from who looks, which is up on the screen</param>
    /// <param name="segement_count">corners</param>
    public void SetCircle(Vector3 center, float radius, int segement_count)
    {
        line_renderer.Enabled = true;
        line_renderer.Points = [.. Enumerable.Range(0, segement_count + 1).Select(it =>
        {
            var (sin, cos) = MathF.SinCos(it % segement_count * MathF.Tau / segement_count);
            return new Vector2(center.X + sin * radius, center.Y + center.Z + cos * radius);
        })];
    }
}
