namespace QuayMeadow.Game;

/// <summary>The place that the system has for what programs keep for their user.</summary>
[Unpatchable]
public static class HomeFolder
{
    private const string Farm = "server/server.db";

    /// <summary>Whether it is there yet or not: else the game would keep everything in the folder that it was started from.</summary>
    public static string Of(string program) =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), program);

    /// <summary>Brings home what an earlier version has kept elsewhere, unless there is a farm at home.</summary>
    public static void Bring(string from, string home)
    {
        if (!File.Exists(Path.Combine(from, Farm)) || File.Exists(Path.Combine(home, Farm)) || File.Exists(Path.Combine(home, Farm + ".copy"))) return;
        // what is broken off goes on at the next start: the farm itself comes last, and then its copy
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories).OrderBy(static it => Path.GetFileName(it) switch { "server.db" => 1, "server.db.copy" => 2, _ => 0 }))
        {
            string place = Path.Combine(home, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(place)!);
            if (!File.Exists(place)) File.Move(file, place);
        }
    }
}
