using System.Security.Cryptography;
using System.Xml;
using System.Xml.Linq;

namespace QuayMeadow.ContentBuilder;

/// <summary>A file that a designer edits.</summary>
/// <param name="Path">Below the content folder, with slashes: "art/ui/close.svg".</param>
/// <param name="File">Where it lies.</param>
/// <param name="Hash">Of its bytes: a checkout that only touches the time rebuilds nothing.</param>
internal sealed record Source(string Path, string File, string Hash)
{
    /// <summary>The name without folders and ending.</summary>
    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);

    /// <summary>As messages name it.</summary>
    public string Label => "content/" + Path;

    public bool IsIn(string folder) => Path.StartsWith(folder + "/", StringComparison.Ordinal);

    /// <summary>All files of the content, in the same order on every machine.</summary>
    public static Source[] ReadAll(string content)
    {
        var files = Directory.GetFiles(content, "*", SearchOption.AllDirectories);
        var sources = new Source[files.Length];
        Parallel.For(0, files.Length, i => sources[i] = new Source(
            System.IO.Path.GetRelativePath(content, files[i]).Replace('\\', '/'), files[i],
            Convert.ToHexString(SHA256.HashData(System.IO.File.ReadAllBytes(files[i])))));
        Array.Sort(sources, (a, b) => string.CompareOrdinal(a.Path, b.Path));
        return sources;
    }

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
