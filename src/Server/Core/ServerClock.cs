using System.Globalization;

namespace QuayMeadow.Server;

/// <summary>Seconds since 1970, as the whole game counts them. A test lets it begin where it likes, and moves it on.</summary>
public sealed class ServerClock(int? standsAt = null)
{
    private int ahead;
    private string? file;

    public int Now => (standsAt ?? (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds()) + ahead;

    public void Advance(int seconds)
    {
        int lead = Interlocked.Add(ref ahead, seconds);
        if (file != null) File.WriteAllText(file, lead.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>The next server of these players is as far ahead: what they have would lie in its future.</summary>
    internal void KeepLeadIn(string file)
    {
        this.file = file;
        if (File.Exists(file) && int.TryParse(File.ReadAllText(file), CultureInfo.InvariantCulture, out int lead)) ahead = lead;
    }
}
