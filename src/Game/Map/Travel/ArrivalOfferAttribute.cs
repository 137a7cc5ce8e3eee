namespace QuayMeadow.Game;

/// <summary>
/// The method is asked when the player has arrived on a map and nothing else wants their attention. It returns whether it has
/// opened a window; when that closes, it calls <see cref="MapManager.LoginViewPopUp"/>, and the next one is asked.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ArrivalOfferAttribute(int order) : Attribute
{
    public int Order => order;

    /// <summary>It wants to sell something, and waits until that is welcome: see <see cref="SalesTalk"/>.</summary>
    public bool Sells { get; init; }
}
