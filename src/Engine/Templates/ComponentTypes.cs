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
        foreach (var (assembly, space) in Homes) type ??= assembly.GetType($"{space}.{name}");
        return Known[name] = type != null && typeof(Component).IsAssignableFrom(type) && !type.IsAbstract ? type : null;
    }
}
