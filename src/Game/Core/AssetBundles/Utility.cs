namespace QuayMeadow.Game.AssetBundles;

public static class Utility
{
    /// <summary>The folder of this machine's bundles.</summary>
    public static string GetPlatformName() => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "OSX" : "Linux";
}
