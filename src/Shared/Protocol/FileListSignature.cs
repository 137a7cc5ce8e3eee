using System.Security.Cryptography;
using System.Text;

namespace QuayMeadow.Shared;

/// <summary>
/// Proves who made a list of resource files. The list's path is signed with it, so that the list of an old version cannot
/// stand in for that of a new one.
/// </summary>
public static class FileListSignature
{
    /// <summary>The signature lies beside the list, under its name and this.</summary>
    public const string Extension = ".sig";

    /// <param name="path">Version and name: "1.0.2/update_file_list".</param>
    public static string Sign(ECDsa key, string path, string list) =>
        Convert.ToBase64String(key.SignData(Signed(path, list), HashAlgorithmName.SHA256));

    /// <param name="publicKey">From the client's configuration, never from the server that sent the list.</param>
    public static bool IsValid(string publicKey, string path, string list, string signature)
    {
        var bytes = new byte[signature.Length];
        if (!Convert.TryFromBase64String(signature, bytes, out var length))
            return false;
        using var key = ECDsa.Create();
        key.ImportSubjectPublicKeyInfo(Convert.FromBase64String(publicKey), out _);
        return key.VerifyData(Signed(path, list), bytes.AsSpan(0, length), HashAlgorithmName.SHA256);
    }

    private static byte[] Signed(string path, string list) => Encoding.UTF8.GetBytes($"{path}\n{list}");
}
