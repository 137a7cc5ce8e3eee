using System.Diagnostics;
using QuayMeadow.Benchmark;

// Prints what a frame costs the main thread. A graphics driver that draws nothing keeps a software renderer out of the figures.
if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("GALLIUM_NOOP") == null)
{
    var again = new ProcessStartInfo(Environment.ProcessPath!, args) { Environment = { ["GALLIUM_NOOP"] = "1", ["GALLIUM_THREAD"] = "0" } };
    using var process = Process.Start(again)!;
    process.WaitForExit();
    return process.ExitCode;
}

FixedScene[] scenes = [new SpritesAndWidgets(), new LongList(), new TweensAndRoutines(), new HomeIsland()];
foreach (var scene in scenes)
{
    if (Meter.Run(scene) is not { } line)
    {
        Console.Error.WriteLine("No window can be opened here. On a machine without a display: xvfb-run dotnet run -c Release --project tests/Benchmark");
        return 1;
    }
    Console.WriteLine(line);
}
return 0;
