using Lua;
using Lua.IO;
using Lua.Platforms;
using Lua.Standard;

namespace QuayMeadow.Game;

/// <summary>Runs the downloaded modules, which may put Lua functions in the place of the game's methods:
/// <code>
/// local MailView = import 'MailView'
/// local original
/// original = patch(MailView, 'GetTitle', function(self) return original(self) .. '!' end)
/// </code>
/// A patch reaches a base version as <c>MailView.base_OnShow(self)</c>. That of a routine returns a function, which yields what the
/// routine waits for. Modules have no way to files, processes or reflection.</summary>
[Unpatchable]
public sealed class LuaEnvironment : IDisposable
{
    private readonly LuaState state;

    /// <param name="readFile">Gives the bytes of a file such as "Lua/main.lua", or null when there is none.</param>
    public LuaEnvironment(Func<string, byte[]?> readFile)
    {
        // no file system, no libraries for files, processes and debugging
        state = LuaState.Create(new LuaPlatform(
            CompositeLoaderFileSystem.Create(), new SystemOsEnvironment(), new LuaOutput(), TimeProvider.System));
        state.OpenBasicLibrary();
        state.OpenBitwiseLibrary();
        state.OpenCoroutineLibrary();
        state.OpenMathLibrary();
        state.OpenModuleLibrary();
        state.OpenStringLibrary();
        state.OpenTableLibrary();
        foreach (var loader in (string[])["dofile", "load", "loadfile"])
            state.Environment[loader] = LuaValue.Nil;
        state.ModuleLoader = new LuaModuleLoader(readFile);

        var values = new LuaValues(state);
        state.Environment["import"] = new LuaFunction("import", (call, _) =>
            new(call.Return(values.ClassToLua(LuaReach.FindClass(call.GetArgument<string>(0))))));
        state.Environment["patch"] = LuaPatch.Function(values);
    }

    /// <summary>Runs the entry module. Gives null, or what went wrong; the game is then as if it had no patches.</summary>
    public string? RunMain()
    {
        var problem = Run("require 'main'");
        if (problem != null)
            PatchSlot.ClearAll();
        return problem;
    }

    /// <summary>Gives null, or what went wrong.</summary>
    public string? Run(string code)
    {
        try
        {
            _ = state.DoStringAsync(code, "chunk").AsTask().GetAwaiter().GetResult();
            return null;
        }
        catch (Exception error)
        {
            return error.ToString();
        }
    }

    public void Dispose()
    {
        PatchSlot.ClearAll();
        state.Dispose();
    }
}
