using System.Globalization;
using System.Numerics;
using System.Xml.Linq;

namespace QuayMeadow.ContentBuilder;

/// <summary>A drawing turned into pixels: RGBA with straight alpha, row 0 at the top.</summary>
internal sealed class Picture
{
    public required string Name { get; init; }
    public required int Width { get; init; }
    public required int Height { get; init; }
    public required byte[] Pixels { get; init; }
    /// <summary>Of the whole drawing, in pixels.</summary>
    public required Vector2 Size { get; init; }
    /// <summary>Where these pixels lie in the whole drawing, from its lower left corner.</summary>
    public Vector2 Offset { get; init; }
    /// <summary>In the whole drawing, from 0,0 (lower left) to 1,1.</summary>
    public Vector2 Pivot { get; init; }
    /// <summary>Left, bottom, right and top border in pixels.</summary>
    public Vector4 Slice { get; init; }
    /// <summary>Pixels for one unit of the drawing.</summary>
    public float Scale { get; init; }
    /// <summary>Whether it is made to be laid side by side with itself.</summary>
    public bool Repeat { get; init; }

    /// <summary>Null, with the problem told, when it cannot be drawn.</summary>
    public static Picture? Read(Source source, Problems problems)
    {
        if (source.ReadXml(problems) is not { } root) return null;
        try
        {
            if (root.Descendants().FirstOrDefault(it => it.Name.LocalName == "text") is { } text)
                throw new ContentException("has a text, which every machine draws with another font: draw it as a path or put it into the layout", text);
            float scale = Numbers(root, "data-scale", 1) is [var s] ? s : 1;
            if (scale is <= 0 or > 8) throw new ContentException("data-scale must lie between 0 and 8", root);
            var (width, height) = (Length(root, "width"), Length(root, "height"));
            int w = (int)MathF.Ceiling(width * scale), h = (int)MathF.Ceiling(height * scale);
            if (w > AtlasPage.Limit || h > AtlasPage.Limit) throw new ContentException($"is larger than {AtlasPage.Limit} pixels", root);
            return new Picture
            {
                Name = source.Name, Width = w, Height = h, Size = new(w, h), Pixels = Renderer.Draw(source, w, h, scale), Scale = scale,
                Repeat = root.Attribute("data-repeat")?.Value == "true",
                Pivot = Numbers(root, "data-pivot", 2) is [var x, var y] ? new(x, y) : new(0.5f),
                Slice = Numbers(root, "data-slice", 4) is [var l, var b, var r, var t] ? Border(root, new Vector4(l, b, r, t), width, height) * scale : default,
            };
        }
        catch (ContentException error)
        {
            problems.Add(source.Label, error.Line, $"{source.Name} {error.Message}");
            return null;
        }
    }

    /// <summary>Without its empty rim, and ready to lie beside others.</summary>
    public Picture Trimmed()
    {
        var (x, y, width, height) = Slice == default ? PixelWork.Visible(Pixels, Width, Height) : (0, 0, Width, Height);
        var pixels = PixelWork.Cut(Pixels, Width, x, y, width, height);
        PixelWork.SpreadColour(pixels, width, height, 2 * AtlasPage.Rim);
        return new Picture
        {
            Name = Name, Width = width, Height = height, Pixels = pixels, Scale = Scale,
            Size = Size, Offset = new(x, Height - y - height), Pivot = Pivot, Slice = Slice,
        };
    }

    private static Vector4 Border(XElement root, Vector4 border, float width, float height) =>
        border.X + border.Z <= width && border.Y + border.W <= height ? border
            : throw new ContentException("has a data-slice wider than the picture", root);

    private static float Length(XElement root, string name) =>
        float.TryParse(root.Attribute(name)?.Value.Replace("px", ""), CultureInfo.InvariantCulture, out float length) && length > 0 ? length
            : throw new ContentException($"needs a {name} in pixels", root);

    private static float[]? Numbers(XElement root, string name, int count)
    {
        if (root.Attribute(name)?.Value is not { } text) return null;
        var parts = text.Split(',');
        var numbers = new float[parts.Length];
        for (int i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i])) parts = [];
        return parts.Length == count ? numbers : throw new ContentException($"{name} must be {count} numbers: \"{text}\"", root);
    }
}
