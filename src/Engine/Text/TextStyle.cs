using System.Numerics;

namespace QuayMeadow.Engine;

public enum FontWeight { Medium, Bold, Black }

/// <summary>How a text is set. Colours are no part of it, so a text that fades or changes colour is not laid out again.</summary>
public record struct TextStyle()
{
    public FontWeight Weight { get; set; } = FontWeight.Bold;

    /// <summary>Height of the letters' em in canvas units.</summary>
    public float Size { get; set; } = 30;

    /// <summary>How far the outline stands out around the letters, in canvas units; 0 for none.</summary>
    public float OutlineWidth { get; set; }

    /// <summary>Where the text sits in its box, from 0,0 (lower left) to 1,1 (upper right).</summary>
    public Vector2 Align { get; set; } = new(0.5f);

    /// <summary>Breaks lines at the box's width; else they run past it.</summary>
    public bool Wrap { get; set; } = true;

    /// <summary>Leaves out the lines that do not fit the box's height; else they run past it.</summary>
    public bool Cut { get; set; }

    /// <summary>Distance of the lines as a multiple of the font's own.</summary>
    public float LineSpacing { get; set; } = 1;

    /// <summary>Whether tags are obeyed; else they are shown like any text.</summary>
    public bool Rich { get; set; } = true;
}
