/*
 * Gives a test its own temporary folder, with sources under content and the built result under
 * out. A test writes or draws sources, calls Build, and then reads the built bytes or the problems
 * that Last holds. Dispose removes the whole folder.
 */
namespace QuayMeadow.ContentBuilder.Tests;

/// <summary>A small content folder of its own for each test.</summary>
public sealed class ContentFixture : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("content").FullName;

    public string Output => Path.Combine(root, "out");

    internal ContentBuild Last { get; private set; } = null!;

    public string PathOf(string source) => Path.Combine(root, "content", source);

    public byte[] Read(string built) => File.ReadAllBytes(Path.Combine(Output, built));

    public void Write(string path, string text)
    {
        string file = PathOf(path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    public void Delete(string path) => File.Delete(PathOf(path));

    /// <summary>A square of one colour.</summary>
    public void Draw(string path, int size, string colour, string attributes = "") => Write(path,
        $"""<svg xmlns="http://www.w3.org/2000/svg" width="{size}" height="{size}" {attributes}><rect width="{size}" height="{size}" fill="{colour}"/></svg>""");

    /// <summary>
    /// Each call makes a new ContentBuild over the same two folders, so a test can change a source
    /// and build again. Last is null before the first call and holds the latest build alone.
    /// </summary>
    public bool Build()
    {
        Last = new ContentBuild(Path.Combine(root, "content"), Output);
        return Last.Run();
    }

    public string BundlePath(string name) => Path.Combine(Output, QuayMeadow.Shared.FileList.Bundles, name);

    public void Dispose() => Directory.Delete(root, true);
}
