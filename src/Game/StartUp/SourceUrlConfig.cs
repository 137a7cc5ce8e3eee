namespace QuayMeadow.Game;

/// <summary>The servers that this build of the game knows.</summary>
public sealed record SourceUrlConfig
{
    public ServerConfig test_server { get; init; } = new();
    public ServerConfig google_play_server { get; init; } = new();
    public ServerConfig android_cn_server { get; init; } = new();
    public ServerConfig appstore_server { get; init; } = new();
    public ServerConfig appstore_server_cn { get; init; } = new();

    /// <summary>More servers for developers to choose from.</summary>
    public ServerConfig[] debug_servers { get; init; } = [];

    public SourceServerUrlConfig googleplaySourceConfig { get; init; } = new();
    public SourceServerUrlConfig androidCnSourceConfig { get; init; } = new();
    public SourceServerUrlConfig appstoreSourceConfig { get; init; } = new();
    public SourceServerUrlConfig appstoreCnSourceConfig { get; init; } = new();
    public SourceServerUrlConfig testAndroidSourceConfig { get; init; } = new();
    public SourceServerUrlConfig testIosSourceConfig { get; init; } = new();

    /// <summary>One server for everything.</summary>
    public static SourceUrlConfig Of(ServerConfig server, SourceServerUrlConfig source) => new()
    {
        test_server = server, google_play_server = server, android_cn_server = server, appstore_server = server, appstore_server_cn = server,
        googleplaySourceConfig = source, androidCnSourceConfig = source, appstoreSourceConfig = source, appstoreCnSourceConfig = source,
        testAndroidSourceConfig = source, testIosSourceConfig = source,
    };
}

/// <summary>A game server.</summary>
public sealed record ServerConfig
{
    /// <summary>Where actions are posted. The same host has the game socket.</summary>
    public string url { get; init; } = "";

    /// <summary>The notice before login, with {0} for the language.</summary>
    public string notice { get; init; } = "";

    /// <summary>Its host has the chat socket.</summary>
    public string chat_socket_url { get; init; } = "";

    public int game_socket_port { get; init; } = 59501;
    public int chat_socket_port { get; init; } = 8080;
}

/// <summary>A server of resource files. Addresses end with a slash.</summary>
public sealed record SourceServerUrlConfig
{
    /// <summary>Where the file with the newest version lies.</summary>
    public string sourceUrl { get; init; } = "";

    /// <summary>Other places of that file.</summary>
    public string[] sourceUrl2 { get; init; } = [];

    /// <summary>Where each version has its folder.</summary>
    public string cdnUrl { get; init; } = "";

    /// <summary>What the file lists are signed with. Servers without one are believed where nobody can change on the way what they say.</summary>
    public string public_key { get; init; } = "";

    public bool IsSigned => public_key != "";

    /// <summary>Whether anything that comes from there can be believed.</summary>
    public bool IsTrusted => IsSigned || WebRequest.IsSafe(sourceUrl) && WebRequest.IsSafe(cdnUrl);
}
