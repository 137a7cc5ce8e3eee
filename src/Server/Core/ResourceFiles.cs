using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;
using Microsoft.Extensions.FileProviders;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// The resource files by version: those that the game came with, and a folder for each update since. A folder that is named by
/// its version is out and changes no more, so whoever fills one gives it that name last.
/// </summary>
internal sealed class ResourceFiles(string packaged, string updates, ECDsa key)
{
    private readonly ConcurrentDictionary<string, string> lists = [];

    /// <summary>Gives a file by its address, or null: "version_config", "1.0.2/update_file_list", "1.0.2/GDS/Item.dat".</summary>
    public Stream? Open(string address)
    {
        var versions = FindVersions();
        if (address == FileList.VersionFile && versions.Count > 0)
            return Text($$"""{"version":"{{versions.Keys.Max()}}"}""");
        // "01.0.2" and " 1.0.2" are no versions: each address is kept in memory with its list
        if (address.Split('/', 2) is not [var name, var path] || !Version.TryParse(name, out var version)
            || version.ToString() != name || !versions.TryGetValue(version, out var folder))
            return null;

        switch (path)
        {
            case FileList.Name:
                return List(address, () => FileList.OfUpdate(folder));
            case FileList.MapName:
                return List(address, () => FileList.OfMaps(folder));
            case FileList.Name + FileListSignature.Extension or FileList.MapName + FileListSignature.Extension:
                var list = address[..^FileListSignature.Extension.Length];
                using (var reader = new StreamReader(Open(list)!))
                {
                    lock (key)
                        return Text(FileListSignature.Sign(key, list, reader.ReadToEnd()));
                }
            default:
                using (var files = new PhysicalFileProvider(Path.GetFullPath(folder)))
                    return files.GetFileInfo(path) is { Exists: true } file ? file.CreateReadStream() : null;
        }
    }

    private MemoryStream List(string address, Func<string> make) => Text(lists.GetOrAdd(address, _ => make()));

    private static MemoryStream Text(string text) => new(Encoding.UTF8.GetBytes(text));

    private Dictionary<Version, string> FindVersions()
    {
        var folders = new Dictionary<Version, string>();
        foreach (var folder in Directory.Exists(updates) ? Directory.GetDirectories(updates) : [])
        {
            if (Version.TryParse(Path.GetFileName(folder), out var version))
                folders[version] = folder;
        }

        var ours = Path.Combine(packaged, FileList.VersionFile);
        if (File.Exists(ours))
            folders[Version.Parse(JsonNode.Parse(File.ReadAllText(ours))!["version"]!.GetValue<string>())] = packaged;
        return folders;
    }
}
