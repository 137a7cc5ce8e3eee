using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>
/// A solid thing among the pictures of the world, seen from above at a slant. It lies in their order, and its own faces hide each other.
/// </summary>
public sealed class Mesh3D : Drawable
{
    /// <param name="Number">in the mesh</param>
    private readonly record struct SeenFace(Vector2 A, Vector2 B, Vector2 C, Vector2 D, Colour Colour, int Number);

    /// <summary>Where it comes from: the upper left, before the picture.</summary>
    private static readonly Vector3 light = Vector3.Normalize(new(-0.5f, 0.8f, -0.45f));

    private Mesh? shown;
    private Vector3 shownEuler;
    private float shownSlant;
    private Vector3[] turned = [];
    private SeenFace[] faces = [];
    private float[] depths = [];
    // how many of the faces that are seen meet at an edge
    private int[] meetings = [];
    private int seen;
    private RectF bounds;

    public Mesh? Mesh { get; set; }
    /// <summary>Degrees around the axes to the right, up and ahead. 0 looks away from the viewer, 90 to the right.</summary>
    public Vector3 Euler { get; set; }
    /// <summary>Degrees from which one looks down on it: at 30 the sea appears half as deep as wide.</summary>
    public float Slant { get; set; } = 30;

    internal override void Draw(Painter painter)
    {
        if (Mesh == null) return;
        if (shown != Mesh || shownEuler != Euler || shownSlant != Slant) Turn(Mesh);
        if (!bounds.Around(painter.World).Overlaps(painter.View)) return;
        float pixel = 1 / (painter.PixelsPerUnit * MathF.Sqrt(Math.Abs(painter.World.GetDeterminant())));
        Span<Vector2> corners = stackalloc Vector2[4];
        for (int i = 0; i < seen; i++)
        {
            ref readonly var face = ref faces[i];
            (corners[0], corners[1], corners[2], corners[3]) = (face.A, face.B, face.C, face.D);
            var colour = face.Colour * Colour;
            uint full = painter.Pack(colour), clear = painter.Pack(colour.WithAlpha(0));
            Paint(painter, corners, [full, full, full, full]);
            for (int side = 0; side < 4; side++)
            {
                Vector2 from = corners[side], to = corners[(side + 1) % 4], way = to - from;
                if (meetings[Mesh.Edges[face.Number * 4 + side]] != 1 || way == default) continue;
                // the outline fades within a pixel: else it would have steps
                var outwards = new Vector2(way.Y, -way.X) * (pixel / way.Length());
                Paint(painter, [from, to, to + outwards, from + outwards], [full, full, clear, clear]);
            }
        }
    }

    private static void Paint(Painter painter, ReadOnlySpan<Vector2> corners, ReadOnlySpan<uint> colours)
    {
        Span<Vector2> uvs = stackalloc Vector2[4];
        uvs.Fill(new(0.5f));
        painter.Corners(Texture.White, corners, uvs, colours);
    }

    private protected override void CopyState(Component source)
    {
        base.CopyState(source);
        var from = (Mesh3D)source;
        (Mesh, Euler, Slant) = (from.Mesh, from.Euler, from.Slant);
    }

    /// <summary>Works out which faces can be seen, how bright they are, and draws near ones last.</summary>
    private void Turn(Mesh mesh)
    {
        if (shown != mesh)
        {
            (turned, faces, depths) = (new Vector3[mesh.Corners.Length], new SeenFace[mesh.Faces.Length], new float[mesh.Faces.Length]);
            meetings = new int[mesh.Edges.Length];
        }
        (shown, shownEuler, shownSlant) = (mesh, Euler, Slant);
        var (pitch, yaw, roll, slant) = (Angle(Euler.X), Angle(Euler.Y), Angle(Euler.Z), Angle(Slant));
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        for (int i = 0; i < turned.Length; i++)
        {
            var at = mesh.Corners[i];
            (at.X, at.Y) = Around(at.X, at.Y, roll);
            (at.Z, at.Y) = Around(at.Z, at.Y, pitch);
            (at.Z, at.X) = Around(at.Z, at.X, yaw);
            (at.Z, at.Y) = Around(at.Z, at.Y, slant);
            turned[i] = at;
            var flat = new Vector2(at.X, at.Y);
            (low, high) = (Vector2.Min(low, flat), Vector2.Max(high, flat));
        }
        bounds = new RectF(low.X, low.Y, high.X - low.X, high.Y - low.Y);

        seen = 0;
        Array.Clear(meetings);
        for (int i = 0; i < mesh.Faces.Length; i++)
        {
            var face = mesh.Faces[i];
            var (a, b, c, d) = (turned[face.A], turned[face.B], turned[face.C], turned[face.D]);
            // depth runs away from the viewer: this points into the thing
            var inwards = d == c ? Vector3.Cross(b - a, c - a) : Vector3.Cross(c - a, d - b);
            if (inwards.Z <= 0) continue;
            float bright = 0.92f + 0.18f * Math.Max(0, Vector3.Dot(Vector3.Normalize(-inwards), light));
            var colour = face.Colour with { R = face.Colour.R * bright, G = face.Colour.G * bright, B = face.Colour.B * bright };
            foreach (int edge in mesh.Edges.AsSpan(i * 4, 4)) meetings[edge]++;
            faces[seen] = new(Flat(a), Flat(b), Flat(c), Flat(d), colour, i);
            depths[seen++] = -(a.Z + b.Z + c.Z + d.Z);
        }
        depths.AsSpan(0, seen).Sort(faces.AsSpan(0, seen));
    }

    private static Vector2 Flat(Vector3 at) => new(at.X, at.Y);

    private static (float Sin, float Cos) Angle(float degrees) => MathF.SinCos(degrees * MathF.PI / 180);

    private static (float, float) Around(float x, float y, (float Sin, float Cos) by) => (x * by.Cos - y * by.Sin, x * by.Sin + y * by.Cos);
}
