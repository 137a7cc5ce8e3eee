using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>A band along two or more points. It closes neatly when the last is the first again.</summary>
public sealed class LineRenderer : Drawable
{
    private const float SharpestCorner = 0.35f;

    /// <summary>In the node's own space.</summary>
    public Vector2[] Points { get; set; } = [];
    public float Width { get; set; } = 0.05f;
    /// <summary>Runs along the line: again and again when it repeats, else once.</summary>
    public Texture? Texture { get; set; }

    internal override void Draw(Painter painter)
    {
        if (Points.Length < 2) return;
        var texture = Texture ?? Texture.White;
        float length = 0;
        for (int i = 1; i < Points.Length; i++) length += Vector2.Distance(Points[i - 1], Points[i]);
        if (length <= 0) return;
        float share = texture.Repeat ? texture.Height / (Width * texture.Width) : 1 / length, along = 0;
        uint colour = painter.Pack(Colour);
        Span<uint> colours = [colour, colour, colour, colour];
        Span<Vector2> corners = stackalloc Vector2[4], uvs = stackalloc Vector2[4];
        var side = Side(0);
        for (int i = 1; i < Points.Length; i++)
        {
            corners[0] = Points[i - 1] - side;
            corners[3] = Points[i - 1] + side;
            uvs[0] = new(along * share, 0);
            uvs[3] = new(along * share, 1);
            along += Vector2.Distance(Points[i - 1], Points[i]);
            side = Side(i);
            corners[1] = Points[i] - side;
            corners[2] = Points[i] + side;
            (uvs[1], uvs[2]) = (new(along * share, 0), new(along * share, 1));
            painter.Corners(texture, corners, uvs, colours);
        }
    }

    private protected override void CopyState(Component source)
    {
        base.CopyState(source);
        var from = (LineRenderer)source;
        Points = from.Points;
        Width = from.Width;
        Texture = from.Texture;
    }

    /// <summary>From a point of the line to the band's left edge, so that both neighbours meet there.</summary>
    private Vector2 Side(int at)
    {
        int last = Points.Length - 1;
        bool closed = Points[0] == Points[last];
        var before = Left(at > 0 ? at - 1 : closed ? last - 1 : 0);
        var after = Left(at < last ? at : closed ? 0 : last - 1);
        var middle = before + after;
        if (middle.LengthSquared() < 1e-6f) return after * (Width / 2);
        middle = Vector2.Normalize(middle);
        return middle * (Width / 2 / Math.Max(SharpestCorner, Vector2.Dot(middle, after)));
    }

    /// <summary>To the left of the piece that begins at a point.</summary>
    private Vector2 Left(int from)
    {
        var way = Points[from + 1] - Points[from];
        return way == Vector2.Zero ? way : Vector2.Normalize(new Vector2(-way.Y, way.X));
    }
}
