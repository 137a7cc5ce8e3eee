namespace QuayMeadow.Game;

/// <summary>
/// What lies around a window: a tap there closes it. The second half of a double click, whose first half has opened the window,
/// was not meant for that, nor is the one that closes a bubble.
/// </summary>
public sealed class Shade : Component
{
    private const float OpeningSeconds = 0.3f;
    private double since;

    /// <summary>Whether the finger came down when the window stood there already.</summary>
    public bool Hears { get; private set; } = true;

    public void Press() => Hears = Time.Now - since > OpeningSeconds && !AroundBubble.IsAny;

    protected override void OnEnable() => since = Time.Now;
}
