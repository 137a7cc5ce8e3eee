using System.Collections;
using System.Linq.Expressions;
using System.Runtime.CompilerServices;
using Lua;

namespace QuayMeadow.Game;

/// <summary>Carries values between the game and Lua. Numbers, texts and truth values are copied, enums are numbers, all else is a
/// <see cref="LuaProxy"/>. Towards the game, functions become callbacks or routines, tables become lists and classes types.</summary>
[Unpatchable]
internal sealed class LuaValues
{
    private const string routineSteps = """
        local routine = coroutine.create(...)
        return function()
          local fine, wait = coroutine.resume(routine)
          if not fine then error(wait, 0) end
          return coroutine.status(routine) ~= 'dead', wait
        end
        """;

    private readonly LuaState state;
    private readonly LuaTable metatable;
    private readonly ConditionalWeakTable<object, LuaProxy> proxies = [];
    private readonly ConditionalWeakTable<LuaFunction, Dictionary<Type, Delegate>> callbacks = [];

    public LuaValues(LuaState state)
    {
        this.state = state;
        metatable = new LuaMembers(this).Metatable();
    }

    public LuaValue ClassToLua(Type type) => new(new LuaProxy(type, null, metatable));

    public LuaValue ToLua(object? value) => value switch
    {
        null => LuaValue.Nil,
        bool truth => truth,
        string text => text,
        _ when IsNumber(value.GetType()) => Convert.ToDouble(value),
        ValueType => new(new LuaProxy(value.GetType(), value, metatable)),
        _ => new(proxies.GetValue(value, it => new LuaProxy(it.GetType(), it, metatable))),
    };

    public bool TryToGame(LuaValue value, Type type, out object? result)
    {
        result = value.Type switch
        {
            LuaValueType.Boolean => value.Read<bool>(),
            LuaValueType.String => value.Read<string>(),
            LuaValueType.Number => Number(value.Read<double>(), Nullable.GetUnderlyingType(type) ?? type),
            LuaValueType.Function when type.IsSubclassOf(typeof(Delegate)) => Callback(value.Read<LuaFunction>(), type),
            LuaValueType.Function when type == typeof(IEnumerator) => Routine(value.Read<LuaFunction>()),
            LuaValueType.Table when TryToList(value.Read<LuaTable>().GetArraySpan(), type, out var list) => list,
            LuaValueType.UserData when value.TryRead<LuaProxy>(out var proxy) => type == typeof(Type) && proxy.Target == null ? proxy.Type : proxy.Target,
            _ => null,
        };
        return result != null
            ? type.IsInstanceOfType(result)
            : value.Type == LuaValueType.Nil && (!type.IsValueType || Nullable.GetUnderlyingType(type) != null);
    }

    /// <summary>A result that a patch left out is null, which stands for the default of any type.</summary>
    public object? ToGame(LuaValue value, Type type) =>
        value.Type == LuaValueType.Nil ? null
        : TryToGame(value, type, out var result) ? result
        : throw new InvalidCastException($"Lua gave {value} where the game needs {type.Name}");

    public LuaValue[] Call(LuaFunction function, IEnumerable<object?> arguments) => Run(function, [.. arguments.Select(ToLua)]);

    // nothing in Lua waits, so the call is over when it comes back
    private LuaValue[] Run(LuaFunction function, params LuaValue[] arguments) => state.CallAsync(function, arguments).AsTask().GetAwaiter().GetResult();

    private static bool IsNumber(Type type) => Type.GetTypeCode(type) is >= TypeCode.SByte and <= TypeCode.Decimal;

    /// <summary>Null when the type cannot hold it: an overload with whole numbers does not take 2.5.</summary>
    private static object? Number(double value, Type type)
    {
        var whole = Math.Floor(value) == value;
        if (type == typeof(object))
            return whole && Math.Abs(value) <= int.MaxValue ? (int)value : value;
        if (!IsNumber(type) || (!whole && Type.GetTypeCode(type) < TypeCode.Single))
            return null;
        return type.IsEnum ? Enum.ToObject(type, (long)value) : Convert.ChangeType(value, type);
    }

    /// <summary>Null for what is no list.</summary>
    public static Type? ItemType(Type type) => type.IsArray ? type.GetElementType() : type.GenericTypeArguments.FirstOrDefault();

    public bool TryToList(ReadOnlySpan<LuaValue> given, Type type, out object? list)
    {
        list = null;
        if (ItemType(type) is not { } itemType)
            return false;
        var items = Array.CreateInstance(itemType, given.Length);
        for (var i = 0; i < given.Length; i++)
        {
            if (!TryToGame(given[i], itemType, out var item))
                return false;
            items.SetValue(item, i);
        }
        list = type.IsArray ? items : Activator.CreateInstance(typeof(List<>).MakeGenericType(itemType), items);
        return type.IsInstanceOfType(list);
    }

    /// <summary>Waits for what the function yields, as the game's own routines do: <c>coroutine.yield(Wait.Seconds(2))</c>.</summary>
    private IEnumerator Routine(LuaFunction body)
    {
        var step = Run(state.Load(routineSteps, "routine"), body)[0].Read<LuaFunction>();
        while (Run(step) is [var goesOn, .. var wait] && goesOn.ToBoolean())
            yield return wait.Length == 0 ? null : ToGame(wait[0], typeof(object));
    }

    /// <summary>Always the same one for a function, so that the game can find it again when it is to be taken off.</summary>
    private Delegate Callback(LuaFunction function, Type type)
    {
        var known = callbacks.GetOrCreateValue(function);
        if (!known.TryGetValue(type, out var callback))
        {
            var invoke = type.GetMethod("Invoke")!;
            var parameters = Array.ConvertAll(invoke.GetParameters(), one => Expression.Parameter(one.ParameterType));
            var arguments = Expression.NewArrayInit(typeof(object), parameters.Select(one => Expression.Convert(one, typeof(object))));
            object? Answer(object?[] given) => ToGame(Call(function, given).FirstOrDefault(), invoke.ReturnType);
            Expression call = Expression.Invoke(Expression.Constant((Func<object?[], object?>)Answer), arguments);
            if (invoke.ReturnType != typeof(void))
                call = Expression.Call(typeof(Patch), nameof(Patch.Value), [invoke.ReturnType], call);
            callback = Expression.Lambda(type, call, parameters).Compile();
            known.Add(type, callback);
        }
        return callback;
    }
}
