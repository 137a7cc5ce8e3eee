/*
 * Finds out by reflection which hooks a component type overrides and remembers the answer per
 * type, so that Scene.Join lists a component only where it has something to run.
 */
using System.Reflection;

namespace QuayMeadow.Engine;

/// <summary>Which hooks a component class overrides: the others cost nothing.</summary>
internal readonly record struct Hooks(bool Update, bool LateUpdate, bool Host)
{
    private static readonly Dictionary<Type, Hooks> Known = [];

    public static Hooks Of(Type type)
    {
        if (Known.TryGetValue(type, out var hooks)) return hooks;
        return Known[type] = new Hooks(
            Overrides(type, "OnUpdate"),
            Overrides(type, "OnLateUpdate"),
            Overrides(type, "OnPause") || Overrides(type, "OnFocus") || Overrides(type, "OnQuit"));
    }

    /// <summary>
    /// An override anywhere between the type and Component counts, since DeclaringType names the
    /// class of the most derived one.
    /// </summary>
    private static bool Overrides(Type type, string hook) =>
        type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public)!.DeclaringType != typeof(Component);
}
