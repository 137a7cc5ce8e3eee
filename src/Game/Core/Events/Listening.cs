namespace QuayMeadow.Game;

/// <summary>The events that somebody hears for a while, and then none of them any more.</summary>
internal sealed class Listening
{
    private readonly List<(string Name, EventManager.EventHandler Handler)> heard = [];

    public void To(string event_name, EventManager.EventHandler handler)
    {
        EventManager.Instance.RegisterEvent(event_name, handler);
        heard.Add((event_name, handler));
    }

    public void Stop()
    {
        foreach (var (name, handler) in heard) EventManager.Instance.UnRegisterEvent(name, handler);
        heard.Clear();
    }
}
