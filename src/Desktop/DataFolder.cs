using QuayMeadow.Game;

namespace QuayMeadow.Desktop;

/// <summary>Where the game keeps everything. When nothing can be kept there, the window says so, and the player tries again.</summary>
internal sealed class DataFolder(Options options)
{
    private const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    private readonly string begun = Path.Combine(options.Data, "begun");
    private bool isOpen;

    /// <summary>Whether the last start got nowhere.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>Makes it, or brings home what is elsewhere.</summary>
    /// <returns>why it cannot be used</returns>
    public StartUpTrouble? Open()
    {
        if (isOpen) return null;
        try
        {
            MakePrivate();
            if (options.FormerData is { } former) HomeFolder.Bring(former, options.Data);
            HasFailed = File.Exists(begun);
            // still there when a start gets nowhere
            File.WriteAllBytes(begun, []);
            isOpen = true;
            return null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return new("data.unwritable.tips", [options.Data], error);
        }
    }

    public void Close()
    {
        if (Milestones.IsReached(StartScene.Furthest)) File.Delete(begun);
        if (options.ForgetsData && isOpen) Directory.Delete(options.Data, recursive: true);
    }

    /// <summary>No other user of this machine can look into it. One that the game has used before is closed too; others keep their rights.</summary>
    private void MakePrivate()
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(options.Data);
        else if (!Directory.Exists(options.Data)) Directory.CreateDirectory(options.Data, Owner);
        else if (Directory.Exists(Path.Combine(options.Data, "server"))) File.SetUnixFileMode(options.Data, Owner);
    }
}
