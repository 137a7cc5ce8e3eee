using System.Collections;

namespace QuayMeadow.Game;

/// <summary>
/// The base of every view. A view binds its buttons and fills itself in <see cref="OnShow"/>: the same object is shown
/// again and again, with whatever it kept.
/// </summary>
public abstract class LayoutBase : Component
{
    private const float Small = 0.8f, Faint = 0.6f;

    /// <summary>Closes a view in its own way and calls back when it is done.</summary>
    public delegate void BeforeHideFunc(Action finish);

    // each showing has its own
    private Listening listening = new();

    [Unbound] public LayoutType type;
    [Unbound] public bool isShow;
    /// <summary>Whether it opens and closes with the usual animation.</summary>
    public bool twn_default;
    /// <summary>Seconds that each part of the animation takes.</summary>
    public float speed = 0.2f;
    /// <summary>Delays the end of the view until it calls back; the usual animation does so.</summary>
    public BeforeHideFunc? before_hide_func;

    /// <summary>Whether it is still opening.</summary>
    public bool is_open_animate { get; set; }

    /// <summary>A view that keeps the order of its layout file, instead of lying above those opened before.</summary>
    public virtual bool IsStaticDepth => false;

    /// <summary>Whether it is on its way out. Nothing in it answers any more.</summary>
    public bool IsClosing { get; internal set; }

    public virtual void OnShow() { }
    public virtual void OnHide() { }

    /// <summary>The game restarts while the view is open.</summary>
    public virtual void OnClear() { }

    /// <summary>Asks the view manager to close it.</summary>
    public void Hide()
    {
        // a second tap on its way out must not close the next view of its kind
        if (!IsClosing) GUIManager.Instance.HideLayout(type);
    }

    /// <summary>The same as the answer to a click.</summary>
    public void Hide(Node go) => Hide();

    /// <summary>Hears an event until the view is hidden.</summary>
    protected void Listen(string event_name, EventManager.EventHandler handler) => listening.To(event_name, handler);

    /// <inheritdoc cref="Listen(string, EventManager.EventHandler)"/>
    protected void Listen(string event_name, Action handler) => Listen(event_name, _ => handler());

    /// <summary>For the answer to a request: calls back only until the window closes. When it is open again by then, that is for something else.</summary>
    protected internal Action WhileOpen(Action then)
    {
        var showing = listening;
        return () => { if (showing == listening && !IsClosing) then(); };
    }

    /// <summary>For what belongs to a place on the map: a tap anywhere on the map closes the view, before the tap does anything else.</summary>
    protected void HideOnMapTap() => Listen(EventConfig.EVENT_ON_CLICK_SCENE, Hide);

    /// <summary>Where there is just one text to write, one can begin at once.</summary>
    internal void FocusOnlyField()
    {
        List<InputField> fields = [];
        Node.InChildren(fields);
        if (fields is not [var only]) return;
        only.Focus();
        only.SelectAll();
    }

    internal void StopListening()
    {
        listening.Stop();
        listening = new();
    }

    /// <summary>Opens with the usual animation, if it wants it, and will close with it.</summary>
    public void TweenAniDefault()
    {
        if (!twn_default) return;
        is_open_animate = true;
        var group = Node.GetOrAdd<CanvasGroup>();
        group.Alpha = 0;
        Node.Scale = new(Small);
        Tween.Fade(group, 1, speed).Ease(Ease.Linear).OnDone(() => is_open_animate = false);
        Tween.Scale(Node, 1, speed).Ease(Ease.InOutBack);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.layout_open_close);
        before_hide_func = finish => CoroutineManager.instance!.StartRoutine(Close(group, finish));
    }

    /// <summary>Shows it softly, for views that do not grow.</summary>
    protected static Tween FadeIn(CanvasGroup group, float seconds)
    {
        Tween.Kill(group);
        group.Alpha = 0;
        return Tween.Fade(group, 1, seconds);
    }

    private IEnumerator Close(CanvasGroup group, Action finish)
    {
        Tween.Kill(group);
        Tween.Kill(Node);
        is_open_animate = false;
        group.Alpha = 1;
        Node.Scale = new(1);
        Tween.Fade(group, Faint, speed).Ease(Ease.Linear);
        // also over when somebody stops it
        yield return Tween.Scale(Node, Small, speed).Ease(Ease.InBack);
        finish();
    }
}
