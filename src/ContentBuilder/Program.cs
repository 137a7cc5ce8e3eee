/*
 * Reads the command line, then either lists the texts to translate for one language or builds the
 * content. The exit code is 0 for success, 1 for a build with problems and 2 for wrong arguments
 * or a missing content folder.
 */
using System.Diagnostics;
using QuayMeadow.ContentBuilder;

string content = "content", output = ".build/content", language = "";
// Options come in pairs of name and value. A name without a value, or an unknown language, ends in
// the usage text; of a repeated option the last counts.
for (int i = 0; i < args.Length; i += 2)
{
    if (i + 1 < args.Length && args[i] == "--content") content = args[i + 1];
    else if (i + 1 < args.Length && args[i] == "--out") output = args[i + 1];
    else if (i + 1 < args.Length && args[i] == "--texts" && Languages.All.Contains(args[i + 1])) language = args[i + 1];
    else
    {
        Console.Error.WriteLine("usage: ContentBuilder [--content DIR] [--out DIR]");
        Console.Error.WriteLine($"       ContentBuilder [--content DIR] --texts {string.Join('|', Languages.All)}   lists what there is to translate");
        return 2;
    }
}
if (!Directory.Exists(content))
{
    Console.Error.WriteLine($"there is no content folder {Path.GetFullPath(content)}");
    return 2;
}

if (language != "")
{
    new TranslationList(content, language).Write(Console.Out);
    return 0;
}

// the library reads a picture within a picture on another thread of the pool, while all of them draw
ThreadPool.SetMinThreads(Environment.ProcessorCount * 32, Environment.ProcessorCount);

var watch = Stopwatch.StartNew();
var build = new ContentBuild(content, output);
bool good = build.Run();
// Problems go to the error stream, the one line of summary to standard output.
foreach (string line in build.Problems.Lines) Console.Error.WriteLine(line);
Console.WriteLine(good
    ? $"content: {build.Ran.Count} parts built in {watch.ElapsedMilliseconds} ms"
    : $"content: {build.Problems.Count} problems");
return good ? 0 : 1;
