using System.Reflection;

namespace QuayMeadow.Shared;

/// <summary>The place of one method, constructor or accessor where a patch can be put. The build gives every method its
/// slot: a static field of the class <see cref="Holder"/> in the method's own assembly.</summary>
[Unpatchable]
public sealed class PatchSlot
{
    private const string Holder = "<PatchSlots>";
    private const string BaseCall = "base_";
    private const BindingFlags Declared =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    private static readonly List<PatchSlot> filled = [];

    private readonly FieldInfo field;

    private PatchSlot(MethodBase method, FieldInfo field)
    {
        Method = method;
        this.field = field;
    }

    public MethodBase Method { get; }

    /// <summary>Whether the build gave slots to the code in an assembly: it is the game's own.</summary>
    public static bool IsIn(Assembly assembly) => assembly.GetType(Holder) != null;

    /// <summary>The slots of all overloads that the type itself declares under a name ("Show", "get_Title", ".ctor"), or of
    /// the one with these parameters ("Show(String, Int32)"). What a class has from a generic one is its own: "GetRow", "get_Instance".</summary>
    public static List<PatchSlot> Find(Type type, string method)
    {
        var slots = FindOwn(type, method);
        return slots.Count == 0 && type.BaseType is { IsGenericType: true } source ? Find(source, method) : slots;
    }

    private static List<PatchSlot> FindOwn(Type type, string method)
    {
        var slots = new List<PatchSlot>();
        var name = method.Split('(')[0];
        var holder = type.Assembly.GetType(Holder);
        var overloads = type.GetMembers(Declared).OfType<MethodBase>().Where(one => one.Name == name).OrderBy(one => one.MetadataToken);
        foreach (var (index, overload) in overloads.Index())
        {
            var field = type.IsGenericType ? type.GetField($"{Holder}{name}#{index}", Declared) : holder?.GetField($"{type.FullName}.{name}#{index}", Declared);
            if (field != null && (name == method || method == Signature(overload)))
            {
                slots.Add(new PatchSlot(overload, field));
            }
        }
        return slots;
    }

    /// <summary>Empties every slot, so that all methods run their own bodies again.</summary>
    public static void ClearAll()
    {
        filled.ForEach(slot => slot.field.SetValue(null, null));
        filled.Clear();
        Patch.InGenericClass = false;
    }

    public void Fill(PatchBody body)
    {
        field.SetValue(null, new Patch(body));
        Patch.InGenericClass |= Method.DeclaringType!.IsGenericType;
        filled.Add(this);
    }

    /// <summary>Runs the method's own body, patched or not. A constructor runs whole, its field initialisers included.</summary>
    public object? CallOriginal(object? self, object?[] arguments)
    {
        object? Call() => Target(self).Invoke(self, BindingFlags.DoNotWrapExceptions, null, arguments, null);
        return field.GetValue(null) is Patch patch ? patch.StepAside(Call) : Call();
    }

    /// <summary>An object whose class overrides the method gets to this body through the base call of the override next to it.</summary>
    private MethodBase Target(object? self)
    {
        var target = Method;
        if (Method.IsVirtual)
        {
            var parameters = Array.ConvertAll(Method.GetParameters(), parameter => parameter.ParameterType);
            for (var type = self?.GetType(); type != null && type != Method.DeclaringType; type = type.BaseType)
            {
                target = type.GetMethod(BaseCall + Method.Name, Declared, parameters) ?? target;
            }
        }
        return target;
    }

    private static string Signature(MethodBase method) =>
        $"{method.Name}({string.Join(", ", method.GetParameters().Select(parameter => parameter.ParameterType.Name))})";
}
