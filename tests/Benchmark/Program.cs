using System.Diagnostics;
using QuayMeadow.Benchmark;
using QuayMeadow.Game;

// Prints what a frame costs the main thread. Each scene has a process of its own: the game keeps much in statics.
FixedScene[] scenes = [new SpritesAndWidgets(), new LongList(), new TweensAndRoutines(), new HomeIsland(), new IdleMainMenu(), new FieldsInCrop(), new WorkshopsAtWork(), new Herd(), new BusySea(), new PuppetPlay(),
    new FirstWindow(LayoutType.CoopActivityView), new FirstWindow(LayoutType.RankingView)];
if (args is [var scene])
{
    Console.WriteLine(Meter.Run(scenes[int.Parse(scene)]) ?? "No window can be opened here. On a machine without a display: xvfb-run dotnet run -c Release --project tests/Benchmark");
    return;
}
for (int i = 0; i < scenes.Length; i++)
{
    // a graphics driver that draws nothing keeps a software renderer out of the figures
    var start = new ProcessStartInfo(Environment.ProcessPath!, [i.ToString()]) { Environment = { ["GALLIUM_NOOP"] = "1", ["GALLIUM_THREAD"] = "0" } };
    using var process = Process.Start(start)!;
    process.WaitForExit();
}
