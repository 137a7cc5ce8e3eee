using System.Security.Cryptography;

namespace QuayMeadow.Game;

/// <summary>
/// The secret that opens this device's account; whoever has it is the player. It lies beside the island that it opens, for its
/// owner's eyes alone, and not among the settings, which may be lost without harm.
/// </summary>
[Unpatchable]
internal static class DeviceTicket
{
    private const string BeforeItHadAFile = "LOCAL_TICKET";
    private const int Bytes = 32;

    /// <summary>Made up on the first call. Two games that start at once on a new device agree on one.</summary>
    public static string Read()
    {
        string folder = FileManager.Instance.GetWriteablePath() + "server", file = folder + "/ticket";
        if (TryRead(file) is { } known) return known;
        Directory.CreateDirectory(folder);
        string ticket = Prefs.GetString(BeforeItHadAFile) is { Length: > 0 } old ? old : Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(Bytes));
        if (File.Exists(file)) File.Delete(file);    // there is nothing in it
        string aside = $"{file}.{Environment.ProcessId}";
        try
        {
            Write(aside, ticket);
            File.Move(aside, file);
        }
        catch (IOException) when (TryRead(file) is not null)
        {
            // another game was quicker
            File.Delete(aside);
        }
        Prefs.Delete(BeforeItHadAFile);
        return TryRead(file) ?? throw new InvalidDataException($"{file} holds no ticket");
    }

    private static string? TryRead(string file) => File.Exists(file) && File.ReadAllText(file).Trim() is { Length: > 0 } ticket ? ticket : null;

    private static void Write(string file, string ticket)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        using var stream = new FileStream(file, options);
        stream.Write(System.Text.Encoding.ASCII.GetBytes(ticket));
        stream.Flush(flushToDisk: true);
    }
}
