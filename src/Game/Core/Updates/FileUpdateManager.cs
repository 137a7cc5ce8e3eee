namespace QuayMeadow.Game;

/// <summary>The resource files in use, and the servers that they belong to.</summary>
public static class FileUpdateManager
{
    public static SourceUrlConfig source_url_config { get; private set; } = new();
    public static string version_string { get; private set; } = "debug";

    /// <summary>This build is newer than the public server: it talks to the test server.</summary>
    public static bool is_test_server { get; private set; }

    public static void Init(SourceUrlConfig config) => source_url_config = config;
}
