using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The lights of one kind that reach into the screen, as the shader wants them.</summary>
/// <param name="kind">as in the names of its values: "_PointLightNum"</param>
internal sealed class ShownLights(string kind)
{
    private readonly string[] names = [$"_{kind}LightNum", $"_{kind}LightColors", $"_{kind}LightPositions", $"_{kind}LightRadius", $"_{kind}LightIntensity"];
    private readonly float[] colors = new float[LightMask.MAX_LIGHT * 4], positions = new float[LightMask.MAX_LIGHT * 4];
    private readonly float[] radii = new float[LightMask.MAX_LIGHT], intensities = new float[LightMask.MAX_LIGHT];
    private int count;

    public void Clear() => count = 0;

    /// <summary>Where there are too many, the smallest go out.</summary>
    /// <param name="at">in pixels, like the radius</param>
    /// <returns>its place; -1 when it is not to be seen</returns>
    public int Add(Vector2 at, float radius, Colour color, float intensity)
    {
        var screen = CanvasScalerEx.screenSize;
        if (radius <= 0 || at.X < -radius || at.Y < -radius || at.X > screen.X + radius || at.Y > screen.Y + radius) return -1;
        int place = count < radii.Length ? count++ : SmallerThan(radius);
        if (place < 0) return -1;
        color.Vector.CopyTo(colors, place * 4);
        at.CopyTo(positions, place * 4);
        (radii[place], intensities[place]) = (radius, intensity);
        return place;
    }

    public void Tell(Material material)
    {
        material.Set(names[0], count);
        material.Set(names[1], colors);
        material.Set(names[2], positions);
        material.Set(names[3], radii);
        material.Set(names[4], intensities);
    }

    /// <summary>The smallest light of all, or -1 when even that is no smaller.</summary>
    private int SmallerThan(float radius)
    {
        int smallest = -1;
        for (int i = 0; i < radii.Length; i++)
        {
            if (radii[i] >= radius) continue;
            (smallest, radius) = (i, radii[i]);
        }
        return smallest;
    }
}
