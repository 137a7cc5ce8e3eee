/*
 * Reads the compiled assemblies with Mono.Cecil and lists the types whose method bodies refer to
 * file or process calls but do not carry the Unpatchable mark. The two theory rows serve only to
 * pick an assembly each.
 */
using Mono.Cecil;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class LuaReachTests
{
    /// <summary>
    /// Prefixes of type and member. The stream constructors are listed with a string as first
    /// parameter, so those that take a Stream do not match.
    /// </summary>
    private static readonly string[] closed =
    [
        "System.IO.File::", "System.IO.Directory::", "System.IO.FileInfo::", "System.IO.DirectoryInfo::", "System.IO.FileStream::",
        "System.IO.StreamWriter::.ctor(System.String", "System.IO.StreamReader::.ctor(System.String", "System.Diagnostics.Process::Start",
    ];

    /// <summary>Downloaded modules can call what is not marked. What fails here gets the mark, or goes through FileManager.</summary>
    [Theory]
    [InlineData(typeof(LuaEnvironment))]
    [InlineData(typeof(PatchSlot))]
    public void Classes_that_open_files_or_start_programs_are_marked_Unpatchable(Type one)
    {
        using var module = ModuleDefinition.ReadModule(one.Assembly.Location);
        var unmarked =
            from type in module.GetTypes()
            where type.Methods.Any(method => method.HasBody && method.Body.Instructions.Any(Opens)) && !IsMarked(type)
            select type.FullName;
        Assert.Empty(unmarked);
    }

    /// <summary>
    /// Cecil's FullName begins with the return type and a space; cutting that off lets the prefix
    /// meet the declaring type.
    /// </summary>
    private static bool Opens(Mono.Cecil.Cil.Instruction instruction) =>
        instruction.Operand is MethodReference called && closed.Any(called.FullName[(called.FullName.IndexOf(' ') + 1)..].StartsWith);

    /// <summary>
    /// Nested types, lambda closures among them, count as marked when a type around them is.
    /// </summary>
    private static bool IsMarked(TypeDefinition type) =>
        type.CustomAttributes.Any(one => one.AttributeType.Name == nameof(UnpatchableAttribute))
        || (type.DeclaringType != null && IsMarked(type.DeclaringType));
}
