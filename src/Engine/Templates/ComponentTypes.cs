using System.Reflection;

namespace QuayMeadow.Engine;

/// <summary>Finds component classes by the names that layouts use: the engine's own and those of the game above it.</summary>
public static class ComponentTypes
{
    private static readonly List<(Assembly Assembly, string Namespace)> Homes = [(typeof(Component).Assembly, "QuayMeadow.Engine")];
    private static readonly Dictionary<string, Type?> Known = [];

    public static void AddHome(Assembly assembly, string space)
    {
        if (!Homes.Contains((assembly, space))) Homes.Add((assembly, space));
        Known.Clear();
    }

    public static Type? Find(string name)
    {
        if (Known.TryGetValue(name, out var type)) return type;
        type = FindAny(name);
        return Known[name] = type != null && typeof(Component).IsAssignableFrom(type) && !type.IsAbstract ? type : null;
    }

    /// <summary>For configuration records, which are no components.</summary>
    internal static Type? FindAny(string name) => Homes.Select(home => home.Assembly.GetType($"{home.Namespace}.{name}")).FirstOrDefault(it => it != null);
}
