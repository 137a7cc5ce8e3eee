using System.Security.Cryptography;
using System.Text;

namespace QuayMeadow.Game;

/// <summary>
/// Where the client keeps what it has from somebody else's server. It goes by the server's key, for the address may be another one
/// tomorrow, and another server's: behind a tunnel each of them is "localhost". Earlier versions went by the address, and so does
/// whoever comes without the key. The player has it from the server's owner: a server that told it itself could tell another's.
/// </summary>
[Unpatchable]
public static class ServerFolder
{
    /// <param name="data">where the game keeps everything</param>
    /// <param name="key">empty when the player does not have it</param>
    public static string Of(string data, Uri server, string key) => Path.Combine(data, "servers", key == "" ? NameOf(server) : NameOf(key));

    private static string NameOf(Uri server) => $"{server.Scheme}_{server.Authority}".Replace(':', '_');

    private static string NameOf(string key) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(key)).AsSpan(0, 16));
}
