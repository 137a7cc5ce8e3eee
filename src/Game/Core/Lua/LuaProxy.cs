using Lua;

namespace QuayMeadow.Game;

/// <summary>What Lua holds in the place of an object of the game, or of a class when there is no target.</summary>
[Unpatchable]
internal sealed class LuaProxy(Type type, object? target, LuaTable metatable) : ILuaUserData
{
    public Type Type => type;
    public object? Target => target;
    LuaTable? ILuaUserData.Metatable { get => metatable; set => throw new NotSupportedException(); }

    public override string ToString() => $"{target ?? type}";
}
