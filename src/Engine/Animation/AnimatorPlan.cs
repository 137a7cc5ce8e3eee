namespace QuayMeadow.Engine;

/// <summary>The states of an animator, what leads to each, and the clips that they play. Shared by all copies.</summary>
internal sealed class AnimatorPlan : INamesNodes
{
    /// <summary>A clip that a state may play, with the values that it was made for.</summary>
    public readonly record struct Choice(string Clip, (string Name, float Value)[] For);

    /// <param name="Name">For Play and for code that looks where the animator is.</param>
    /// <param name="When">All must hold; none never do, such a state is played by name.</param>
    /// <param name="Choices">The one whose values lie nearest is played.</param>
    /// <param name="Then">The state after the clip's end, "*" for whichever is due; null stays.</param>
    /// <param name="Mirror">The value whose sign turns the node around; a minus before it when the pictures look to the left.</param>
    public sealed record State(string Name, Condition[] When, Choice[] Choices, string? Then, string? Mirror);

    private readonly List<Clip> clips = [];
    private readonly Dictionary<string, int> places = [];

    public AnimatorPlan(Element element, Action<Element, string> fail)
    {
        foreach (var child in element.Children)
        {
            if (child.Kind == "clip") clips.Add(Clip.Read(child, fail));
            else if (child.Kind == "state") States.Add(ReadState(child, fail));
            else fail(child, $"an animator has states and clips, no {child.Kind}");
        }
        var named = States.SelectMany(it => it.Choices).Select(it => it.Clip).ToHashSet();
        foreach (string name in named)
            if (!name.Contains('/') && clips.All(it => it.Name != name)) fail(element, $"there is no clip called {name}");
        foreach (var clip in States.Where(it => it.Mirror != null).SelectMany(it => it.Choices).Select(it => clips.Find(clip => clip.Name == it.Clip)))
            if (clip?.Tracks.Any(it => it.Node == "" && it.Value.Name == "scale") == true)
                fail(element, $"{clip.Name} scales the node that is mirrored: scale one below it");
        // a clip that no state mentions is a state by itself
        States.AddRange(clips.Where(it => !named.Contains(it.Name)).Select(it => new State(it.Name, [], [new(it.Name, [])], null, null)));
        foreach (string? name in States.Select(it => it.Then).Append(element["start"]))
            if (name is not (null or "*") && Find(name) == null) fail(element, $"there is no state called {name}");
    }

    public List<State> States { get; } = [];
    public IEnumerable<string> Nodes => clips.SelectMany(it => it.Nodes).Distinct();

    /// <summary>Fetched with the first copy: clips of their own and pictures lie in bundles.</summary>
    public ClipSet Clips
    {
        get
        {
            if (field != null) return field;
            foreach (string path in States.SelectMany(it => it.Choices).Select(it => it.Clip).Where(it => it.Contains('/')).Distinct())
            {
                if (Assets.Load<Clip>(path) is not { } clip) continue;
                places[path] = clips.Count;
                clips.Add(clip);
            }
            for (int i = 0; i < clips.Count; i++) places.TryAdd(clips[i].Name, i);
            return field = new ClipSet(clips);
        }
    }

    /// <summary>The names that states depend on.</summary>
    public IReadOnlySet<string> Parameters => field ??= States.SelectMany(it =>
        it.When.Select(when => when.Name).Concat(it.Choices.SelectMany(choice => choice.For.Select(value => value.Name))).Append(it.Mirror?.TrimStart('-') ?? ""))
        .Where(it => it != "").ToHashSet();

    public State? Find(string name) => States.Find(it => it.Name == name);

    /// <summary>Whether a value decides between states.</summary>
    public bool Decides(string value)
    {
        foreach (var state in States)
            foreach (var condition in state.When)
                if (condition.Name == value) return true;
        return false;
    }

    /// <summary>The first state whose conditions hold.</summary>
    public State? Due(Dictionary<string, float> values)
    {
        foreach (var state in States)
        {
            bool holds = state.When.Length > 0;
            foreach (var condition in state.When) holds &= condition.Holds(values.GetValueOrDefault(condition.Name));
            if (holds) return state;
        }
        return null;
    }

    /// <summary>Place of the clip that fits the values best; -1 when the state has none.</summary>
    public int Choose(State state, Dictionary<string, float> values)
    {
        string? best = null;
        float nearest = float.MaxValue;
        foreach (var choice in state.Choices)
        {
            float distance = 0;
            foreach (var (name, value) in choice.For)
            {
                float away = values.GetValueOrDefault(name) - value;
                distance += away * away;
            }
            if (distance < nearest) (best, nearest) = (choice.Clip, distance);
        }
        return best == null ? -1 : places.GetValueOrDefault(best, -1);
    }

    private static State ReadState(Element element, Action<Element, string> fail)
    {
        element.Allow(fail, "name", "clip", "when", "then", "mirror");
        var choices = new List<Choice>();
        if (element["clip"] is { } only) choices.Add(new Choice(only, []));
        foreach (var child in element.Children)
        {
            if (child.Kind != "choice" || child["clip"] is not { } clip) { fail(child, "a state chooses between <choice clip=\"...\" value=\"number\"/>"); continue; }
            var values = child.Attributes.Where(it => it.Key != "clip").Select(it => (it.Key, child.Read(it.Key, 0f, fail)));
            choices.Add(new Choice(clip, [.. values]));
        }
        var when = (element["when"] ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Condition.Parse).ToArray();
        if (when.Contains(default)) fail(element, $"when=\"{element["when"]}\" cannot be read: name, !name, name=2 or name>0.5");
        return new State(element.Name, when, [.. choices], element["then"], element["mirror"]);
    }
}

/// <summary>A test of one value: "work", "!work", "state=2" or "speed>0.5".</summary>
internal readonly record struct Condition(string Name, char Test, float Value, bool Not)
{
    /// <summary>Default when the text cannot be read.</summary>
    public static Condition Parse(string text)
    {
        bool not = text.StartsWith('!');
        string name = not ? text[1..] : text;
        int at = name.IndexOfAny(['=', '>']);
        if (at < 0) return new Condition(name, '=', 0, !not);
        return ValueParser.TryFloat(name.AsSpan(at + 1), out float value) ? new Condition(name[..at], name[at], value, not) : default;
    }

    public bool Holds(float value) => (Test == '=' ? value == Value : value > Value) != Not;
}
