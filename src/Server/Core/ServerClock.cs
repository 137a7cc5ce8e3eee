namespace QuayMeadow.Server;

/// <summary>Seconds since 1970, as the whole game counts them. A test lets it begin where it likes, and moves it on.</summary>
public sealed class ServerClock(int? standsAt = null)
{
    private int ahead;

    public int Now => (standsAt ?? (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds()) + ahead;

    public void Advance(int seconds) => Interlocked.Add(ref ahead, seconds);
}
