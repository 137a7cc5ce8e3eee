using System.Reflection;
using Lua;

namespace QuayMeadow.Game;

/// <summary><c>patch(MailView, 'Show', function(self, id) … end)</c> puts the function in the place of all overloads of a method, or of
/// one: 'Show(Int32)'. Accessors are 'get_Title' and 'set_Title', the constructor is '.ctor'. The function gets what the method was
/// given, and returns its result and then the values of ref and out parameters. The game's own method is returned.</summary>
[Unpatchable]
internal static class LuaPatch
{
    private const int mostNested = 100;

    private static int nested;

    public static LuaFunction Function(LuaValues values) => new("patch", (call, _) =>
    {
        var type = call.GetArgument<LuaProxy>(0).Type;
        var method = call.GetArgument<string>(1);
        var function = call.GetArgument<LuaFunction>(2);
        var slots = PatchSlot.Find(type, method);
        if (slots.Count == 0)
            throw new MissingMethodException(type.Name, method);
        foreach (var slot in slots)
            slot.Fill(arguments => Run(slot.Method, function, arguments, values));
        return new(call.Return(new LuaOverloads(method, [.. slots.Select(LuaOverload.Original)], values).Function));
    });

    private static object? Run(MethodBase method, LuaFunction function, object?[] arguments, LuaValues values)
    {
        var results = new Queue<LuaValue>(Call(function, arguments, values));
        object? Next(Type type) => results.TryDequeue(out var value) ? values.ToGame(value, type) : null;

        var result = method is MethodInfo { ReturnType: var type } && type != typeof(void) ? Next(type) : null;
        var first = method.IsStatic ? 0 : 1;
        foreach (var parameter in method.GetParameters().Where(one => one.ParameterType.IsByRef && !one.IsIn))
            arguments[first + parameter.Position] = Next(parameter.ParameterType.GetElementType()!);
        return result;
    }

    /// <summary>A patch that calls its own method without end fails as other errors do, before the stack is used up.</summary>
    private static LuaValue[] Call(LuaFunction function, object?[] arguments, LuaValues values)
    {
        if (nested == mostNested)
            throw new InsufficientExecutionStackException($"More than {mostNested} patches called one another");
        nested++;
        try
        {
            return values.Call(function, arguments);
        }
        finally
        {
            nested--;
        }
    }
}
