using System.Numerics;
using QuayMeadow.Engine;

namespace QuayMeadow.Gallery.Test;

/// <summary>A thin line from point to point.</summary>
public sealed class GridRenderer : Component
{
    private const float Width = 0.05f;

    private LineRenderer? line_renderer;

    /// <param name="vertices">in the node's own space; how deep they lie makes no difference</param>
    public void SetVertices(List<Vector3> vertices, Colour color, int sorting_order)
    {
        line_renderer ??= Node.GetOrAdd<LineRenderer>();
        (line_renderer.Width, line_renderer.SortingOrder) = (Width, sorting_order);
        line_renderer.Points = [.. vertices.Select(static it => new Vector2(it.X, it.Y))];
        SetColor(color);
    }

    public void SetColor(Colour color) => line_renderer?.Colour = color;
}
