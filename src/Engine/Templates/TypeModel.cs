using System.Reflection;

namespace QuayMeadow.Engine;

internal enum MemberKind { Value, Asset, Node, Component, Record }

/// <summary>A public field or property that a layout can fill.</summary>
internal sealed class Member(MemberInfo info, Type type)
{
    private readonly FieldInfo? field = info as FieldInfo;
    private readonly PropertyInfo? property = info as PropertyInfo;

    /// <summary>As layouts write it, and as the nodes are called that it binds to.</summary>
    public string Name { get; } = info.GetCustomAttribute<InLayoutAttribute>()?.Name ?? info.Name;
    public bool IsField => info is FieldInfo;
    public Type Type => type;
    public bool IsArray { get; } = type.IsArray && type != typeof(System.Numerics.Vector2[]);
    /// <summary>The type, or that of an array's elements.</summary>
    public Type ItemType => IsArray ? type.GetElementType()! : type;
    public MemberKind Kind { get; init; }
    public bool IsBound => Kind is MemberKind.Node or MemberKind.Component or MemberKind.Record;

    public void Set(object target, object? value)
    {
        if (field != null) field.SetValue(target, value);
        else property!.SetValue(target, value);
    }

    public object? Get(object target) => field != null ? field.GetValue(target) : property!.GetValue(target);
}

/// <summary>What layouts and clones need to know of a component or record class; worked out once for each.</summary>
internal sealed class TypeModel
{
    private static readonly Dictionary<Type, TypeModel> Known = [];
    private static readonly HashSet<Type> Assets = [typeof(Sprite), typeof(Texture), typeof(Material), typeof(Template), typeof(Mesh)];
    private readonly Dictionary<string, Member> members = new(StringComparer.OrdinalIgnoreCase);

    private TypeModel(Type type)
    {
        Type = type;
        // the engine's own classes show properties; those of the game are plain fields, and their properties may do anything
        for (var at = type; at != null && at != typeof(Component) && at != typeof(object); at = at.BaseType)
        {
            const BindingFlags declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;
            foreach (var field in at.GetFields(declared)) if (!field.IsInitOnly) Add(field, field.FieldType);
            if (at.Assembly != typeof(TypeModel).Assembly) continue;
            foreach (var property in at.GetProperties(declared))
                if (property.SetMethod is { IsPublic: true }) Add(property, property.PropertyType);
        }
        All = [.. members.Values.Distinct()];
        Bound = [.. All.Where(it => it.IsBound)];
        Fields = [.. All.Where(it => it.IsField)];
    }

    public Type Type { get; }
    public IReadOnlyList<Member> All { get; }
    /// <summary>Those that are filled by the names of nodes.</summary>
    public IReadOnlyList<Member> Bound { get; }
    /// <summary>Those that a clone copies; the engine's properties are copied by the classes themselves.</summary>
    public IReadOnlyList<Member> Fields { get; }

    public static TypeModel Of(Type type) => Known.TryGetValue(type, out var model) ? model : Known[type] = new TypeModel(type);

    /// <summary>Lets layouts name assets of this type.</summary>
    public static void AddAsset(Type type) => Assets.Add(type);

    public Member? Find(string name) => members.GetValueOrDefault(name);

    private void Add(MemberInfo info, Type type)
    {
        if (info.IsDefined(typeof(UnboundAttribute))) return;
        if (KindOf(type.IsArray ? type.GetElementType()! : type) is not { } kind) return;
        var member = new Member(info, type) { Kind = kind };
        members.TryAdd(member.Name, member);
        members.TryAdd(info.Name, member);
    }

    private static MemberKind? KindOf(Type type)
    {
        if (type == typeof(Node)) return MemberKind.Node;
        if (typeof(Component).IsAssignableFrom(type)) return MemberKind.Component;
        if (type.IsDefined(typeof(RecordAttribute))) return MemberKind.Record;
        if (Assets.Contains(type)) return MemberKind.Asset;
        return ValueParser.Knows(type) ? MemberKind.Value : null;
    }
}
