/*
 * Carries the visual state of a map object; code elsewhere, subclasses included, can read the
 * style and the order values but not set them, since their setters are private to BaseGameObject.
 */
namespace QuayMeadow.Game;

/// <summary>
/// Numbering starts at 1, so a style that was never set holds 0, which is none of these names.
/// </summary>
public enum OBJ_RENDER_STYLE { NORMAL = 1, HIGHLIGHTED = 2, TRANSPARENT = 3, FADE_IN_FADE_OUT = 4, FADE_IN_FADE_OUT_DARK = 5 }

// How it looks.
public partial class BaseGameObject
{
    public static readonly Colour HIGHLIGHT_GREEN = new(0, 0.9f, 0, 0.8f), HIGHLIGHT_YELLOW = new(1, 0.9f, 0, 0.8f), HIGHLIGHT_RED = new(0.9f, 0, 0, 0.8f);

    public OBJ_RENDER_STYLE render_style { get; private set; }
    public int render_order { get; private set; }
    public int childOrderCount { get; private set; }
    public bool IsHideModel => throw new NotImplementedException();

    /// <summary>
    /// Leaving out highlight_color passes default(Colour), not one of the HIGHLIGHT_ colours.
    /// </summary>
    public void SetRenderStyle(OBJ_RENDER_STYLE style, Colour highlight_color = default, bool _needFade = false) => throw new NotImplementedException();

    /// <returns>how many orders more its parts take</returns>
    public int SetRenderSortingOrder(int order) => throw new NotImplementedException();
    public void SetHideModel(bool hide) => throw new NotImplementedException();
    public void PlayDownAnimation() => throw new NotImplementedException();
    public void PlayUpAnimation() => throw new NotImplementedException();
    public void SetBombEffect() => throw new NotImplementedException();
    public void HideBombEffect() => throw new NotImplementedException();
}
