using System.Globalization;

namespace QuayMeadow.Engine;

/// <summary>The tags of marked-up text: b, i, size=n and color=#RRGGBB, #RRGGBBAA or a name, in any letter case.</summary>
public static class Markup
{
    // invisible, and keeps what looks like a tag from being one
    private const string joiner = "\u2060";
    private const float largest = 300;

    /// <summary>The same words for the eye, without effect as tags: for all that players have written.</summary>
    public static string Plain(string text) => text.Replace("<", "<" + joiner, StringComparison.Ordinal);

    /// <summary>Finds where the first letters of a text end. Tags do not count and stay whole.</summary>
    /// <returns>how many letters there are up to there</returns>
    internal static int Count(string text, int most, out int end)
    {
        int letters = 0;
        for (end = 0; end < text.Length;)
        {
            int tag = ReadTag(text.AsSpan(end), out _);
            if (tag == 0 && letters++ >= most) return most;
            end += tag > 0 ? tag : char.IsSurrogatePair(text, end) ? 2 : 1;
        }
        return letters;
    }

    /// <summary>Reads the tag at the start of the text.</summary>
    /// <returns>its length, or 0 when there is none</returns>
    internal static int ReadTag(ReadOnlySpan<char> text, out Tag tag)
    {
        tag = default;
        if (text[0] != '<') return 0;
        int end = text.IndexOf('>');
        if (end < 2) return 0;
        var name = text[1..end];
        var value = ReadOnlySpan<char>.Empty;
        if (name[0] == '/')
        {
            tag.Closes = true;
            name = name[1..];
        }
        else if (name.IndexOf('=') is > 0 and var equals)
        {
            value = name[(equals + 1)..];
            name = name[..equals];
        }
        if (Is(name, "b")) tag.Kind = TagKind.Bold;
        else if (Is(name, "i")) tag.Kind = TagKind.Italic;
        else if (Is(name, "size")) tag.Kind = TagKind.Size;
        else if (Is(name, "color")) tag.Kind = TagKind.Colour;
        else return 0;
        bool sound = tag.Closes || tag.Kind switch
        {
            TagKind.Size => float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out tag.Size) && tag.Size is > 0 and <= largest,
            TagKind.Colour => Colour.TryParse(value, out tag.Colour),
            _ => value.IsEmpty,
        };
        return sound ? end + 1 : 0;
    }

    private static bool Is(ReadOnlySpan<char> name, string tag) => name.Equals(tag, StringComparison.OrdinalIgnoreCase);
}

internal enum TagKind { Bold, Italic, Size, Colour }

internal struct Tag
{
    public TagKind Kind;
    /// <summary>Whether it ends another one.</summary>
    public bool Closes;
    /// <summary>Whether another one has ended it.</summary>
    public bool Closed;
    public float Size;
    public Colour Colour;
    public int Ink;
}
