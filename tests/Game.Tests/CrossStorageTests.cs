/*
 * Checks that CrossStorage keeps values by name in a file, and leaves that file untouched when it
 * cannot read it. KEY and StoragePath are static, so the constructor points them to a new
 * temporary folder for each test, and Dispose puts the former values back before it deletes the
 * folder.
 */
namespace QuayMeadow.Game.Tests;

public sealed class CrossStorageTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("cross").FullName;
    /// <summary>
    /// Field initialisers run ahead of the constructor body, so this still catches the values from
    /// before the test.
    /// </summary>
    private readonly (string, string) before = (CrossStorage.KEY, CrossStorage.StoragePath);

    public CrossStorageTests() => (CrossStorage.KEY, CrossStorage.StoragePath) = ("0123456789abcdefghijklmn", $"{folder}/shared/storage.bin");

    public void Dispose()
    {
        (CrossStorage.KEY, CrossStorage.StoragePath) = before;
        Directory.Delete(folder, true);
    }

    [Fact]
    public void Values_are_kept_for_other_games()
    {
        Assert.Null(CrossStorage.Get("oldGameId"));
        Assert.True(CrossStorage.Sets(["oldGameId", "oldPlayerId"], ["quay", "七"]));
        Assert.False(CrossStorage.Sets(["a", "b"], ["1"]));
        Assert.True(CrossStorage.Del("oldGameId"));
        Assert.Equal([null, "七"], CrossStorage.Gets(["oldGameId", "oldPlayerId"])!);
        Assert.True(long.Parse(CrossStorage.Get("_timestamp")!) > 0);
        Assert.DoesNotContain("oldPlayerId", File.ReadAllText(CrossStorage.StoragePath));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_cannot_be_read_is_never_replaced(bool otherKey)
    {
        Assert.True(CrossStorage.Set("oldGameId", "quay"));
        // The same 24 characters backwards: a key of equal length that does not fit the file.
        if (otherKey) CrossStorage.KEY = "nmlkjihgfedcba9876543210";
        else File.WriteAllBytes(CrossStorage.StoragePath, new byte[32]);
        byte[] stored = File.ReadAllBytes(CrossStorage.StoragePath);
        Assert.False(CrossStorage.Set("oldGameId", "other"));
        Assert.Null(CrossStorage.Get("oldGameId"));
        Assert.Equal(stored, File.ReadAllBytes(CrossStorage.StoragePath));
    }
}
