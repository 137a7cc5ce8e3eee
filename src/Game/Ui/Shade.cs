namespace QuayMeadow.Game;

/// <summary>What lies around a window: a tap there closes it, unless there was a bubble to close first.</summary>
public sealed class Shade : Component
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
