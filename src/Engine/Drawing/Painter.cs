using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>Turns what drawables show into quads, with the colours, places and clips that they inherit.</summary>
internal sealed class Painter
{
    /// <summary>Effect byte of a quad that is larger than its picture.</summary>
    private const uint Wider = 0xff;

    private readonly QuadBuffer quads = new();
    private Material? material;
    private PlainLook look;
    private Camera camera = null!;
    private int clip;
    private RectF whole;
    private float alpha, rim;
    private bool keepsPictures;

    public ReadOnlySpan<Vertex> Vertices => quads.Vertices;
    public ReadOnlySpan<Run> Runs => quads.Runs;

    /// <summary>From the drawable's own space to the world's.</summary>
    public Matrix3x2 World;

    /// <summary>The part of the world that can be seen, by the camera and through the clip.</summary>
    public RectF View { get; private set; }

    /// <summary>Lower left corner of the picture, in the world.</summary>
    public Vector2 Corner => new(whole.X, whole.Y);

    /// <summary>Framebuffer pixels for one unit of the world.</summary>
    public float PixelsPerUnit { get; private set; }

    public void Begin()
    {
        quads.Clear();
        clip = -1;
    }

    public void End() => quads.Finish();

    /// <param name="by">the camera of what follows</param>
    /// <param name="clipIndex">0 for none</param>
    /// <param name="clipArea">in the world</param>
    public void Use(Camera by, int clipIndex, in RectF clipArea)
    {
        if (clip == clipIndex && camera == by) return;
        camera = by;
        clip = clipIndex;
        whole = by.View;
        View = clip == 0 ? whole : whole.Intersect(clipArea);
        PixelsPerUnit = by.PixelHeight / (2 * by.Size);
    }

    /// <param name="drawable">what draws next</param>
    /// <param name="fade">from the nodes above it</param>
    /// <param name="keeps">whether its pictures are to stay at hand</param>
    public void Begin(Drawable drawable, float fade, bool keeps)
    {
        World = drawable.Node.World;
        alpha = fade;
        keepsPictures = keeps;
        look = drawable.Material?.Look ?? PlainLook.Normal;
        material = drawable.Material is { } own && own.Program != ShaderProgram.Plain ? own : null;
        rim = material?.Program.Rim ?? 0;
    }

    /// <summary>The colour as the vertices carry it, with the fade from above and the material's tint.</summary>
    public uint Pack(Colour colour) => Tint(colour).Packed;

    private Colour Tint(Colour colour)
    {
        if (!look.IsNormal) colour = look.Tint(colour);
        return alpha == 1 ? colour : colour.WithAlpha(colour.A * alpha);
    }

    /// <param name="area">in the drawable's own space</param>
    /// <param name="part">where this quad lies in the whole picture, 0 to 1: for programs that run across it</param>
    /// <param name="alone">whether this is all that is seen of the picture, so that programs may draw around it</param>
    public void Quad(Texture texture, in RectF area, in RectF uv, uint colour, in RectF part, bool alone = false)
    {
        if (texture.Part is { } lies && !texture.Repeat)
        {
            lies.Crop(area, uv, out var seen, out var there);
            Quad(lies.Texture, seen, there, colour, part, alone);
            return;
        }
        if (rim == 0 || !alone)
        {
            Put(texture, area, uv, colour, part, look.Effect);
            return;
        }
        float x = rim / texture.Width * MathF.Sign(uv.Width), y = rim / texture.Height;
        var wider = new RectF(uv.X - x, uv.Y - y, uv.Width + 2 * x, uv.Height + 2 * y);
        Put(texture, wider.Mapped(uv, area), wider, colour, RectF.Unit, Wider);
    }

    public void Quad(Texture texture, in RectF area, in RectF uv, uint colour) => Quad(texture, area, uv, colour, RectF.Unit, true);

    private void Put(Texture texture, in RectF area, in RectF uv, uint colour, in RectF part, uint effect)
    {
        var quad = quads.Next();
        Vector2 right = new(World.M11, World.M12), up = new(World.M21, World.M22);
        var origin = right * area.X + up * area.Y + new Vector2(World.M31, World.M32);
        right *= area.Width;
        up *= area.Height;
        uint left = Byte(part.X) << 16, low = Byte(part.Y) << 24, east = Byte(part.Right) << 16, high = Byte(part.Top) << 24;
        quad[0] = new Vertex(origin, new(uv.X, uv.Y), colour, effect | left | low);
        quad[1] = new Vertex(origin + right, new(uv.Right, uv.Y), colour, effect | east | low);
        quad[2] = new Vertex(origin + right + up, new(uv.Right, uv.Top), colour, effect | east | high);
        quad[3] = new Vertex(origin + up, new(uv.X, uv.Top), colour, effect | left | high);
        Place(texture);
    }

    /// <summary>Four free corners in the drawable's own space; a triangle repeats its last one.</summary>
    public void Corners(Texture texture, ReadOnlySpan<Vector2> corners, ReadOnlySpan<Vector2> uvs, ReadOnlySpan<uint> colours)
    {
        var quad = quads.Next();
        for (int i = 0; i < 4; i++)
        {
            uint part = material == null ? 0 : PartAt(uvs[i]);
            quad[i] = new Vertex(Vector2.Transform(corners[i], World), uvs[i], colours[i], look.Effect | part);
        }
        Place(texture);
    }

    /// <summary>Many quads that lie ready. They join their neighbours as if they were one.</summary>
    /// <param name="corners">in the drawable's own space</param>
    /// <param name="area">all of it, in the world</param>
    public void Surface(Texture texture, ReadOnlySpan<Vertex> corners, Colour colour, in RectF area)
    {
        var surface = quads.Next(corners.Length / 4);
        corners.CopyTo(surface);
        var tint = Tint(colour);
        bool moved = !World.IsIdentity, tinted = tint != Colour.White;
        if (moved || tinted || look.Effect != 0)
        {
            foreach (ref var corner in surface)
            {
                if (moved) corner.Position = Vector2.Transform(corner.Position, World);
                if (tinted) corner.Colour = (Colour.Unpack(corner.Colour) * tint).Packed;
                corner.Effect |= look.Effect;
            }
        }
        quads.Place(RunOf(texture), corners.Length / 4, area, whole);
    }

    /// <summary>Effect bytes that tell programs where a corner lies in the whole picture.</summary>
    public static uint PartAt(Vector2 uv) => Byte(uv.X) << 16 | Byte(uv.Y) << 24;

    private static uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * 255 + 0.5f);

    private void Place(Texture texture) => quads.Place(RunOf(texture), whole);

    private Run RunOf(Texture texture)
    {
        if (keepsPictures) texture.IsKept = true;
        return new() { Texture = texture, Material = material, Clip = clip, Camera = camera };
    }
}
