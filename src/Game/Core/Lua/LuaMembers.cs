/*
 * Turns what a Lua script does with a proxy into reflection on the C# object or class behind it.
 * The metatable's functions receive the proxy first and lead to Get, Set or Call; LuaReach finds
 * the members by name, LuaValues converts in both directions, and LuaOverloads makes the calls. A
 * proxy without a target stands for a class, so its fields and properties are read and set as
 * static ones.
 */
using System.Collections;
using System.Reflection;
using Lua;
using Lua.Runtime;

namespace QuayMeadow.Game;

/// <summary>What Lua can do with a <see cref="LuaProxy"/>: <c>mail.Title</c>, <c>mail:Open()</c>, <c>mails[0]</c>, <c>#mails</c>,
/// <c>MailView.Show()</c>, <c>BagItemData(1, 5)</c>, <c>callback()</c>. Where C# has a type argument, Lua gives the class:
/// <c>node:Get(Label)</c>.</summary>
[Unpatchable]
internal sealed class LuaMembers(LuaValues values)
{
    private readonly Dictionary<(Type, string), LuaFunction> methods = [];

    /// <summary>
    /// The false under Metatable hides this table from getmetatable and keeps setmetatable from
    /// replacing it.
    /// </summary>
    public LuaTable Metatable() => new()
    {
        [Metamethods.Index] = Function("index", (self, call) => Get(self, call.GetArgument(1))),
        [Metamethods.NewIndex] = Function("newindex", (self, call) => Set(self, call.GetArgument(1), call.GetArgument(2))),
        [Metamethods.Len] = Function("len", (self, _) => ((ICollection)self.Target!).Count),
        [Metamethods.ToString] = Function("tostring", (self, _) => self.ToString()),
        [Metamethods.Call] = new LuaFunction("call", (call, _) => new(call.Return(Call(call.GetArgument<LuaProxy>(0), call.Arguments)))),
        [Metamethods.Metatable] = false,
    };

    private static LuaFunction Function(string name, Func<LuaProxy, LuaFunctionExecutionContext, LuaValue> body) =>
        new(name, (call, _) => new(call.Return(body(call.GetArgument<LuaProxy>(0), call))));

    private LuaValue Get(LuaProxy self, LuaValue key)
    {
        if (!key.TryRead<string>(out var name))
            return values.ToLua(((IList)self.Target!)[key.Read<int>()]);
        // The first member found decides the kind. For a method that is enough, as Methods looks
        // up all overloads of the name again.
        return LuaReach.Members(self.Type, name)[0] switch
        {
            FieldInfo field => values.ToLua(field.GetValue(self.Target)),
            PropertyInfo property => values.ToLua(property.GetValue(self.Target)),
            Type nested => values.ClassToLua(nested),
            _ => Methods(self.Type, name),
        };
    }

    private LuaValue Set(LuaProxy self, LuaValue key, LuaValue value)
    {
        if (!key.TryRead<string>(out var name))
        {
            var list = (IList)self.Target!;
            list[key.Read<int>()] = values.ToGame(value, LuaValues.ItemType(self.Type)!);
            return LuaValue.Nil;
        }
        switch (LuaReach.Members(self.Type, name)[0])
        {
            case FieldInfo field:
                field.SetValue(self.Target, values.ToGame(value, field.FieldType));
                break;
            case PropertyInfo property:
                // The setter is looked up through LuaReach by its own name, "set_Title" for Title,
                // instead of being taken from the property.
                var accessor = (MethodInfo)LuaReach.Members(self.Type, "set_" + name)[0];
                accessor.Invoke(self.Target, [values.ToGame(value, property.PropertyType)]);
                break;
            default:
                throw new MissingMemberException($"{self.Type.Name}.{name} cannot be set");
        }
        return LuaValue.Nil;
    }

    private LuaValue[] Call(LuaProxy self, ReadOnlySpan<LuaValue> arguments)
    {
        // Invoke is an instance method, so the delegate stays in front as its target: callback(3)
        // passes on both callback and 3.
        if (self.Target is Delegate)
            return new LuaOverloads("callback", [LuaOverload.Of(self.Type.GetMethod("Invoke")!)], values).Call(arguments);
        if (self.Target != null)
            throw new InvalidOperationException($"{self} cannot be called");
        // Only the class's own constructors count, not those of a base. The class itself is cut
        // off the arguments: BagItemData(1, 5) arrives as three values, and the constructor gets 1
        // and 5.
        var constructors = LuaReach.Members(self.Type, ".ctor").Cast<ConstructorInfo>().Where(one => one.DeclaringType == self.Type);
        return new LuaOverloads(self.Type.Name, [.. constructors.Select(LuaOverload.Of)], values).Call(arguments[1..]);
    }

    private LuaFunction Methods(Type type, string name)
    {
        // Reflection runs once for each type and name; later reads get the same function back.
        if (!methods.TryGetValue((type, name), out var function))
        {
            var found = LuaReach.Members(type, name).OfType<MethodInfo>().ToList();
            var plain = Overloads(found.Where(one => !one.ContainsGenericParameters));
            var generic = found.FindAll(one => one.IsGenericMethodDefinition && one.GetGenericArguments().Length == 1);
            function = new(name, (call, _) => new(call.Return(Call(call.Arguments))));
            methods.Add((type, name), function);

            LuaValue[] Call(ReadOnlySpan<LuaValue> given)
            {
                // Where a generic overload exists, the first class among the arguments becomes its
                // type argument and is taken out of the list. So node:Get(Label) arrives as node
                // and Label, closes the method over Label and passes on node alone. Without such a
                // class the plain overloads are called.
                for (var i = 0; i < given.Length && generic.Count > 0; i++)
                    if (given[i].TryRead<LuaProxy>(out var proxy) && proxy.Target == null)
                        return Overloads(generic.Select(one => one.MakeGenericMethod(proxy.Type))).Call([.. given[..i], .. given[(i + 1)..]]);
                return plain.Call(given);
            }
        }
        return function;

        LuaOverloads Overloads(IEnumerable<MethodInfo> some) => new($"{type.Name}.{name}", [.. some.Select(LuaOverload.Of)], values);
    }
}
