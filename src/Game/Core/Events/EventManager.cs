namespace QuayMeadow.Game;

/// <summary>Lets one part of the game tell all others that something has changed, by name. Main thread only.</summary>
public sealed class EventManager
{
    public delegate void EventHandler(object[] all_params);

    private static readonly (HearsAttribute Mark, BoundMethod Method)[] hearers = [.. Marked.Methods<HearsAttribute>()];

    private readonly Dictionary<string, List<EventHandler?>> event_handlers = [];
    private int posting;

    public static EventManager Instance { get; } = new();

    /// <summary>Lets all hear that are marked to. After <see cref="Destroy"/> nobody does.</summary>
    public void Init()
    {
        foreach (var (mark, method) in hearers) RegisterEvent(mark.Event, all_params => method.Call(all_params));
    }

    /// <summary>The same handler twice is called twice.</summary>
    public void RegisterEvent(string event_name, EventHandler event_handler)
    {
        if (!event_handlers.TryGetValue(event_name, out var handlers)) event_handlers[event_name] = handlers = [];
        handlers.Add(event_handler);
    }

    /// <summary>Takes away one equal handler: the first.</summary>
    public void UnRegisterEvent(string event_name, EventHandler event_hander)
    {
        if (!event_handlers.TryGetValue(event_name, out var handlers)) return;
        int index = handlers.IndexOf(event_hander);
        if (index < 0) return;
        // while a post runs, places must not move: the next handler would be missed
        if (posting > 0) handlers[index] = null;
        else handlers.RemoveAt(index);
    }

    /// <summary>Calls the handlers in the order of registration, those too that register meanwhile. One that fails ends the round, and whoever has posted hears of it.</summary>
    public void PostEvent(string event_name, params object[] all_params)
    {
        if (!event_handlers.TryGetValue(event_name, out var handlers)) return;
        posting++;
        try
        {
            for (int i = 0; i < handlers.Count; i++) handlers[i]?.Invoke(all_params);
        }
        finally
        {
            posting--;
            if (posting == 0) handlers.RemoveAll(static it => it == null);
        }
    }

    public void Destroy() => event_handlers.Clear();
}
