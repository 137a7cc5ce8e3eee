using QuayMeadow.Desktop;
using QuayMeadow.Engine;
using QuayMeadow.Game;
using QuayMeadow.Shared;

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
if (!File.Exists(Path.Combine(options.Content, FileList.Name)))
{
    Console.Error.WriteLine($"There is no built content in {options.Content}.");
    return 1;
}
// still there when a start gets nowhere
string begun = Path.Combine(options.Data, "begun");
bool hasFailed;
try
{
    PrivateFolder.Make(options.Data);
    if (options.FormerData is { } former) HomeFolder.Bring(former, options.Data);
    hasFailed = File.Exists(begun);
    File.WriteAllBytes(begun, []);
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine($"The game can keep nothing in {options.Data}: {error.Message}\nChoose another folder with --data.");
    return 1;
}

Log.ToFile(Path.Combine(options.Data, "log.txt"));
FileManager.Use(options.Content, options.ServerData);
await using (var servers = new Servers(options))
{
    // while the window opens, which has no time for every byte
    var damaged = Task.Run(() => FileList.Damaged(options.Content, thorough: hasFailed).FirstOrDefault());
    _ = servers.Find();
    StartUp.FindServers = servers.Find;
    StartScene.ForDevelopers = options.Developer;
    Host.Run(new HostOptions
    {
        Title = "Quay Meadow", Width = options.Width, Height = options.Height, DataFolder = options.Data,
        BuildScene = () =>
        {
            if (damaged.Result is { } file) DamagedScene.Build(file);
            else StartScene.Build();
            if (options.IsUnattended) Unattended.Begin(options);
        },
    });
}
if (Milestones.IsReached(StartScene.Furthest)) File.Delete(begun);
Log.ToFile(null);
if (options.ForgetsData) Directory.Delete(options.Data, recursive: true);
return options.Screenshot == null || Unattended.Succeeded ? 0 : 1;
