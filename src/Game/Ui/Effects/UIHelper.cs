using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Sizes of texts, for lists whose cells differ.</summary>
public static class UIHelper
{
    /// <summary>The height in canvas units that a text needs in a widget of this style.</summary>
    /// <param name="targetText">gives the style</param>
    /// <param name="value">the text</param>
    /// <param name="x">the width that it has</param>
    /// <param name="y">the height that it would like; a text that needs more gets more</param>
    public static float GetTextGeneratorHeight(Label targetText, string value, float x, float y) => targetText.HeightOf(value, x);

    /// <inheritdoc cref="GetTextGeneratorHeight(Label, string, float, float)"/>
    public static float GetTextGeneratorHeight(Label targetText, string value, Vector2 extents) =>
        GetTextGeneratorHeight(targetText, value, extents.X, extents.Y);
}
