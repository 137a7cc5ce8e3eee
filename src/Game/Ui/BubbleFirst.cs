namespace QuayMeadow.Game;

/// <summary>On what a player would regret to hit in passing: a tap here does nothing else when there was a bubble to close.</summary>
public class BubbleFirst : Component
{
    private double spared_at = double.NegativeInfinity;

    /// <summary>Not while the last click, or the first half of a double one, has closed a bubble.</summary>
    public bool Hears { get; private set; } = true;

    public void Press()
    {
        if (AroundBubble.IsAny) spared_at = Time.Now;
        Hears = Time.Now - spared_at > Input.DoubleClickSeconds;
    }
}
