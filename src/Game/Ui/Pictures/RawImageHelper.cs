/*
 * Puts textures into a RawImage for PictureHelper, and switches its alpha along with them. Request
 * remembers the names and leads to Show once the bundle is there.
 */
using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Game;

/// <summary>Shows textures of bundles. A widget without one is transparent.</summary>
public sealed class RawImageHelper : PictureHelper<RawImage>
{
    public static readonly Colour Alpha_color = new(1, 1, 1, 0), Normal_color = new(1, 1, 1, 1);

    public RawImage? rawImage => Widget;

    public void SetTexture(string b_name, string a_name, Action? callback, bool clear) => Request(b_name, a_name, callback, clear);

    /// <summary>Shows nothing.</summary>
    public void SetTexture()
    {
        Clear();
        // Clear drops only texture and names. Alpha 0 also tells the next Show that it may make
        // the widget visible again.
        rawImage?.Colour = Alpha_color;
    }

    protected override void Empty(RawImage widget) => widget.Texture = null;

    /// <summary>
    /// Without a texture alpha 1 becomes 0, with one 0 becomes 1, and 0.5 stays 0.5 in both cases.
    /// </summary>
    protected override bool Show(RawImage? widget)
    {
        var texture = AssetBundleManager.LoadAssetSync<Texture>(bundle_name!, asset_name!);
        if (widget == null) return true;
        widget.Texture = texture;
        // any other transparency is the owner's
        if (texture == null && widget.Colour.A == 1) widget.Colour = Alpha_color;
        else if (texture != null && widget.Colour.A == 0) widget.Colour = Normal_color;
        return true;
    }
}
