namespace QuayMeadow.Game;

/// <summary>
/// The method is asked when the player has arrived on a map and nothing else wants their attention. It returns whether it has
/// opened a window; when that is closed, the next one is asked. At most two open on an arrival: the first ones are for what must not wait.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ArrivalOfferAttribute(int order) : Attribute
{
    public int Order => order;

    /// <summary>It wants to sell something, and waits until that is welcome: see <see cref="SalesTalk"/>.</summary>
    public bool Sells { get; init; }
}
