/*
 * Two buffered streams pass their text to callbacks, which cut trailing whitespace, line breaks
 * included, and log normal and error output separately.
 */
using Lua.IO;

namespace QuayMeadow.Game;

/// <summary>What a module prints goes to the log.</summary>
[Unpatchable]
internal sealed class LuaOutput : ILuaStandardIO
{
    public ILuaStream Input { get; } = ILuaStream.CreateFromString("");
    public ILuaStream Output { get; } = new BufferedOutputStream(text => Logger.Log(text.ToString().TrimEnd()));
    public ILuaStream Error { get; } = new BufferedOutputStream(text => Logger.LogError(text.ToString().TrimEnd()));
}
