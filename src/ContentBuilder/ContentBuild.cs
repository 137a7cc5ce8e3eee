using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>Turns the content folder into what the game loads.</summary>
internal sealed class ContentBuild(string content, string output)
{
    public Problems Problems { get; } = new();

    /// <summary>The steps that had to run.</summary>
    public List<string> Ran { get; } = [];

    /// <summary>False when anything is wrong; what is in order is built all the same.</summary>
    public bool Run()
    {
        var sources = Source.ReadAll(content);
        FileSwap.Clear(output);
        var memory = new BuildMemory(output);
        var stale = Steps(sources).Select(step => (Step: step, step.Key)).Where(it => !memory.Has(it.Step.Name, it.Key)).ToList();
        Ran.AddRange(stale.Select(it => it.Step.Name));
        var results = stale.InParallel(it => Make(it.Step, it.Key));
        foreach (var (name, key, written) in results)
        {
            if (written == null) memory.Failed(name);
            else memory.Made(name, key, written);
        }
        memory.Save();
        ListFiles(stale.Count > 0 || memory.IsDamaged);
        return Problems.Count == 0;
    }

    /// <summary>Tells the game what it came with, so that an update fetches only what differs.</summary>
    private void ListFiles(bool changed)
    {
        string list = Path.Combine(output, FileList.Name);
        if (changed || !File.Exists(list)) File.WriteAllText(list, FileList.OfUpdate(output));
    }

    private IEnumerable<Step> Steps(Source[] sources)
    {
        var files = AssetFile.ReadAll(sources, Problems);
        return
        [
            .. new BundlePlan(sources, files).Steps(),
            TemplateChecks.Step(sources, files),
            TextKeyChecks.Step(In(sources, "texts"), files, Source.ReadAll(Path.Combine(content, "..", "src", "Game"), "src/Game", "*.cs")),
            TranslationChecks.Step(In(sources, "texts")),
            Tables(sources, files),
            ProductChecks.Step(sources),
            RecipeChecks.Step(sources),
            TaskChecks.Step(sources),
            CollectionChecks.Step(sources),
            StoryChecks.Step(sources),
            Copy(sources, "lua", "Lua/"),
            .. MapBuilder.Steps(sources),
            .. NeighbourBuilder.Steps(sources),
            Copy(sources, "", ""),
        ];
    }

    private static Step Tables(Source[] sources, AssetFile[] files)
    {
        var (tables, texts) = (In(sources, "tables"), In(sources, "texts"));
        HashSet<string> assets = [.. sources.Where(BundlePlan.IsDrawing).Select(it => $"{BundlePlan.BundleOf(it)}/{it.Name}"), .. files.Select(it => it.Path)];
        return new Step("tables", [.. tables, .. texts], output =>
        {
            var (rows, words) = (Read(tables), Read(texts));
            // a comma too many would bring a thousand complaints about what refers to the rows after it
            if (rows.Concat(words).Count(it => !new JsonFile(it.Key, it.Value, output.Problems.Add).IsWhole()) > 0) return;
            var built = TextBuilder.Build(words, output.Problems.Add);
            var files = TableBuilder.Build(rows, built.Texts, output.Problems.Add, assets);
            foreach (var (path, bytes) in built.Files.Concat(files)) output.Write(path, bytes);
        }, Also: string.Join(' ', [typeof(TableModel).Module.ModuleVersionId, .. assets]));
    }

    private static Dictionary<string, byte[]> Read(Source[] sources) => sources.ToDictionary(it => it.Label, it => File.ReadAllBytes(it.File));

    /// <summary>Files that the game reads as they are written.</summary>
    private static Step Copy(Source[] sources, string from, string to) => new("copy " + from, In(sources, from), output =>
    {
        foreach (var source in In(sources, from)) output.Write(to + source.Path[(from.Length == 0 ? 0 : from.Length + 1)..], File.ReadAllBytes(source.File));
    });

    /// <summary>The files below a folder; for none those that lie in no folder.</summary>
    private static Source[] In(Source[] sources, string folder) =>
        Array.FindAll(sources, it => folder == "" ? !it.Path.Contains('/') : it.IsIn(folder));

    /// <returns>no files when the step found something wrong, and no key when it had anything to say: it says so again next time</returns>
    private (string Name, string Key, List<string>? Written) Make(Step step, string key)
    {
        var problems = new Problems();
        var result = new StepOutput(output, problems);
        try
        {
            step.Make(result);
        }
        catch (Exception error)
        {
            problems.Add(step.Name, 0, error.ToString());
        }
        Problems.Add(problems);
        return (step.Name, problems.IsSilent ? key : "", problems.Count == 0 ? result.Written : null);
    }
}
