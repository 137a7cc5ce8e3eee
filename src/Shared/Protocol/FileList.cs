using System.Security.Cryptography;
using System.Text;

namespace QuayMeadow.Shared;

/// <summary>
/// The list by which a client sees what it lacks: a line for each file, with name, path, MD5 and size. Each version has two,
/// one of the files that every player needs and one of those that are fetched with a map.
/// </summary>
[Unpatchable]
public static class FileList
{
    public const string Name = "update_file_list";
    public const string VersionFile = "version_config";

    /// <summary>Where bundles lie below the files of the game: in one place for all systems, because all fetch the same updates.</summary>
    public const string Bundles = "assetbundles/desktop/assets/";

    private const string Maps = "map/";
    public const string MapName = Maps + "map_file_list";

    public static string OfUpdate(string folder) => Of(folder, path => !path.StartsWith(Maps) && path is not (VersionFile or Name));

    public static string OfMaps(string folder) => Of(Path.Combine(folder, Maps), _ => true);

    /// <summary>The files that are missing or no longer what their folder's list says.</summary>
    /// <param name="folder">the one with the list</param>
    /// <param name="others">where the files lie that the folder does not have itself</param>
    /// <param name="thorough">reads the bundles too, which takes its time; else only their length counts</param>
    public static IEnumerable<string> Damaged(string folder, string? others = null, bool thorough = false)
    {
        var list = Path.Combine(folder, Name);
        foreach (var line in File.Exists(list) ? File.ReadLines(list) : [])
        {
            if (line.Split(' ') is not [_, var path, var md5, var size, ..])
                continue;
            var file = new FileInfo(Path.Combine(folder, path));
            if (!file.Exists)
                file = new FileInfo(Path.Combine(others ?? folder, path));
            if (!file.Exists || $"{file.Length}" != size || (thorough || !path.StartsWith(Bundles)) && MD5Of(File.ReadAllBytes(file.FullName)) != md5)
                yield return path;
        }
    }

    private static string MD5Of(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));

    private static string Of(string folder, Func<string, bool> isListed)
    {
        var list = new StringBuilder();
        var names = new HashSet<string>();
        foreach (var path in Paths(folder).Where(isListed).Order(StringComparer.Ordinal))
        {
            var name = path[(path.LastIndexOf('/') + 1)..];
            if (path.Contains(' ') || !names.Add(name))
                throw new InvalidDataException($"{folder}: a client cannot tell {path} from the other files");

            var bytes = File.ReadAllBytes(Path.Combine(folder, path));
            list.Append($"{name} {path} {MD5Of(bytes)} {bytes.Length}\n");
        }
        return list.ToString();
    }

    /// <summary>Names with a dot before them are no part of the game, and the server hands none of them out.</summary>
    private static IEnumerable<string> Paths(string folder) => Directory.Exists(folder)
        ? Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Where(static file => !Path.GetFileName(file).StartsWith('.'))
            .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/'))
        : [];
}
