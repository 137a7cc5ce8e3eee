namespace QuayMeadow.ContentBuilder;

/// <summary>Where the game looks for its files, below the output folder.</summary>
internal static class ContentFolders
{
    private static string Platform => OperatingSystem.IsWindows() ? "windows" : OperatingSystem.IsMacOS() ? "osx" : "linux";

    public static string Bundles => $"assetbundles/{Platform}/assets/";
}
