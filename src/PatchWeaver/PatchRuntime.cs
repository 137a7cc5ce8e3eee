/*
 * Looks up the Patch class once per woven module and keeps imported references to its members,
 * since emitted code may only name what its own module references.
 */
using Mono.Cecil;

namespace QuayMeadow.PatchWeaver;

/// <summary>The members of the class <c>Patch</c> that woven code calls.</summary>
internal sealed class PatchRuntime
{
    private const string home = "QuayMeadow.Shared";
    private const string patchClass = "QuayMeadow.Shared.Patch";

    private readonly ModuleDefinition module;
    private readonly TypeDefinition patch;
    /// <summary>
    /// Still open over its type parameter; ValueOf closes it for one type at a time.
    /// </summary>
    private readonly MethodReference value;

    public PatchRuntime(ModuleDefinition module)
    {
        this.module = module;
        // The module itself is searched first, because the assembly that defines Patch can be the
        // one being woven.
        patch = module.GetType(patchClass)
            ?? module.AssemblyResolver.Resolve(new AssemblyNameReference(home, null)).MainModule.GetType(patchClass);
        Patch = module.ImportReference(patch);
        Applies = Import("Applies");
        Run = Import("Run");
        value = Import("Value");
        InGenericClass = module.ImportReference(patch.Fields.Single(one => one.Name == "InGenericClass"));
    }

    public TypeReference Patch { get; }
    public MethodReference Applies { get; }
    public MethodReference Run { get; }
    public FieldReference InGenericClass { get; }

    /// <summary>Turns what a patch gave into a type.</summary>
    public MethodReference ValueOf(TypeReference type) => new GenericInstanceMethod(value) { GenericArguments = { type } };

    /// <summary>
    /// Single throws when the name is missing or overloaded, so each method imported here must keep
    /// a unique name in Patch.
    /// </summary>
    private MethodReference Import(string method) => module.ImportReference(patch.Methods.Single(one => one.Name == method));
}
