namespace QuayMeadow.Game;

/// <summary>The gems that were paid last. So soon after them a finger on the same button means the price that it has seen, not the one that has just taken its place.</summary>
public sealed class LastPayment : SessionSingleton<LastPayment>
{
    private const double DoubleTapSeconds = 0.4;

    private int gems;
    private Node? button;
    private double paid_at = double.NegativeInfinity;

    /// <summary>Whether a finger cannot have read this price yet.</summary>
    public bool Hides(int price) => price != gems && button == EventListener.LastClicked && Time.Now - paid_at < DoubleTapSeconds;

    public void Note(int price) => (gems, button, paid_at) = (price, EventListener.LastClicked, Time.Now);
}
