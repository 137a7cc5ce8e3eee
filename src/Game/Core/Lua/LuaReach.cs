using System.Numerics;
using System.Reflection;

namespace QuayMeadow.Game;

/// <summary>What Lua can touch: the game's own classes, the nodes, components and plain values of the engine, lists and vectors.</summary>
[Unpatchable]
internal static class LuaReach
{
    private const BindingFlags Declared =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    private static readonly string[] plain = ["System.Collections.Generic", "System.Numerics"];
    private static readonly Dictionary<(Type, string), MemberInfo[]> members = [];

    /// <summary>The class named "MailView", or "Player.Mail" where it has a namespace of its own.</summary>
    public static Type FindClass(string name)
    {
        var types = AppDomain.CurrentDomain.GetAssemblies()
            .Where(assembly => PatchSlot.IsIn(assembly) || assembly == typeof(Node).Assembly)
            .Select(assembly => assembly.GetType(name) ?? assembly.GetType($"{assembly.GetName().Name}.{name}"))
            .Append(typeof(Vector3).Assembly.GetType($"{typeof(Vector3).Namespace}.{name}"));
        return types.FirstOrDefault(type => type != null && Holds(type)) ?? throw new MissingMemberException($"There is no class {name}");
    }

    /// <summary>The members with this name, those of the class itself before those of its bases.</summary>
    public static MemberInfo[] Members(Type type, string name)
    {
        if (!members.TryGetValue((type, name), out var found))
        {
            found = [.. Line(type).Where(Holds).SelectMany(one => one.GetMember(name, Declared).Where(member => IsOpen(one, member)))];
            members[(type, name)] = found;
        }
        return found.Length > 0 ? found : throw new MissingMemberException($"{type.Name} has no {name}");
    }

    private static IEnumerable<Type> Line(Type type)
    {
        for (var one = type; one != null; one = one.BaseType)
            yield return one;
        if (type == typeof(Node))
            yield return typeof(NodeSearch);
    }

    private static bool Holds(Type type)
    {
        if (PatchSlot.IsIn(type.Assembly))
            return !type.IsDefined(typeof(UnpatchableAttribute)) && (type.DeclaringType == null || Holds(type.DeclaringType));
        if (type.Assembly == typeof(Node).Assembly)
            return type.IsValueType || type == typeof(Node) || type == typeof(NodeSearch) || type.IsAssignableTo(typeof(Component));
        return plain.Contains(type.Namespace);
    }

    /// <summary>A patch stands for a method of the game, so it sees all that the method saw.</summary>
    private static bool IsOpen(Type type, MemberInfo member) => PatchSlot.IsIn(type.Assembly) || member switch
    {
        MethodBase method => method.IsPublic,
        FieldInfo field => field.IsPublic,
        PropertyInfo property => property.GetMethod?.IsPublic == true,
        _ => false,
    };
}
