namespace QuayMeadow.Engine;

/// <summary>Finds pictures, templates and other assets by "bundle/name" in what is open.</summary>
public static class Assets
{
    /// <summary>Answers for a type, a bundle and a name; null when there is none.</summary>
    internal static Func<Type, string, string, object?> Source { get; set; } = Bundle.Find;

    /// <param name="name">A layout, or "bundle/name" for what lies elsewhere.</param>
    public static Template? FindTemplate(string name) => (Template?)Find(typeof(Template), name.Contains('/') ? name : "layout/" + name);

    /// <summary>A missing asset is logged and drawn as a visible placeholder.</summary>
    public static T? Load<T>(string path) where T : class => (T?)Load(typeof(T), path);

    internal static object? Load(Member member, object paths)
    {
        if (paths is string path) return Load(member.Type, path);
        var names = (string[])paths;
        var array = Array.CreateInstance(member.ItemType, names.Length);
        for (int i = 0; i < names.Length; i++) array.SetValue(Load(member.ItemType, names[i]), i);
        return array;
    }

    internal static bool Has(Type type, string path) => Find(type, path) != null;

    private static object? Find(Type type, string path)
    {
        int slash = path.IndexOf('/');
        return Source(type, slash < 0 ? "" : path[..slash], path[(slash + 1)..]);
    }

    private static object? Load(Type type, string path)
    {
        if (Find(type, path) is { } asset) return asset;
        Log.Error($"There is no {type.Name} {path}");
        return type == typeof(Sprite) ? Sprite.Missing : type == typeof(Texture) ? Texture.Missing : null;
    }
}
