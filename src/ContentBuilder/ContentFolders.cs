using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.ContentBuilder;

/// <summary>Where the game looks for its files, below the output folder.</summary>
internal static class ContentFolders
{
    public static string Bundles => $"assetbundles/{Utility.GetPlatformName().ToLowerInvariant()}/assets/";
}
