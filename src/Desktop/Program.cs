using QuayMeadow.Desktop;
using QuayMeadow.Engine;
using QuayMeadow.Game;

if (Options.Parse(args, out string problem) is not { } options)
{
    Console.Error.WriteLine(problem);
    Console.Error.WriteLine(Options.Help);
    return 2;
}
if (options.WantsHelp)
{
    Console.WriteLine(Options.Help);
    return 0;
}

Directory.CreateDirectory(options.Data);
Log.ToFile(Path.Combine(options.Data, "log.txt"));
FileManager.Use(options.Content, options.Data);
await using var server = new LocalServer(options);
var servers = server.Start();
StartUp.FindServers = () => servers;
bool opened = Host.Run(new HostOptions
{
    Title = "Quay Meadow", Width = options.Width, Height = options.Height, DataFolder = options.Data,
    BuildScene = () =>
    {
        StartScene.Build();
        if (options.Screenshot != null && !Screenshot.Waits) Screenshot.Take(options.Screenshot);
    },
});
if (!opened) Console.Error.WriteLine("No window can be opened: there is no display, or it has no OpenGL 3.3.");
return opened && (options.Screenshot == null || Screenshot.Taken) ? 0 : 1;
