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

    /// <summary>Hears of a touch on the map, or on anything else that does not lie below a node.</summary>
    /// <param name="onMap">what a touch on the map does, where that is something else</param>
    public void ToTouchBeside(Node node, Action then, Action? onMap = null)
    {
        To(EventConfig.EVENT_SCENE_TOUCH_DOWN, _ => (onMap ?? then)());
        To(EventConfig.EVENT_UI_DOWN, press =>
        {
            if (press is not [PointerEvent { Hit: { } hit }, ..]) return;
            for (Node? at = hit; at != node; at = at.Parent)
                if (at == null)
                {
                    then();
                    return;
                }
        });
    }

    public void Stop()
    {
        foreach (var (name, handler) in heard) EventManager.Instance.UnRegisterEvent(name, handler);
        heard.Clear();
    }
}
