namespace QuayMeadow.Game;

/// <summary>On what a player would regret to hit in passing: a tap here does nothing else when there was a bubble to close.</summary>
public class BubbleFirst : Component
{
    /// <summary>Not while the last click, or the first half of a double one, has closed a bubble.</summary>
    public bool Hears { get; private set; } = true;

    public void Press() => Hears = !AroundBubble.IsAny && (Hears || !Input.IsSecondClick);
}
