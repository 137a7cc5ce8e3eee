using System.Reflection;
using Lua;

namespace QuayMeadow.Game;

/// <summary>One way to call something of the game. For an instance method Lua gives the object first.</summary>
[Unpatchable]
internal sealed record LuaOverload(MethodBase Method, bool TakesSelf, Func<object?, object?[], object?> Run)
{
    public static LuaOverload Of(MethodInfo method) =>
        new(method, !method.IsStatic, (self, arguments) => method.Invoke(self, BindingFlags.DoNotWrapExceptions, null, arguments, null));

    public static LuaOverload Of(ConstructorInfo constructor) =>
        new(constructor, false, (_, arguments) => constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, arguments, null));

    public static LuaOverload Original(PatchSlot slot) => new(slot.Method, !slot.Method.IsStatic, slot.CallOriginal);
}

/// <summary>The overloads behind one name as one function: the first whose parameters take the arguments is called. It gives the
/// result, then the values of ref and out parameters.</summary>
[Unpatchable]
internal sealed class LuaOverloads(string name, IReadOnlyList<LuaOverload> overloads, LuaValues values)
{
    public LuaFunction Function => new(name, (call, _) => new(call.Return(Call(call.Arguments))));

    public LuaValue[] Call(ReadOnlySpan<LuaValue> given)
    {
        foreach (var overload in overloads)
        {
            object? self = null;
            var method = overload.Method;
            if (overload.TakesSelf && (given.IsEmpty || !values.TryToGame(given[0], method.DeclaringType!, out self) || self == null))
                continue;
            var parameters = method.GetParameters();
            if (Bind(parameters, overload.TakesSelf ? given[1..] : given) is { } arguments)
            {
                var result = overload.Run(self, arguments);
                var changed = arguments.Where((_, index) => parameters[index].ParameterType.IsByRef);
                return method is MethodInfo { ReturnType: var type } && type == typeof(void)
                    ? [.. changed.Select(values.ToLua)]
                    : [values.ToLua(result), .. changed.Select(values.ToLua)];
            }
        }
        throw new ArgumentException($"{name} does not take ({string.Join(", ", given.ToArray())})");
    }

    /// <summary>Null when the arguments do not fit. A last parameter marked params takes all that is left.</summary>
    private object?[]? Bind(ParameterInfo[] parameters, ReadOnlySpan<LuaValue> given)
    {
        var bound = new object?[parameters.Length];
        for (var i = 0; i < bound.Length; i++)
        {
            var type = parameters[i].ParameterType;
            if (i < given.Length && values.TryToGame(given[i], type.IsByRef ? type.GetElementType()! : type, out bound[i]))
                continue;
            if (parameters[i].IsDefined(typeof(ParamArrayAttribute)))
            {
                return values.TryToList(given[Math.Min(i, given.Length)..], type, out bound[i]) ? bound : null;
            }
            if (i < given.Length ? !(parameters[i].IsOut && given[i].Type == LuaValueType.Nil) : !parameters[i].HasDefaultValue)
                return null;
            bound[i] = parameters[i].HasDefaultValue ? parameters[i].DefaultValue : null;
        }
        return given.Length <= bound.Length ? bound : null;
    }
}
