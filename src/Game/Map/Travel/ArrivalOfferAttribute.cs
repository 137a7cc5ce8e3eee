namespace QuayMeadow.Game;

/// <summary>
/// The method is asked when the player has arrived on a map and nothing else wants their attention. It returns whether it has
/// opened a window; when that is closed, the next one is asked. What is due at all is up to the server, which sees to it that few are.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ArrivalOfferAttribute(int order) : Attribute
{
    public int Order => order;
}
