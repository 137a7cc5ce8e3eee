namespace QuayMeadow.Game;

/// <summary>The server's clock: its last stamp and the time that has passed here since. It moves once a frame.</summary>
public sealed class TimeManager
{
    private int server_start_time, time_elapsed, last_time_stamp;

    private TimeManager() => Init();

    public static TimeManager Instance { get; } = new();

    /// <summary>Seconds since the game started.</summary>
    public static float time => (float)Time.Now;
    /// <summary>Seconds that the last frame took.</summary>
    public static float deltaTime => Time.Delta;

    /// <summary>Hours, as the server sends them.</summary>
    public int time_zone { get; set; }
    /// <summary>Milliseconds that correct for the way of the answer.</summary>
    public int time_delay { get; set; }

    /// <summary>This machine's time, until the server tells its own.</summary>
    public void Init()
    {
        time_delay = 0;
        time_zone = -7;
        SetServerTime((int)new DateTimeOffset(Time.UtcNow, TimeSpan.Zero).ToUnixTimeSeconds());
    }

    public void SetServerTime(int time_stamp) => (server_start_time, time_elapsed, last_time_stamp) = (time_stamp, 0, Time.TickMs);

    /// <summary>Seconds since 1970.</summary>
    public int GetServerTime() => server_start_time + (time_delay + time_elapsed) / 1000;

    public ulong GetServerTimeMS() => (ulong)(server_start_time * 1000L + time_delay + time_elapsed);

    public void Update()
    {
        int now = Time.TickMs;
        time_elapsed += unchecked(now - last_time_stamp);
        last_time_stamp = now;
    }
}
