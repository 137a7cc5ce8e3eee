/*
 * Runs the game from the command line to its exit code: 2 for options that make no sense, 1 for
 * missing content, for a folder that an unattended run cannot use or for a picture that was not
 * saved, else 0. The data folder opens before the servers and closes after them.
 */
using QuayMeadow.Desktop;
using QuayMeadow.Engine;
using QuayMeadow.Game;
using QuayMeadow.Shared;

if (Options.Parse(args, out string problem) is not { } options)
{
    Console.Error.WriteLine($"{problem}. ./play --help lists the options");
    return 2;
}
if (!File.Exists(Path.Combine(options.Content, FileList.Name)))
{
    Console.Error.WriteLine($"There is no built content in {options.Content}.");
    return 1;
}
var folder = new DataFolder(options);
// a player reads it in the window
if (folder.Open() is { } trouble && options.IsUnattended)
{
    Console.Error.WriteLine(trouble.Message);
    return 1;
}
FileManager.Use(options.Content, options.ServerData);
DeviceTicket.Keyless = options.KeylessData;
await using (var servers = new Servers(options, folder))
{
    // while the window opens, which has no time for every byte
    var damaged = Task.Run(() => FileList.Damaged(options.Content, thorough: folder.HasFailed).FirstOrDefault());
    // Starts early and drops the result: a later Find awaits the same start, or begins anew if it
    // failed.
    _ = servers.Find();
    StartUp.FindServers = servers.Find;
    StartScene.ForDevelopers = options.Developer;
    Host.Run(new HostOptions
    {
        Title = "Quay Meadow", Width = options.Width, Height = options.Height,
        BuildScene = () =>
        {
            folder.Open();    // before anybody asks for settings
            if (damaged.Result is { } file) DamagedScene.Build(file);
            else StartScene.Build();
            if (options.IsUnattended) Unattended.Begin(options);
        },
    });
}
// May delete the data, so the servers, disposed at the end of the block above, must be done with
// it.
folder.Close();
return options.Screenshot == null || Unattended.Succeeded ? 0 : 1;
