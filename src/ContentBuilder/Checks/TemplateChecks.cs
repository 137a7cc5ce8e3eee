using System.Reflection;
using QuayMeadow.Engine;

namespace QuayMeadow.ContentBuilder;

/// <summary>Builds every layout, model, material and record with the classes of the game, so that a slip shows here and not to a player.</summary>
internal sealed class TemplateChecks
{
    private const string game = "QuayMeadow.Game";

    private readonly Problems problems;
    private readonly HashSet<string> pictures;
    private readonly Dictionary<string, Template> templates;
    private readonly HashSet<string> materials;

    private TemplateChecks(IEnumerable<Source> sources, IReadOnlyList<AssetFile> files, Problems problems)
    {
        this.problems = problems;
        pictures = [.. Pictures(sources)];
        templates = files.Where(it => it.Kind == "template").DistinctBy(it => it.Path)
            .ToDictionary(it => it.Path, it => new Template(File.ReadAllText(it.Source.File), it.Source.Label));
        materials = [.. files.Where(it => it.Kind == "material").Select(it => it.Path)];
    }

    public static Step Step(Source[] sources, AssetFile[] files) => new("checks", [.. files.Select(it => it.Source)], output =>
    {
        var checks = new TemplateChecks(sources, files, output.Problems);
        checks.Run(files);
    }, Also: string.Join(' ', [Assembly.Load(game).ManifestModule.ModuleVersionId, typeof(Template).Module.ModuleVersionId, .. Pictures(sources)]));

    private static IEnumerable<string> Pictures(IEnumerable<Source> sources) =>
        sources.Where(BundlePlan.IsDrawing).Select(it => $"{BundlePlan.BundleOf(it)}/{it.Name}");

    private void Run(IEnumerable<AssetFile> files)
    {
        ComponentTypes.AddHome(Assembly.Load(game), game);
        var bundles = Assets.Source;
        Assets.Source = Find;
        foreach (var file in files)
        {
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
        if (file.Kind == "material") BundleRecord.ReadMaterial(text, file.Source.Label, Tell);
        else if (file.Kind == "template") CheckTemplate(templates[file.Path]);
        else if (ComponentTypes.FindAny(file.Name) is { } type) BundleRecord.ReadRecord(type, text, file.Source.Label, Tell);
        else problems.Add(file.Source.Label, 1, $"the game has no class {file.Name}");
    }

    private void CheckTemplate(Template template)
    {
        var mistakes = template.Check();
        foreach (string mistake in mistakes) problems.Add(mistake);
        if (mistakes.Count == 0) template.Build().DestroyNow();
    }

    private void Tell(Element element, string message) => problems.Add(element.File, element.Line, message);

    /// <summary>Stands in for the bundles, which may not be built yet.</summary>
    private object? Find(Type type, string bundle, string name)
    {
        string path = $"{bundle}/{name}";
        if (type == typeof(Template)) return templates.GetValueOrDefault(path);
        if (type == typeof(Sprite)) return pictures.Contains(path) ? Sprite.White : null;
        if (type == typeof(Texture)) return pictures.Contains(path) ? Texture.White : null;
        return type == typeof(Material) && materials.Contains(path) ? new Material(name, "plain") : null;
    }
}
