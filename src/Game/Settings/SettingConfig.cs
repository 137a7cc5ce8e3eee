/*
 * Gives all windows one shared palette, read through colorConfig at each access. Until Init has
 * loaded the asset, the colours are the default values of an empty ColorConfig.
 */
using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Game;

/// <summary>The colours in which every window tells whether there is enough of something.</summary>
public sealed class SettingConfig
{
    private ColorConfig colorConfig = new();

    public static SettingConfig Instance { get; } = new();

    public Colour GreyColor => colorConfig.GreyColor;
    public Colour LackColor => colorConfig.LackColor;
    public Colour FullColor => colorConfig.FullColor;
    public Colour OrderLackColor => colorConfig.OrderLackColor;
    public Colour PowerLackColor => colorConfig.PowerLackColor;
    public Colour PowerFullColor => colorConfig.PowerFullColor;

    /// <summary>
    /// If the load yields null, the palette held so far stays, so the colour properties always have
    /// an object to read from.
    /// </summary>
    public void Init() => colorConfig = AssetBundleManager.LoadAssetSync<ColorConfig>("config", "ColorConfig") ?? colorConfig;
}

/// <summary>See <see cref="SettingConfig"/>.</summary>
public sealed class ColorConfig
{
    public Colour GreyColor, LackColor, FullColor, OrderLackColor, PowerLackColor, PowerFullColor;
}
