using QuayMeadow.PatchWeaver;

if (args is not [var assembly, var references])
{
    Console.Error.WriteLine("usage: PatchWeaver ASSEMBLY FILE-WITH-ITS-REFERENCES");
    return 2;
}
// a short run on one heap of short-lived trees: collecting it costs a third of the time and frees nothing
GC.TryStartNoGCRegion(240_000_000);
AssemblyFile.Weave(assembly, File.ReadAllLines(references));
return 0;
