/*
 * Resolves assembly references for Cecil from a fixed list of paths, keeping each opened assembly
 * until Dispose closes them together.
 */
using Mono.Cecil;

namespace QuayMeadow.PatchWeaver;

/// <summary>The assemblies that the compiler was given, opened when first asked for.</summary>
internal sealed class References(IEnumerable<string> paths) : IAssemblyResolver
{
    /// <summary>
    /// Keyed by file name without extension, so two paths ending in the same file name throw here.
    /// </summary>
    private readonly Dictionary<string, string> paths = paths.ToDictionary(path => Path.GetFileNameWithoutExtension(path));
    private readonly Dictionary<string, AssemblyDefinition> opened = [];

    public AssemblyDefinition Resolve(AssemblyNameReference name) => Resolve(name, new ReaderParameters());

    public AssemblyDefinition Resolve(AssemblyNameReference name, ReaderParameters parameters)
    {
        // Only the simple name counts; a reference to another version gets the assembly already
        // opened.
        if (!opened.TryGetValue(name.Name, out var assembly))
        {
            // Lets the opened assembly find its own references through this same list.
            parameters.AssemblyResolver = this;
            assembly = AssemblyDefinition.ReadAssembly(paths[name.Name], parameters);
            opened[name.Name] = assembly;
        }
        return assembly;
    }

    public void Dispose()
    {
        foreach (var assembly in opened.Values)
        {
            assembly.Dispose();
        }
    }
}
