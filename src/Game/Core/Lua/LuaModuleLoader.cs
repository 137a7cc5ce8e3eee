using System.Text;
using Lua;

namespace QuayMeadow.Game;

/// <summary>Finds the module "shop.prices" in the file "Lua/shop/prices.lua".</summary>
[Unpatchable]
internal sealed class LuaModuleLoader(Func<string, byte[]?> readFile) : ILuaModuleLoader
{
    public bool Exists(string module) => Read(module) != null;

    /// <summary>Always as text: precompiled code could break out of the interpreter.</summary>
    public ValueTask<LuaModule> LoadAsync(string module, CancellationToken cancel) =>
        new(new LuaModule(module, Encoding.UTF8.GetString(Read(module)!)));

    private byte[]? Read(string module) => readFile($"Lua/{module.Replace('.', '/')}.lua");
}
