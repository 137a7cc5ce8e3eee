using System.Security.Cryptography;

namespace QuayMeadow.Game;

/// <summary>
/// The secret that opens this device's account; whoever has it is the player. Each server has a folder and a ticket of its own,
/// so that none can play as its guests elsewhere. It lies there for its owner's eyes alone, and twice, for a file can be lost.
/// </summary>
[Unpatchable]
public static class DeviceTicket
{
    private const int Bytes = 32;

    private static string Place => FileManager.Instance.GetWriteablePath() + "server/ticket";
    private static string Copy => Place + ".copy";

    /// <summary>Whether anybody has played from this folder.</summary>
    public static bool Exists => File.Exists(Place) || File.Exists(Copy);

    /// <summary>Made up on the first call. Two games that start at once on a new device agree on one.</summary>
    public static string Read()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Place)!);
        if (TryRead(Place) is not { } ticket)
        {
            File.Delete(Place);    // what is left of one
            try
            {
                Write(Place, TryRead(Copy) ?? Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(Bytes)), overwrite: false);
            }
            catch (IOException) when (TryRead(Place) is not null)
            {
                // another game was quicker
            }
            ticket = TryRead(Place) ?? throw new InvalidDataException($"{Place} holds no ticket");
        }
        if (TryRead(Copy) != ticket) Write(Copy, ticket, overwrite: true);
        return ticket;
    }

    /// <summary>Those that this device has for other addresses on a server's machine, with | between. The server knows which of them were for it.</summary>
    public static string Former(string server) =>
        string.Join('|', ServerFolder.Former(FileManager.Instance.GetWriteablePath(), new Uri(server)).Select(static it => TryRead(it + "/server/ticket")).OfType<string>());

    private static string? TryRead(string file) =>
        File.Exists(file) && File.ReadAllText(file).Trim() is { Length: Bytes * 2 } ticket && ticket.All(char.IsAsciiHexDigitLower) ? ticket : null;

    private static void Write(string file, string ticket, bool overwrite)
    {
        string aside = $"{file}.{Environment.ProcessId}";
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using (var stream = new FileStream(aside, options))
            {
                stream.Write(System.Text.Encoding.ASCII.GetBytes(ticket));
                stream.Flush(flushToDisk: true);
            }
            File.Move(aside, file, overwrite);
        }
        finally
        {
            File.Delete(aside);
        }
    }
}
