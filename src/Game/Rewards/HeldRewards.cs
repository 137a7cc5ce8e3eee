namespace QuayMeadow.Game;

/// <summary>
/// Gains that the counters do not show yet, because a window or flying icons are still to bring them. The server's totals have
/// them already, so what nobody brings shows by itself after a while.
/// </summary>
internal sealed class HeldRewards
{
    /// <summary>Longer than any reward window takes.</summary>
    private const float LongestWait = 15;

    private readonly Dictionary<int, int> held = [];
    private int timer;

    public int this[int item] => held.GetValueOrDefault(item);

    /// <summary>Shows so many more of an item, up to the server's total; holds them back when negative.</summary>
    public void Show(int item, int count)
    {
        held[item] = Math.Max(0, this[item] - count);
        if (count < 0) WaitAnew();
        EventManager.Instance.PostEvent(EventConfig.PLAYER_INFO_UPDATE);
    }

    public void Forget()
    {
        TimerManager.Instance.DestroyTimer(timer);
        held.Clear();
    }

    private void WaitAnew()
    {
        TimerManager.Instance.DestroyTimer(timer);
        timer = TimerManager.Instance.DelayCallFunc(_ =>
        {
            held.Clear();
            EventManager.Instance.PostEvent(EventConfig.PLAYER_INFO_UPDATE);
        }, LongestWait);
    }
}
