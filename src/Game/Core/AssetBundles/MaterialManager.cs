/*
 * Loads ten shared materials from the "material" bundle and keeps them on one instance for the
 * rest of the game. Init fills the properties by way of AssetBundleManager, which needs its
 * manifest first: without it LoadAssetBundle returns before it opens anything.
 */
using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Game;

/// <summary>The looks that pictures of the map and the windows share. Who changes a value for one picture copies the material first.</summary>
public sealed class MaterialManager
{
    /// <summary>
    /// Set once all the loads have been tried, whether or not they gave a material, so a later Init
    /// does nothing until Destroy clears it.
    /// </summary>
    private bool inited;

    public static MaterialManager Instance { get; } = new();

    public Material? model_normal { get; private set; }
    public Material? model_highlight { get; private set; }
    public Material? model_fade { get; private set; }
    public Material? model_fade_dark { get; private set; }
    public Material? model_grey { get; private set; }
    public Material? ui_grey { get; private set; }
    public Material? ui_flash { get; private set; }
    public Material? mat_CommonSpotlight { get; private set; }
    public Material? ui_pureColor { get; private set; }
    public Material? ui_slider_grey { get; private set; }

    public void Init()
    {
        if (inited) return;
        model_normal = LoadMaterialImpl("mat_model_normal");
        model_highlight = LoadMaterialImpl("mat_model_highlight");
        model_fade = LoadMaterialImpl("mat_model_fade");
        model_fade_dark = LoadMaterialImpl("mat_model_fade_dark");
        model_grey = LoadMaterialImpl("mat_model_grey");
        ui_grey = LoadMaterialImpl("mat_ui_grey");
        ui_flash = LoadMaterialImpl("mat_ui_flash");
        mat_CommonSpotlight = LoadMaterialImpl("mat_CommonSpotlight");
        ui_pureColor = LoadMaterialImpl("mat_ui_pureColor");
        ui_slider_grey = LoadMaterialImpl("mat_ui_slider_grey");
        inited = true;
    }

    /// <summary>
    /// Clearing the flag is what lets the next Init load the materials again.
    /// </summary>
    public void Destroy()
    {
        inited = false;
        model_highlight = model_fade = model_normal = null;
    }

    /// <summary>
    /// Null, with an error in the log, when the bundle cannot be had. The first call opens the
    /// bundle, and each later one adds to its m_ReferencedCount.
    /// </summary>
    public Material? LoadMaterialImpl(string asset_name) => AssetBundleManager.LoadAssetSync<Material>("material", asset_name);
}
