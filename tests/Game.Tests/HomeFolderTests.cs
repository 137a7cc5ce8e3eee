/*
 * Checks how the data of a farm moves from an old folder to the home folder, and what holds it
 * back. Each case puts five things into the old folder and at most one into the new, then reads
 * what has arrived.
 */
namespace QuayMeadow.Game.Tests;

/// <summary>A farm that was kept in the folder that the game was started from.</summary>
public sealed class HomeFolderTests : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("home").FullName;

    public void Dispose() => Directory.Delete(root, recursive: true);

    [Theory]
    [InlineData("", "old db, old copy, old log, old settings, old ticket")]
    [InlineData("log.txt", "old db, old copy, new log, old settings, old ticket")]
    [InlineData("server/server.db", "new db")]
    [InlineData("server/server.db.copy", "new copy")]       // it is lost, and its owner has yet to decide
    public void It_is_brought_home_unless_there_is_one(string atHome, string expected)
    {
        // The order here is also the order of the expected text, and things that are missing in
        // the new folder are left out of it.
        string[] files = ["server/server.db", "server/server.db.copy", "log.txt", "settings.json", "server/ticket"];
        foreach (string file in files) Write("old", file);
        if (atHome != "") Write("new", atHome);

        HomeFolder.Bring($"{root}/old", $"{root}/new");

        Assert.Equal(expected, string.Join(", ", from file in files where File.Exists($"{root}/new/{file}") select File.ReadAllText($"{root}/new/{file}")));
    }

    private void Write(string folder, string file)
    {
        string path = $"{root}/{folder}/{file}";
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // The content names the folder it came from, so that an overwritten one can be told from
        // one that was kept.
        File.WriteAllText(path, $"{folder} {file switch { "server/server.db" => "db", "server/server.db.copy" => "copy", _ => Path.GetFileNameWithoutExtension(file) }}");
    }
}
