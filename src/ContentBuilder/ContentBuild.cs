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
        var memory = new BuildMemory(output);
        var stale = Steps(sources).Select(step => (Step: step, step.Key)).Where(it => !memory.Has(it.Step.Name, it.Key)).ToList();
        Ran.AddRange(stale.Select(it => it.Step.Name));
        var results = stale.AsParallel().AsOrdered().Select(it => (it.Step.Name, it.Key, Written: Make(it.Step))).ToList();
        foreach (var (name, key, written) in results)
        {
            if (written == null) memory.Failed(name);
            else memory.Made(name, key, written);
        }
        memory.Save();
        return Problems.Count == 0;
    }

    private IEnumerable<Step> Steps(Source[] sources) => new BundlePlan(sources, Problems).Steps();

    /// <summary>Null when the step found something wrong.</summary>
    private List<string>? Make(Step step)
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
        return problems.Count == 0 ? result.Written : null;
    }
}
