/*
 * Puts atlas sprites into a SpriteRenderer. The static methods find or add the helper on the
 * renderer's node, and PictureHelper then remembers the names, waits for the atlas and calls Show.
 */
using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Game;

/// <summary>Shows sprites of an atlas on the map.</summary>
public sealed class SpriteRendererHelper : PictureHelper<SpriteRenderer>
{
    public SpriteRenderer? sprite => Widget;

    /// <summary>
    /// One helper stays on the node, so a repeated request meets the remembered names and only
    /// calls back.
    /// </summary>
    public static void s_SetSprite(SpriteRenderer targetImg, string atlas_name, string sprite_name, Action? callback, bool clear) =>
        targetImg.Node.GetOrAdd<SpriteRendererHelper>().SetSprite(atlas_name, sprite_name, callback, clear);

    public static void s_SetSprite(SpriteRenderer targetImg) => targetImg.Node.GetOrAdd<SpriteRendererHelper>().SetSprite();

    public void SetSprite(string atlas_name, string sprite_name, Action? callback, bool clear) => Request(atlas_name, sprite_name, callback, clear);

    /// <summary>Shows nothing.</summary>
    public void SetSprite() => Clear();

    protected override void Empty(SpriteRenderer widget) => widget.Sprite = null;

    /// <summary>
    /// Returning false holds back the callback, so callers hear nothing when the atlas is not
    /// loaded.
    /// </summary>
    protected override bool Show(SpriteRenderer? widget)
    {
        var picture = AssetBundleManager.LoadAssetSync<Sprite>(bundle_name!, asset_name!);
        // without its atlas the old picture stays
        if (AssetBundleManager.GetLoadedAssetBundle(bundle_name!, out _) == null) return false;
        widget?.Sprite = picture;
        return true;
    }
}
