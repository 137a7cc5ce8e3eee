namespace QuayMeadow.Desktop;

internal static class PrivateFolder
{
    private const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    /// <summary>Makes a folder that no other user of this machine can look into. One that the game has used before is closed too; others keep their rights.</summary>
    public static void Make(string path)
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(path);
        else if (!Directory.Exists(path)) Directory.CreateDirectory(path, Owner);
        else if (Directory.Exists(Path.Combine(path, "server"))) File.SetUnixFileMode(path, Owner);
    }
}
