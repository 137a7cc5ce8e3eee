/*
 * Paints the share of a sprite that a hand turning clockwise from the top has swept, as a fan of
 * thin quads around the centre of the area. Draw walks the turn in 32nds, has Rim find where the
 * hand meets the visible part, and maps each corner into the texture by its place there.
 */
using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>A part of a picture as a clock hand uncovers it, from the top.</summary>
internal static class RingFill
{
    private const int Steps = 32;

    public static void Draw(Painter painter, Sprite sprite, RectF area, uint colour, float amount)
    {
        sprite.Crop(area, RectF.Unit, out var seen, out var uv);
        Span<Vector2> corners = stackalloc Vector2[4], uvs = stackalloc Vector2[4];
        ReadOnlySpan<uint> colours = [colour, colour, colour, colour];
        float end = amount * Steps;
        for (float step = 0; step < end; step++)
        {
            corners[0] = area.Centre;
            corners[1] = Rim(area, seen, step / Steps);
            // The last wedge ends at the amount: 0.3 gives an end of 9.6, so the tenth runs from 9
            // to 9.6. Doubling the corner makes a triangle of the quad.
            corners[2] = corners[3] = Rim(area, seen, Math.Min(step + 1, end) / Steps);
            for (int i = 0; i < 4; i++)
                uvs[i] = new Vector2(uv.X + (corners[i].X - seen.X) / seen.Width * uv.Width, uv.Y + (corners[i].Y - seen.Y) / seen.Height * uv.Height);
            painter.Corners(sprite.Texture, corners, uvs, colours);
        }
    }

    /// <summary>Where the hand leaves the visible part.</summary>
    private static Vector2 Rim(RectF area, RectF seen, float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        var centre = area.Centre;
        var hand = new Vector2(sin * area.Width, cos * area.Height);
        float reach = float.MaxValue;
        // The nearer of the two edges stops the hand; a hand along an axis never meets the other
        // pair, and would divide by zero.
        if (hand.X != 0) reach = Math.Min(reach, ((hand.X > 0 ? seen.Right : seen.X) - centre.X) / hand.X);
        if (hand.Y != 0) reach = Math.Min(reach, ((hand.Y > 0 ? seen.Top : seen.Y) - centre.Y) / hand.Y);
        return centre + hand * reach;
    }
}
