namespace QuayMeadow.Game;

/// <summary>
/// The method is asked when the player has arrived on a map and nothing else wants their attention. It returns whether it has
/// opened a window; when that is closed, the next one is asked. What is due at all is up to the server, which sees to it that few are.
/// </summary>
/// <param name="order">the first one comes first</param>
/// <param name="waits">for the next homecoming, if another one of these has just opened: what has ended is told then as well</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ArrivalOfferAttribute(int order, bool waits = false) : Attribute
{
    public int Order => order;
    public bool Waits => waits;
}
