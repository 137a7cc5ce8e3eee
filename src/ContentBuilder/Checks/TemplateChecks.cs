/*
 * Runs each asset file through the classes that the game reads it with, and turns what they
 * complain about or throw into problems. The constructor lists what exists under paths of bundle
 * and name. Run then points the global Assets.Source at Find, so that code asking for an asset is
 * answered from those lists, checks one file after another and puts the old source back. Check
 * picks the reader by the kind of file, and only templates are built as well.
 */
using System.Xml;
using System.Xml.Linq;
using QuayMeadow.Engine;
using QuayMeadow.Game;

namespace QuayMeadow.ContentBuilder;

/// <summary>Builds every layout, model, material and record with the classes of the game, so that a slip shows here and not to a player.</summary>
internal sealed class TemplateChecks
{
    private readonly Problems problems;
    private readonly HashSet<string> pictures;
    private readonly Dictionary<string, Template> templates;
    /// <summary>
    /// Holds kind and path together, so that a clip and a material on the same path stay apart.
    /// </summary>
    private readonly HashSet<string> others;
    private readonly Dictionary<string, Source> meshes;

    private TemplateChecks(IEnumerable<Source> sources, IReadOnlyList<AssetFile> files, Problems problems)
    {
        this.problems = problems;
        pictures = [.. Pictures(sources)];
        meshes = sources.Where(BundlePlan.IsMesh).ToDictionary(static it => "mesh/" + it.Name);
        // ToDictionary throws on a path that comes twice, so only the first template there is
        // kept.
        templates = files.Where(it => it.Kind == "template").DistinctBy(it => it.Path)
            .ToDictionary(it => it.Path, it => new Template(File.ReadAllText(it.Source.File), it.Source.Label));
        others = [.. files.Where(it => it.Kind != "template").Select(it => $"{it.Kind} {it.Path}")];
    }

    /// <summary>
    /// Of pictures only the names matter here, so these go into Also and not into the list of
    /// files. The module ids stand beside them because the result hangs on the classes of the game
    /// and the engine too.
    /// </summary>
    public static Step Step(Source[] sources, AssetFile[] files) => new("checks", [.. files.Select(it => it.Source), .. sources.Where(BundlePlan.IsMesh)], output =>
    {
        var checks = new TemplateChecks(sources, files, output.Problems);
        checks.Run(files);
    }, Also: string.Join(' ', [typeof(StartScene).Module.ModuleVersionId, typeof(Template).Module.ModuleVersionId, .. Pictures(sources)]));

    private static IEnumerable<string> Pictures(IEnumerable<Source> sources) =>
        sources.Where(BundlePlan.IsDrawing).Select(it => $"{BundlePlan.BundleOf(it)}/{it.Name}");

    private void Run(IEnumerable<AssetFile> files)
    {
        ComponentTypes.AddHome(typeof(StartScene).Assembly, typeof(StartScene).Namespace!);
        HouseTexts.Register();
        var bundles = Assets.Source;
        Assets.Source = Find;
        foreach (var file in files)
        {
            // A file that throws becomes a problem of its own and the rest are still checked;
            // catching it here also lets the loop reach the line that puts Assets.Source back.
            try
            {
                Check(file);
            }
            catch (Exception error)
            {
                problems.Add(file.Source.Label, 0, error.ToString());
            }
        }
        Assets.Source = bundles;
    }

    private void Check(AssetFile file)
    {
        string text = File.ReadAllText(file.Source.File);
        foreach (var (bundle, asset, where) in file.References) CheckPart(file, $"{bundle}/{asset}", where);
        // Whatever is no clip, material or template is read as a record, and its file name has to
        // be the name of a class.
        if (file.Kind == "clip") Clip.Read(Element.Parse(text, file.Source.Label), Tell);
        else if (file.Kind == "material") BundleRecord.ReadMaterial(text, file.Source.Label, Tell);
        else if (file.Kind == "template") CheckTemplate(templates[file.Path]);
        else if (ComponentTypes.FindAny(file.Name) is { } type) BundleRecord.ReadRecord(type, text, file.Source.Label, Tell);
        else problems.Add(file.Source.Label, 1, $"the game has no class {file.Name}");
    }

    /// <summary>Keys of clips and parts of skeletons name assets too, which are fetched when they are first played.</summary>
    private void CheckPart(AssetFile file, string path, XAttribute where)
    {
        // Element and attribute decide together which list is asked; other pairs pass here.
        bool known = (where.Parent!.Name.LocalName, where.Name.LocalName) switch
        {
            ("track", "keys") or ("picture", "sprite") => pictures.Contains(path),
            ("state" or "choice", "clip") => others.Contains("clip " + path),
            _ => true,
        };
        if (!known) problems.Add(file.Source.Label, ((IXmlLineInfo)where).LineNumber, $"there is no {path}");
    }

    private void CheckTemplate(Template template)
    {
        var mistakes = template.Check();
        foreach (string mistake in mistakes) problems.Add(mistake);
        if (mistakes.Count > 0) return;
        // Reached only when the template's own check found nothing. Buttons are looked at only on
        // a layout, and what was built is destroyed at the end, so that it does not stay for the
        // next file.
        var built = template.Build();
        if (built.Get<LayoutBase>() != null)
            foreach (string button in ButtonChecks.DeadButtonsOf(built)) problems.Add(template.Source.File, 0, $"no class knows the button {button}: bind it or leave it out");
        built.DestroyNow();
    }

    private void Tell(Element element, string message) => problems.Add(element.File, element.Line, message);

    /// <summary>Stands in for the bundles, which may not be built yet.</summary>
    private object? Find(Type type, string bundle, string name)
    {
        string path = $"{bundle}/{name}";
        if (type == typeof(Template)) return templates.GetValueOrDefault(path);
        // Only the name has to be known, so a white picture does for any sprite; null says that
        // there is none.
        if (type == typeof(Sprite)) return pictures.Contains(path) ? Sprite.White : null;
        if (type == typeof(Texture)) return pictures.Contains(path) ? Texture.White : null;
        if (type == typeof(Mesh)) return meshes.GetValueOrDefault(path) is { } mesh ? Mesh.Parse(File.ReadAllText(mesh.File), mesh.Label) : null;
        return type == typeof(Material) && others.Contains("material " + path) ? new Material(name, "plain") : null;
    }
}
