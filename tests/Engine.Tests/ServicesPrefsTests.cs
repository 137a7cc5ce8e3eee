/*
 * Checks the static store Prefs against a real file in a temporary folder. Opening the file a
 * second time makes Prefs read what it has written, as a new process would. Prefs is shared state,
 * so Dispose detaches it with Open(null) before the folder is deleted.
 */
namespace QuayMeadow.Engine.Tests;

public sealed class ServicesPrefsTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly string file;

    public ServicesPrefsTests() => file = Path.Combine(folder, "prefs.json");

    public void Dispose()
    {
        Prefs.Open(null);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Values_outlive_the_process()
    {
        Prefs.Open(file);
        Prefs.SetInt("level", -7);
        Prefs.SetFloat("CAMERA_SIZE", 3.3f);
        Prefs.SetString("12Note", "a=\"b\"\n鱼");
        Prefs.SetInt("gone", 1);
        Prefs.Delete("gone");
        Prefs.Save();
        Prefs.Open(file);

        Assert.Equal(-7, Prefs.GetInt("level"));
        Assert.Equal(3.3f, Prefs.GetFloat("CAMERA_SIZE", 5));
        Assert.Equal("a=\"b\"\n鱼", Prefs.GetString("12Note"));
        Assert.False(Prefs.Has("gone"));
        // "12Note" holds text that is no number, so GetInt falls back to the given 9, just as for
        // a missing key.
        Assert.Equal((9, 2.5f, "x"), (Prefs.GetInt("12Note", 9), Prefs.GetFloat("none", 2.5f), Prefs.GetString("none", "x")));
    }

    [Fact]
    public void The_disk_is_written_once_a_second_and_only_for_a_change()
    {
        Prefs.Open(file);
        Prefs.SetInt("a", 1);
        var first = Flushed(10);
        Prefs.SetInt("a", 2);
        // Only 0.9 s have passed since the write at 10, so the change waits until 11.
        Assert.Same(first, Flushed(10.9));
        var second = Flushed(11);
        Assert.NotSame(first, second);
        Assert.Contains("\"2\"", File.ReadAllText(file));
        // The same value again is no change, so even nine seconds later nothing is written.
        Prefs.SetInt("a", 2);
        Assert.Same(second, Flushed(20));

        // Flush takes the clock as an argument, so no real time has to pass. Prefs.Writing is a
        // new task for each write, and getting the same one back means that nothing was written.
        static Task Flushed(double now)
        {
            Prefs.Flush(now);
            Prefs.Writing.Wait(TestContext.Current.CancellationToken);
            return Prefs.Writing;
        }
    }

    [Theory]
    [InlineData("{\"a\": \"1\"")]
    [InlineData("")]
    [InlineData("null")]
    public void A_damaged_file_is_kept_aside(string content)
    {
        File.WriteAllText(file, content);
        Prefs.Open(file);
        Prefs.SetInt("a", 5);
        Prefs.Save();

        // The unreadable content survives unchanged in exactly one file beside the new one.
        Assert.Equal(content, File.ReadAllText(Assert.Single(Directory.GetFiles(folder, "*.damaged"))));
        Prefs.Open(file);
        Assert.Equal(5, Prefs.GetInt("a"));
    }

    [Fact]
    public void Without_a_place_to_write_values_last_as_long_as_the_game()
    {
        File.WriteAllText(file, "{}");
        // A path below an ordinary file cannot be created, so saving fails, but without an
        // exception and without losing the value in memory.
        Prefs.Open(Path.Combine(file, "below a file"));
        Prefs.SetInt("a", 5);
        Prefs.Save();
        Assert.Equal(5, Prefs.GetInt("a"));
    }
}
