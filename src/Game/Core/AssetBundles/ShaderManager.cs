/*
 * Loads two shared materials from the "shader" bundle once and keeps them; AssetBundleManager must
 * have its manifest before Init runs.
 */
using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Game;

/// <summary>Shared effects that patches may give to pictures.</summary>
public sealed class ShaderManager
{
    private bool inited;

    public static ShaderManager Instance { get; } = new();

    public Material? grey_color_shader_ { get; private set; }
    public Material? common_outline_ { get; private set; }

    public void Init()
    {
        if (inited) return;
        grey_color_shader_ = AssetBundleManager.LoadAssetSync<Material>("shader", "GreyColor");
        common_outline_ = AssetBundleManager.LoadAssetSync<Material>("shader", "CommonOutline");
        inited = true;
    }

    /// <summary>
    /// With the flag cleared, the next Init asks for both materials again.
    /// </summary>
    public void Destroy()
    {
        grey_color_shader_ = null;
        inited = false;
    }
}
