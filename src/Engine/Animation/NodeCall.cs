using System.Reflection;

namespace QuayMeadow.Engine;

/// <summary>Calls methods by the names that content gives them.</summary>
internal static class NodeCall
{
    private static readonly Dictionary<(Type, string), MethodInvoker?> Known = [];

    /// <summary>Runs the public method without parameters on the first component that has it: on this node or the nearest above.</summary>
    /// <returns>false when there is none</returns>
    public static bool Run(Node node, string method)
    {
        for (var at = node; at != null; at = at.Parent)
            for (int i = 0; i < at.ComponentCount; i++)
            {
                var component = at.ComponentAt(i);
                if (Find(component.GetType(), method) is not { } call) continue;
                try { call.Invoke(component); }
                catch (Exception e) { Log.Error(e.InnerException ?? e, component); }
                return true;
            }
        return false;
    }

    private static MethodInvoker? Find(Type type, string name)
    {
        if (Known.TryGetValue((type, name), out var call)) return call;
        return Known[(type, name)] = type.GetMethod(name, Type.EmptyTypes) is { } method ? MethodInvoker.Create(method) : null;
    }
}
