/*
 * Describes the files of a folder and its subfolders that isListed accepts, in ordinal order of
 * path, so the order does not hang on the file system or culture.
 */
using System.Security.Cryptography;
using System.Text;

namespace QuayMeadow.Server;

/// <summary>The list by which a client sees what it lacks: a line for each file, with name, path, MD5 and size.</summary>
internal static class FileList
{
    public static string Of(string folder, Func<string, bool> isListed)
    {
        var list = new StringBuilder();
        var names = new HashSet<string>();
        foreach (var path in Paths(folder).Where(isListed).Order(StringComparer.Ordinal))
        {
            var name = path[(path.LastIndexOf('/') + 1)..];
            // Spaces part the columns of a line, and a/x.png and b/x.png would share the name
            // x.png; either stops the whole list.
            if (path.Contains(' ') || !names.Add(name))
                throw new InvalidDataException($"{folder}: a client cannot tell {path} from the other files");

            var bytes = File.ReadAllBytes(Path.Combine(folder, path));
            list.Append($"{name} {path} {Convert.ToHexStringLower(MD5.HashData(bytes))} {bytes.Length}\n");
        }
        return list.ToString();
    }

    /// <summary>
    /// Paths are relative with forward slashes, also for isListed; a missing folder has none.
    /// </summary>
    private static IEnumerable<string> Paths(string folder) => Directory.Exists(folder)
        ? Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/'))
        : [];
}
