using QuayMeadow.Engine;
using QuayMeadow.Game;

namespace QuayMeadow.Desktop;

/// <summary>Where the game keeps everything. When nothing can be kept there, the window says so, and the player tries again.</summary>
internal sealed class DataFolder(Options options)
{
    private const UnixFileMode Owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    private readonly string begun = Path.Combine(options.Data, "begun");
    private FileStream? hold;
    private bool isOpen;

    /// <summary>Whether the last start got nowhere.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>
    /// Makes it, or brings home what is elsewhere. Settings and log open with it and not before: in a closed folder they look
    /// like those of a new player, and would replace the real ones.
    /// </summary>
    /// <returns>why it cannot be used</returns>
    public StartUpTrouble? Open()
    {
        if (isOpen) return null;
        try
        {
            MakePrivate();
            HasFailed = File.Exists(begun);
            // still there when a start gets nowhere; one that root has left behind can be deleted, not written
            File.Delete(begun);
            File.WriteAllBytes(begun, []);
            // who only visits another server may have their own island open beside it
            if (options.Server == null && !TryHold())
                return new("game.open.tips", [], new IOException($"The game is open already, with {options.Data}"), Host.Quit);
            if (options.FormerData is { } former) HomeFolder.Bring(former, options.Data);
            Log.ToFile(Path.Combine(options.Data, "log.txt"));
            Prefs.Open(Path.Combine(options.Data, "settings.json"));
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
        Log.ToFile(null);
        if (Milestones.IsReached(StartScene.Furthest)) File.Delete(begun);
        hold?.Dispose();
        if (options.ForgetsData && isOpen) Directory.Delete(options.Data, recursive: true);
    }

    /// <summary>Two servers on one island would spoil it. The system lets go of the file when the game ends, however it ends.</summary>
    private bool TryHold()
    {
        try
        {
            hold ??= Hold(Path.Combine(options.Data, "lock"));
            return true;
        }
        catch (IOException)
        {
            // no matter of rights or room, for the other file could be written
            return false;
        }
    }

    private static FileStream Hold(string file)
    {
        try
        {
            return new(file, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (UnauthorizedAccessException) when (!OperatingSystem.IsWindows())
        {
            // root's, after a start with sudo; the folder is the player's all the same, and the file has done its duty unless somebody holds it
            using (new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.None)) File.Delete(file);
            return new(file, FileMode.CreateNew, FileAccess.Write, FileShare.None);
        }
    }

    /// <summary>No other user of this machine can look into it. One that the game has used before is closed too; others keep their rights.</summary>
    private void MakePrivate()
    {
        if (OperatingSystem.IsWindows()) Directory.CreateDirectory(options.Data);
        else if (!Directory.Exists(options.Data)) Directory.CreateDirectory(options.Data, Owner);
        else if (Directory.Exists(Path.Combine(options.Data, "server"))) File.SetUnixFileMode(options.Data, Owner);
    }
}
