using System.Reflection;

namespace QuayMeadow.Server;

/// <summary>
/// The method is told when a player does something: <c>(Call call, Mined deed)</c>. Whoever does the deed names it with
/// <see cref="Deeds.Happened"/> and knows none of those who count it.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class HearsAttribute : Attribute;

internal static class Deeds
{
    private static readonly MethodInfo[] all =
        [.. typeof(Deeds).Assembly.GetTypes().SelectMany(type => type.GetMethods(BindingFlags.Static | BindingFlags.Public))
            .Where(method => method.IsDefined(typeof(HearsAttribute)))];

    /// <summary>Tells all who count such deeds. One that refuses refuses the whole action.</summary>
    public static void Happened<TDeed>(this Call call, TDeed deed) => Hearers<TDeed>.Tell?.Invoke(call, deed);

    private static class Hearers<TDeed>
    {
        public static readonly Action<Call, TDeed>? Tell = (Action<Call, TDeed>?)Delegate.Combine(
            [.. all.Where(method => method.GetParameters()[1].ParameterType == typeof(TDeed)).Select(method => method.CreateDelegate<Action<Call, TDeed>>())]);
    }
}
