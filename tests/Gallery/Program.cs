/*
 * Reads the options, runs the gallery on freshly built content with a temporary data folder, and
 * returns 0, 1 without the wanted screenshot, or 2 for wrong options.
 */
using QuayMeadow.ContentBuilder;
using QuayMeadow.Engine;
using QuayMeadow.Gallery;
using QuayMeadow.Game;

const string usage = "dotnet run --project tests/Gallery [-- --page N] [--screenshot FILE]";
string? screenshot = null;
int page = 1;
for (int i = 0; i < args.Length; i += 2)
{
    // Options come in pairs. A missing value stays null, which neither option accepts, so the
    // usage is shown.
    string? value = i + 1 < args.Length ? args[i + 1] : null;
    if (args[i] == "--screenshot" && value != null) screenshot = value;
    else if (args[i] != "--page" || !int.TryParse(value, out page))
    {
        Console.Error.WriteLine(usage);
        return 2;
    }
}

string data = Directory.CreateTempSubdirectory("gallery").FullName;
FileManager.Use(Checkout.BuildContent(), data);
Host.Run(new HostOptions
{
    Title = "Quay Meadow: gallery", Width = 1600, Height = 900,
    BuildScene = () => GalleryScene.Build(page, screenshot),
});
Directory.Delete(data, true);
return screenshot == null || File.Exists(screenshot) ? 0 : 1;
