namespace QuayMeadow.Game.AssetBundles;

public static class Utility
{
    /// <summary>Which bundles the game reads: the same on every desktop.</summary>
    public static string GetPlatformName() => "Desktop";
}
