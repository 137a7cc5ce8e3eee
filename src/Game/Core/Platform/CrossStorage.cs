using System.Security.Cryptography;
using System.Text;

namespace QuayMeadow.Game;

/// <summary>A few values that all games of the maker share on this device, in one encrypted file.</summary>
[Unpatchable]
public static class CrossStorage
{
    private const string TimeStamp = "_timestamp";

    /// <summary>24 characters that all those games are given: the global constant "cross_storage_key".</summary>
    public static string KEY { get; set; } = "";

    public static string StoragePath { get; set; } = Path.Combine(HomeFolder.Of("TavroSDK"), "storage.bin");

    public static string? Get(string? key) => key == null ? null : Gets([key])![0];

    /// <summary>By the same places; null for what is not there.</summary>
    public static string?[]? Gets(string[]? keys)
    {
        if (keys == null) return null;
        Dictionary<string, object>? document = null;
        Try("获取多个数据失败：{0}", () => document = ReadStorage());
        return [.. keys.Select(key => document?.GetValueOrDefault(key)?.ToString())];
    }

    /// <summary>Whether it is written.</summary>
    public static bool Set(string? key, string val) => key != null && Sets([key], [val]);

    public static bool Sets(string[]? keys, string[]? vals) => keys != null && vals != null && keys.Length == vals.Length && Try("设置多个数据失败：{0}", () =>
    {
        var document = ReadStorage() ?? [];
        foreach (var (key, val) in keys.Zip(vals)) document[key] = val;
        WriteStorage(document);
    });

    public static bool Del(string? key) => key != null && Dels([key]);

    public static bool Dels(string[]? keys) => keys != null && Try("删除多个数据失败：{0}", () =>
    {
        if (ReadStorage() is not { } document) return;
        foreach (string key in keys) document.Remove(key);
        WriteStorage(document);
    });

    /// <summary>Null when nobody has written yet. What cannot be read is an error: it belongs to others and must not be replaced.</summary>
    private static Dictionary<string, object>? ReadStorage()
    {
        using var cipher = Cipher();
        return File.Exists(StoragePath) ? Bson.Read(cipher.DecryptEcb(File.ReadAllBytes(StoragePath), PaddingMode.PKCS7)) : null;
    }

    private static void WriteStorage(Dictionary<string, object> document)
    {
        document[TimeStamp] = new DateTimeOffset(Time.UtcNow, TimeSpan.Zero).ToUnixTimeSeconds();
        using var cipher = Cipher();
        // whole or not at all: another game may be reading
        FileManager.WriteAllBytes(StoragePath, cipher.EncryptEcb(Bson.Write(document), PaddingMode.PKCS7));
    }

    /// <summary>The other games fix the kind of encryption.</summary>
    private static Aes Cipher()
    {
        var cipher = Aes.Create();
        cipher.Key = Encoding.UTF8.GetBytes(KEY);
        return cipher;
    }

    private static bool Try(string failure, Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException or CryptographicException)
        {
            Logger.LogError(string.Format(failure, e.Message));
            return false;
        }
    }
}
