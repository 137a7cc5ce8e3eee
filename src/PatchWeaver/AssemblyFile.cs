/*
 * Reads an assembly with its symbols, lets Weaver change it in memory, writes the result to a
 * "woven" folder beside it and then moves that over the input.
 */
using Mono.Cecil;
using Mono.Cecil.Cil;

namespace QuayMeadow.PatchWeaver;

/// <summary>A compiled assembly with its debug symbols, woven in place.</summary>
public static class AssemblyFile
{
    public static void Weave(string path, IEnumerable<string> references)
    {
        using var resolver = new References(references);
        var woven = Path.Combine(Path.GetDirectoryName(path)!, "woven", Path.GetFileName(path));
        // This block ends before the moves below because Cecil reads lazily and keeps the input
        // open until the module is disposed.
        using (var module = ModuleDefinition.ReadModule(path, new ReaderParameters
        {
            AssemblyResolver = resolver,
            SymbolReaderProvider = new DefaultSymbolReaderProvider(throwIfNoSymbol: false),
        }))
        {
            // The holder class marks an assembly that is already woven; a second pass would add
            // its slots again.
            if (SlotHolder.IsIn(module))
            {
                return;
            }
            Weaver.Weave(module);
            Directory.CreateDirectory(Path.GetDirectoryName(woven)!);
            module.Write(woven, new WriterParameters { WriteSymbols = module.HasSymbols, DeterministicMvid = true });
        }
        // written aside first, so that an interrupted build leaves a whole assembly
        File.Move(woven, path, overwrite: true);
        var symbols = Path.ChangeExtension(woven, ".pdb");
        // An input without symbols yields no .pdb here.
        if (File.Exists(symbols))
        {
            File.Move(symbols, Path.ChangeExtension(path, ".pdb"), overwrite: true);
        }
    }
}
