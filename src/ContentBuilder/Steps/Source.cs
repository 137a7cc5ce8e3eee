using System.Security.Cryptography;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace QuayMeadow.ContentBuilder;

/// <summary>A file that a designer edits.</summary>
/// <param name="Path">Below the content folder, with slashes: "art/ui/close.svg".</param>
/// <param name="File">Where it lies.</param>
/// <param name="Hash">Of what is in it: a checkout that only touches the time rebuilds nothing.</param>
/// <param name="Folder">As messages name the folder.</param>
internal sealed partial record Source(string Path, string File, string Hash, string Folder = "content")
{
    /// <summary>The name without folders and ending.</summary>
    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);

    /// <summary>As messages name it.</summary>
    public string Label => $"{Folder}/{Path}";

    public bool IsIn(string folder) => Path.StartsWith(folder + "/", StringComparison.Ordinal);

    /// <summary>All files of a folder but those that explain it, in the same order on every machine.</summary>
    public static Source[] ReadAll(string content, string folder = "content", string pattern = "*")
    {
        string[] files = Directory.Exists(content) ? [.. Directory.GetFiles(content, pattern, SearchOption.AllDirectories).Where(static it => !it.EndsWith("README.md"))] : [];
        var sources = new Source[files.Length];
        Parallel.For(0, files.Length, i => sources[i] = new Source(
            System.IO.Path.GetRelativePath(content, files[i]).Replace('\\', '/'), files[i], HashOf(files[i]), folder));
        Array.Sort(sources, (a, b) => string.CompareOrdinal(a.Path, b.Path));
        return sources;
    }

    private static string HashOf(string file)
    {
        var bytes = System.IO.File.ReadAllBytes(file);
        string own = Convert.ToHexString(SHA256.HashData(bytes));
        if (!file.EndsWith(".svg") || bytes.AsSpan().IndexOf("<image href="u8) < 0) return own;
        // a drawing changes with those that it shows
        var shown = ShownDrawing().Matches(System.Text.Encoding.UTF8.GetString(bytes))
            .Select(it => System.IO.Path.Combine(System.IO.Path.GetDirectoryName(file)!, it.Groups[1].Value)).Where(System.IO.File.Exists);
        return string.Concat(shown.Select(HashOf).Prepend(own));
    }

    [GeneratedRegex("<image href=\"([^\"]+\\.svg)\"")]
    private static partial Regex ShownDrawing();

    /// <summary>Null, with the problem told, when the file is no XML.</summary>
    public XElement? ReadXml(Problems problems)
    {
        try
        {
            return XDocument.Load(File, LoadOptions.SetLineInfo).Root;
        }
        catch (XmlException error)
        {
            problems.Add(Label, error.LineNumber, error.Message);
            return null;
        }
    }
}
