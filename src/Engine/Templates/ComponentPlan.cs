namespace QuayMeadow.Engine;

/// <summary>One component of a template with the values that its attributes give.</summary>
internal sealed class ComponentPlan(Type type, int node, Element element)
{
    private readonly record struct Setting(Member Member, object Value, bool IsAsset);

    private readonly List<Setting> settings = [];
    private object? content;

    /// <summary>Nodes that the elements inside name.</summary>
    public IEnumerable<string> NamedNodes => (content as INamesNodes)?.Nodes ?? [];

    public Type Type => type;
    public int Node => node;
    public Element Element => element;
    public TypeModel Model { get; } = TypeModel.Of(type);
    public IReadOnlyList<Binding> Bindings { get; set; } = [];

    /// <summary>Paths that a layout gives for bound fields; an empty one leaves the field alone.</summary>
    public Dictionary<string, string> Paths { get; } = [];

    /// <summary>False when the class has no such member.</summary>
    public bool Set(string name, string value, Action<Element, string> fail)
    {
        if (Model.Find(name) is not { } member) return false;
        if (member.IsBound) Paths[member.Name] = value;
        else if (member.Kind == MemberKind.Asset)
        {
            if (value != "") settings.Add(new Setting(member, member.IsArray ? value.Split(' ') : value, true));
        }
        else if (ValueParser.Parse(value, member.Type) is { } parsed) settings.Add(new Setting(member, parsed, false));
        else fail(element, $"{name}=\"{value}\" is no {member.Type.Name}");
        return true;
    }

    public void ReadContent(Action<Element, string> fail)
    {
        if (typeof(IHasContent).IsAssignableFrom(type)) content = ((IHasContent)Activator.CreateInstance(type)!).ReadContent(element, fail);
        else if (element.Children.Count > 0) fail(element.Children[0], $"{type.Name} takes no elements inside");
    }

    /// <summary>A message for each asset that the attributes name and nobody has.</summary>
    public IEnumerable<string> MissingAssets() =>
        from setting in settings
        where setting.IsAsset
        from path in setting.Value as string[] ?? [(string)setting.Value]
        where !Assets.Has(setting.Member.ItemType, path)
        select $"{element}: there is no {setting.Member.ItemType.Name} {path}";

    public Component Build(Node on)
    {
        var component = (Component)Activator.CreateInstance(type)!;
        on.Add(component);
        // widgets made in code take the pointer, those of layouts only when they say so
        if (component is Graphic graphic and not HitArea) graphic.HitTarget = false;
        foreach (var setting in settings) setting.Member.Set(component, setting.IsAsset ? Assets.Load(setting.Member, setting.Value) : setting.Value);
        if (content != null) ((IHasContent)component).UseContent(content);
        return component;
    }
}
