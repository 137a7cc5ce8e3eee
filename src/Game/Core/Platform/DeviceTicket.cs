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
    private const string Name = "server/ticket", Second = ".copy", LastWithKey = ".keyed";

    private static string Place => FileManager.Instance.GetWriteablePath() + Name;
    private static string Copy => Place + Second;

    /// <summary>
    /// Where the player has given a server's key, the folder that goes by its address. Who has played there without the key keeps
    /// that ticket with it; and who leaves out the key once plays on with the last one that was used there with a key.
    /// </summary>
    public static string? Keyless { get; set; }

    /// <summary>Whether anybody has played from this folder.</summary>
    public static bool Exists => File.Exists(Place) || File.Exists(Copy);

    /// <summary>Made up on the first call. Two games that start at once on a new device agree on one.</summary>
    public static string Read()
    {
        if (TryRead(Place + LastWithKey) is { } last) return last;
        string? keyless = Keyless == null ? null : Path.Combine(Keyless, Name);
        if (TryRead(Place) is not { } ticket)
        {
            if (File.Exists(Place)) File.Delete(Place);    // what is left of one
            try
            {
                Write(Place, Find(Place) ?? Find(keyless) ?? Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(Bytes)), overwrite: false);
            }
            catch (IOException) when (TryRead(Place) is not null)
            {
                // another game was quicker
            }
            ticket = TryRead(Place) ?? throw new InvalidDataException($"{Place} holds no ticket");
        }
        if (TryRead(Copy) != ticket) Write(Copy, ticket, overwrite: true);
        if (keyless != null && TryRead(keyless + LastWithKey) != ticket) Write(keyless + LastWithKey, ticket, overwrite: true);
        return ticket;
    }

    /// <summary>One that has gone with a server's key belongs to that server, and to none that may be at its address tomorrow.</summary>
    private static string? Find(string? place) =>
        place == null || TryRead(place + LastWithKey) != null ? null : TryRead(place) ?? TryRead(place + Second);

    private static string? TryRead(string file) =>
        File.Exists(file) && File.ReadAllText(file).Trim() is { Length: Bytes * 2 } ticket && ticket.All(char.IsAsciiHexDigitLower) ? ticket : null;

    private static void Write(string file, string ticket, bool overwrite)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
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
