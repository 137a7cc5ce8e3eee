/*
 * Checks which folder the options choose, who may hold it open and how its settings reach the
 * game. Each test works below its own temporary root. Open returns null when it succeeds, and
 * Close lets the next one in. Prefs and SettingManager are shared by all tests, so Dispose resets
 * them before it deletes the root.
 */
using QuayMeadow.Desktop;
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

public sealed class DataFolderTests : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("folder").FullName, farm;

    public DataFolderTests() => farm = $"{root}/farm";

    public void Dispose()
    {
        Prefs.Open(null);
        SettingManager.Instance.Begin();
        Directory.Delete(root, recursive: true);
    }

    [Theory]
    [InlineData("", true)]
    [InlineData("--screenshot picture.png", true)]
    [InlineData("--show BagView", false)]
    [InlineData("--show BagView --screenshot picture.png", false)]
    public void A_look_at_a_window_leaves_the_farm_alone(string words, bool isPlayed)
    {
        var options = Parse(words);
        // Parse names the farm each time, so with --show the options have to set aside even a
        // folder that was asked for.
        Assert.Equal((isPlayed, !isPlayed), (options.Data == farm, options.ForgetsData));
    }

    [Fact]
    public void A_farm_is_open_once_until_its_game_ends()
    {
        var first = new DataFolder(Parse());
        Assert.Null(first.Open());
        Assert.Null(first.Open());    // the game starts anew in its window
        Assert.NotNull(new DataFolder(Parse()).Open());
        // A game on a server gets in although the first still holds the farm.
        var visit = new DataFolder(Parse("--server http://localhost:8081"));
        Assert.Null(visit.Open());
        visit.Close();
        first.Close();
        var next = new DataFolder(Parse());
        Assert.Null(next.Open());
        next.Close();
    }

    /// <summary>As after a start with sudo. Root itself can write everything, and sees no difference.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Files_that_belong_to_somebody_else_close_the_folder_only_while_they_are_held(bool isHeld)
    {
        if (OperatingSystem.IsWindows()) return;
        var other = new DataFolder(Parse());
        Assert.Null(other.Open());
        if (!isHeld) other.Close();
        File.WriteAllBytes($"{farm}/begun", []);    // that start got nowhere
        // Leaves the owner only the right to read, so that opening them for writing fails as it
        // does with files of another user.
        foreach (string name in (string[])["lock", "begun"]) File.SetUnixFileMode($"{farm}/{name}", UnixFileMode.UserRead);
        var folder = new DataFolder(Parse());
        Assert.Equal(isHeld, folder.Open() != null);
        folder.Close();
        if (isHeld) other.Close();
    }

    [Fact]
    public void A_folder_that_opens_late_brings_its_settings()
    {
        // A plain file stands where the folder should be, so the first Open has to fail.
        File.WriteAllText(farm, "nothing can be kept here");
        var folder = new DataFolder(Parse());
        Assert.NotNull(folder.Open());
        SettingManager.Instance.Begin();
        Assert.NotEqual(LanguageEnum.none, SettingManager.Instance.CurLanguage);    // that of the machine

        File.Delete(farm);
        Directory.CreateDirectory(farm);
        File.WriteAllText($"{farm}/settings.json", """{"QM_LANGUAGE_SETTING": "2", "GEM_TIPS_SETTING": "0"}""");
        Assert.Null(folder.Open());
        // The settings are read by Begin, so it has to run again after the folder has opened; "2"
        // then gives German and "0" turns the question about gems off.
        SettingManager.Instance.Begin();
        Assert.Equal((LanguageEnum.de, false), (SettingManager.Instance.CurLanguage, SettingManager.Instance.CurGemCostTips));
        Assert.True(File.Exists($"{farm}/log.txt"));
        folder.Close();
    }

    /// <summary>
    /// Empty entries are dropped, so without words only --data and the farm remain.
    /// </summary>
    private Options Parse(string words = "") => Options.Parse([.. words.Split(' ', StringSplitOptions.RemoveEmptyEntries), "--data", farm], out _)!;
}
