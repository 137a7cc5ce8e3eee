namespace QuayMeadow.Game;

/// <summary>
/// The method hears an event as long as the game runs, and takes as many of its arguments as it cares for. A view that only
/// listens while it is open uses <see cref="LayoutBase.Listen(string, Action)"/> instead.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class HearsAttribute(string event_name) : Attribute
{
    public string Event => event_name;
}
