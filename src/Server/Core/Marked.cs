using System.Reflection;

namespace QuayMeadow.Server;

/// <summary>Finds the methods that carry a mark, so that nobody has to enter them in a list.</summary>
internal static class Marked
{
    /// <summary>All of them by what their marks name. One name with two methods is an error: one of them would never run.</summary>
    public static Dictionary<TKey, TMethod> Collect<TMark, TKey, TMethod>(IEnumerable<Type> types, Func<TMark, TKey> name, Func<MethodInfo, TMark, TMethod> make)
        where TMark : Attribute where TKey : notnull
    {
        var found = new Dictionary<TKey, TMethod>();
        foreach (var method in types.SelectMany(static type => type.GetMethods(BindingFlags.Static | BindingFlags.Public)))
        {
            foreach (var mark in method.GetCustomAttributes<TMark>())
            {
                if (!found.TryAdd(name(mark), make(method, mark)))
                    throw new InvalidOperationException($"The action \"{name(mark)}\" has a second method: {method.DeclaringType}.{method.Name}");
            }
        }
        return found;
    }
}
