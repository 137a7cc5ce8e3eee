using System.Security.Cryptography;

namespace QuayMeadow.Game;

/// <summary>Finds a data file in the first place that has it: the maps' downloads, the updates, the files that came with the game.</summary>
[Unpatchable]
public sealed class FileManager
{
    private static FileManager? instance;
    private readonly string read_only_path, writeable_path;

    private FileManager(string packaged, string writeable) => (read_only_path, writeable_path) = (Rooted(packaged), Rooted(writeable));

    public static FileManager Instance => instance ??= new(Path.Combine(AppContext.BaseDirectory, "content"), Path.Combine(AppContext.BaseDirectory, "data"));

    /// <summary>Another place for the files of the game; before anything is read.</summary>
    public static void Use(string packaged, string writeable) => instance = new(packaged, writeable);

    public string GetReadOnlyPath() => read_only_path;
    public string GetWriteablePath() => writeable_path;
    public string GetBundleReadOnlyPath() => read_only_path + FileList.Bundles;
    public string GetBundleWriteablePath() => writeable_path + FileList.Bundles;
    public string GetBundleMapCachePath() => writeable_path + "map/" + FileList.Bundles;

    /// <summary>The first folder that has a bundle: downloads of maps, updates, what came with the game.</summary>
    public string GetBundleFolder(string name)
    {
        foreach (var folder in (ReadOnlySpan<string>)[GetBundleMapCachePath(), GetBundleWriteablePath()])
            if (File.Exists(folder + name)) return folder;
        return GetBundleReadOnlyPath();
    }

    /// <summary>Null when no place has it.</summary>
    public byte[]? ReadAllBytes(string path) => Find(path) is { } file ? File.ReadAllBytes(file) : null;

    /// <summary>Empty when no place has it.</summary>
    public string ReadAllText(string path) => Find(path) is { } file ? File.ReadAllText(file) : "";

    /// <summary>Null when there is no such file.</summary>
    public static string? ReadAllTextByFullPath(string path) => File.Exists(path) ? File.ReadAllText(path) : null;

    /// <summary>Makes the folder too. The file is either the old or the new one, whole, even after a power cut.</summary>
    public static void WriteAllBytes(string path, byte[] data)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using (var file = File.Create(path + ".new"))
        {
            file.Write(data);
            file.Flush(flushToDisk: true);
        }
        File.Move(path + ".new", path, overwrite: true);
    }

    public static string GetFileMD5(string path)
    {
        using var file = File.OpenRead(path);
        return Convert.ToHexStringLower(MD5.HashData(file));
    }

    public static string GetBytesMD5(byte[] data) => Convert.ToHexStringLower(MD5.HashData(data));

    private string? Find(string path)
    {
        if (path.Contains("..")) return null;    // leads out of the roots
        foreach (var root in (ReadOnlySpan<string>)[writeable_path + "map/", writeable_path, read_only_path])
            if (File.Exists(root + path)) return root + path;
        return null;
    }

    private static string Rooted(string folder) => Path.GetFullPath(folder).Replace('\\', '/').TrimEnd('/') + "/";
}
