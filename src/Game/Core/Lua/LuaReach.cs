using System.Numerics;
using System.Reflection;

namespace QuayMeadow.Game;

/// <summary>What Lua can touch: the game's own classes, lists and vectors, and of the engine all that the game's methods work with, but
/// for what reaches files, other computers and the process.</summary>
[Unpatchable]
internal static class LuaReach
{
    private const BindingFlags Declared =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    private static readonly string[] plain = ["System.Collections.Generic", "System.Numerics"];
    private static readonly HashSet<Type> engine =
    [
        typeof(Node), typeof(NodeSearch), typeof(Rect), typeof(Tween), typeof(Sequence), typeof(Curve), typeof(DelayedCall), typeof(Routine), typeof(Wait),
        typeof(Time), typeof(Rng), typeof(Chance), typeof(Input), typeof(PointerEvent), typeof(Markup), typeof(Form), typeof(Prefs),
        typeof(Template), typeof(Sprite), typeof(Texture), typeof(Material), typeof(Clip), typeof(AudioClip),
    ];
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
            return type.IsValueType || engine.Contains(type) || type.IsAssignableTo(typeof(Component));
        return plain.Contains(type.Namespace);
    }

    /// <summary>A patch stands for a method of the game, so it sees all that the method saw.</summary>
    private static bool IsOpen(Type type, MemberInfo member) => PatchSlot.IsIn(type.Assembly) || member switch
    {
        { Name: nameof(Prefs.Open) } when type == typeof(Prefs) => false,
        MethodBase method => method.IsPublic,
        FieldInfo field => field.IsPublic,
        PropertyInfo property => property.GetMethod?.IsPublic == true,
        _ => false,
    };
}
