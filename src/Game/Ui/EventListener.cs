using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>
/// The one way in which views hear the pointer. While a story plays, only the node that it waits for answers. A drag
/// that the node does not want moves the list around it.
/// </summary>
public sealed class EventListener : PointerTrigger
{
    private const float LongPressSeconds = 0.3f;

    public delegate void VoidDelegate(Node go);
    public delegate void BoolDelegate(Node go, bool state);
    /// <param name="go">the node</param>
    /// <param name="delta">pixels since the last event</param>
    public delegate void VectorDelegate(Node go, Vector2 delta);

    /// <summary>Off while a scene change covers the screen.</summary>
    public static bool handleEvent = true;

    /// <summary>What the player has clicked last, and what may still be answering.</summary>
    public static Node? LastClicked { get; private set; }

    private bool isHit;

    public VoidDelegate? onEnter, onBeginDrag, onEndDrag;
    public VoidDelegate? onClick { get; set => field = BeHit(value); }
    /// <summary>True when the finger comes down, false when it leaves.</summary>
    public BoolDelegate? onPress { get; set => field = BeHit(value); }
    /// <summary>True once the finger has rested for a moment; false at every release.</summary>
    public BoolDelegate? onLongPress { get; set => field = BeHit(value); }
    public VectorDelegate? onDrag;
    public Action<bool>? OnToggleValueChanged;
    [Unbound] public bool is_drag;

    public static EventListener Get(Node go) => go.GetOrAdd<EventListener>();

    public static bool CheckIsStory() => StoryDataManager.Instance.IsCurrentStoryPlaying();

    /// <summary>Whether the story that plays waits for something else.</summary>
    public static bool CheckStoryDeter(Node obj)
    {
        string name = StoryDataManager.Instance.Awaited.Button;
        // what lies around the chosen resource tells its cost as well
        if (name == "hud_cost_info") return obj.Name != "hud_spinning_column_info" && (obj.Name != name || obj.Parent != GUIManager.Instance.HUDController.CostPanel);
        return name == "" || Node.FindActive(name) != obj;
    }

    /// <summary>Hears the toggle of this node, if it has one.</summary>
    public void AddToggleListener(Action<bool> valueChanged)
    {
        if (Node.Get<Toggle>() is not { } toggle) return;
        OnToggleValueChanged = valueChanged;
        toggle.Changed = value => { if (PassesStory()) OnToggleValueChanged(value); };
    }

    public override void OnPointerEnter(PointerEvent e)
    {
        base.OnPointerEnter(e);
        onEnter?.Invoke(Node);
    }

    public override void OnPointerDown(PointerEvent e)
    {
        if (!handleEvent) return;
        bool deterred = CheckIsStory() && CheckStoryDeter(Node);
        // a talk goes on with every touch, also with one that the story keeps from its button
        if (!deterred || StoryDataManager.Instance.GetCurrentStory()?.IsTalking() == true) EventManager.Instance.PostEvent(EventConfig.EVENT_UI_DOWN, e);
        if (deterred) return;
        Node.Get<PressFeel>()?.Press();
        Node.Get<BubbleFirst>()?.Press();
        onPress?.Invoke(Node, true);
        if (onLongPress != null) StartRoutine(WaitForLongPress());
    }

    public override void OnPointerUp(PointerEvent e)
    {
        Node.Get<PressFeel>()?.Release();
        if (!handleEvent) return;
        onPress?.Invoke(Node, false);
        StopRoutines();
        onLongPress?.Invoke(Node, false);
    }

    public override void OnPointerClick(PointerEvent e) => Click();

    /// <summary>As if the player had clicked here.</summary>
    public void Click()
    {
        // a window on its way out has had its answer
        if (!handleEvent || is_drag || Node.InParents<LayoutBase>() is { IsClosing: true } || Node.Get<BubbleFirst>() is { Hears: false } || !PassesStory()) return;
        LastClicked = Node;
        onClick?.Invoke(Node);
    }

    public override void OnBeginDrag(PointerEvent e)
    {
        is_drag = true;
        OnPointerUp(e);
        base.OnBeginDrag(e);
        onBeginDrag?.Invoke(Node);
    }

    public override void OnDrag(PointerEvent e)
    {
        if (onDrag != null) onDrag(Node, e.Delta);
        else base.OnDrag(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        is_drag = false;
        base.OnEndDrag(e);
        onEndDrag?.Invoke(Node);
    }

    protected override void OnEnable() => is_drag = false;

    /// <summary>What answers a finger can be hit, also where the layout has forgotten that.</summary>
    private T? BeHit<T>(T? handler) where T : Delegate
    {
        if (isHit || handler == null) return handler;
        isHit = true;
        List<Graphic> parts = [];
        Node.InChildren(parts, inactive: true);
        if (!parts.Exists(static it => it.HitTarget)) (Node.Get<Graphic>() ?? Node.Add<HitArea>()).HitTarget = true;
        return handler;
    }

    /// <summary>The awaited click ends the story's step.</summary>
    private bool PassesStory()
    {
        if (!CheckIsStory()) return true;
        var story = StoryDataManager.Instance;
        if (CheckStoryDeter(Node))
        {
            story.Remind();
            return false;
        }
        story.EndAwaitedClick();
        return true;
    }

    private IEnumerator WaitForLongPress()
    {
        yield return Wait.Seconds(LongPressSeconds);
        onLongPress?.Invoke(Node, true);
    }
}
