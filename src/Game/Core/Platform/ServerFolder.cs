using System.Security.Cryptography;
using System.Text;

namespace QuayMeadow.Game;

/// <summary>
/// Where the client keeps what it has from somebody else's server. It goes by the server's key, for the address may be another one
/// tomorrow. Earlier versions went by the address, and so does whoever comes without the key.
/// </summary>
[Unpatchable]
public static class ServerFolder
{
    private const string All = "servers";

    /// <param name="data">where the game keeps everything</param>
    /// <param name="key">empty when the player does not have it</param>
    public static string Of(string data, Uri server, string key) =>
        Path.Combine(data, All, key == "" ? NameOf(server, server.Authority) : Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(key)).AsSpan(0, 16)));

    /// <summary>Those that go by an address on the same machine: some may be of the same server.</summary>
    /// <param name="folder">the one in use</param>
    public static IEnumerable<string> Former(string folder, Uri server)
    {
        string all = Path.GetDirectoryName(Path.TrimEndingDirectorySeparator(folder))!, name = NameOf(server, server.Host);
        return Path.GetFileName(all) != All ? []
            : Directory.GetDirectories(all).Where(it => $"{Path.GetFileName(it)}_".StartsWith($"{name}_", StringComparison.Ordinal));
    }

    private static string NameOf(Uri server, string place) => $"{server.Scheme}_{place}".Replace(':', '_');
}
