namespace QuayMeadow.Game;

/// <summary>
/// Notices that somebody has set the machine's clock, or that a laptop has slept, and the stopwatch with it. The server's time goes by the
/// stopwatch: what the player waits for may be there, and still count down here.
/// </summary>
internal sealed class ClockWatch(NetworkManager network)
{
    private static readonly TimeSpan Leap = TimeSpan.FromMinutes(1);

    private DateTime began = Began;

    /// <summary>What the machine's clock showed when the stopwatch began, if both have gone alike since.</summary>
    private static DateTime Began => Time.UtcNow.AddSeconds(-Time.Now);

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        var now = Began;
        if ((now - began).Duration() <= Leap || network.token == "" || !Device.Reaches(network.GetCurGameSeverUrl())) return;
        began = now;
        // every answer tells the time
        network.Request("player");
    }
}
