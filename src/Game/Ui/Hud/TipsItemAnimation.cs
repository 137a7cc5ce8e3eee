namespace QuayMeadow.Game;

/// <summary>A small panel in a view that pops up when it is switched on and closes at a touch elsewhere.</summary>
public sealed class TipsItemAnimation : Component
{
    private const float Seconds = 0.1f, Small = 0.9f;

    /// <summary>Shown while the panel is open; a click on it closes the panel. Optional.</summary>
    public Node? mask;

    private readonly HashSet<Node> eventObjects = [];

    /// <summary>Plays the end and switches the panel off.</summary>
    public void CloseAniamtion()
    {
        var group = Node.GetOrAdd<CanvasGroup>();
        group.Alpha = 1;
        Node.Scale = new(1);
        Tween.Fade(group, 0, Seconds).Ease(Ease.Linear);
        Tween.Scale(Node, Small, Seconds).Ease(Ease.InBack).OnDone(() => Node.Active = false);
    }

    protected override void OnStart()
    {
        if (mask != null) EventListener.Get(mask).onClick = _ => CloseAniamtion();
        for (int i = 0; i < Node.ChildCount; i++) eventObjects.Add(Node.Child(i));
    }

    protected override void OnEnable()
    {
        var group = Node.GetOrAdd<CanvasGroup>();
        Tween.Kill(group);
        Tween.Kill(Node);
        group.Alpha = 0;
        Node.Scale = new(Small);
        Tween.Fade(group, 1, Seconds).Ease(Ease.Linear);
        Tween.Scale(Node, 1, Seconds).Ease(Ease.OutBack);
        EventManager.Instance.RegisterEvent(EventConfig.EVENT_UI_DOWN, OnUiDown);
        mask?.Active = true;
    }

    protected override void OnDisable()
    {
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_UI_DOWN, OnUiDown);
        mask?.Active = false;
    }

    private void OnUiDown(object[] param)
    {
        var press = (PointerEvent)param[0];
        // a double click on what has opened it
        if (Input.IsSecondClick) return;
        if (press.Hit is { } hit && !eventObjects.Contains(hit)) CloseAniamtion();
    }
}
