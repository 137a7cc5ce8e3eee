namespace QuayMeadow.Game;

/// <summary>The gems that were paid last. So soon after them a finger means the price that it has seen, not the one that has just taken its place.</summary>
public sealed class LastPayment : SessionSingleton<LastPayment>
{
    private const double DoubleTapSeconds = 0.4;

    private int gems;
    private double paid_at = double.NegativeInfinity;

    /// <summary>Whether a finger cannot have read this price yet.</summary>
    public bool Hides(int price) => price != gems && Time.Now - paid_at < DoubleTapSeconds;

    public void Note(int price) => (gems, paid_at) = (price, Time.Now);
}
