using QuayMeadow.ContentBuilder;
using QuayMeadow.Engine;

namespace QuayMeadow.Gallery;

/// <summary>The gallery's own layout files. Each one in the folder "pages" has a tab.</summary>
internal static class Pages
{
    private static readonly string folder = Path.Combine(Checkout.Root, "tests", "Gallery", "layouts");

    /// <summary>In the order of their numbers: "2 Texts".</summary>
    public static string[] Names { get; } = [.. Directory.GetFiles(folder + "/pages", "*.xml").Select(static it => Path.GetFileNameWithoutExtension(it)).OrderBy(static it => int.Parse(it.Split(' ')[0]))];

    public static Template Load(string name)
    {
        string file = Path.Combine(folder, name + ".xml");
        return new Template(File.ReadAllText(file), file);
    }
}
