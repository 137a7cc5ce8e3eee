/*
 * Puts sprites into an Image for PictureHelper, which remembers the names, waits for the bundle
 * and then calls Show.
 */
using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Game;

/// <summary>Shows sprites of bundles in an image.</summary>
public sealed class ImageHelper : PictureHelper<Image>
{
    public Image? image => Widget;

    public void SetSprite(string bundle_name, string sprite_name, Action? callback, bool clear) => Request(bundle_name, sprite_name, callback, clear);

    /// <summary>Shows nothing.</summary>
    public void SetSprite() => Clear();

    protected override void Empty(Image widget) => widget.Sprite = null;

    protected override bool Show(Image? widget)
    {
        // Reads the names remembered now, so a late download for an older request still shows the
        // latest one.
        var sprite = AssetBundleManager.LoadAssetSync<Sprite>(bundle_name!, asset_name!);
        widget?.Sprite = sprite;
        return true;
    }
}
