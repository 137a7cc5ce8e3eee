namespace QuayMeadow.Game;

/// <summary>
/// What lies around a window: a tap there closes it, once the player has had time to see it. The second half of a double click
/// and a tap meant for the map would else close what has just opened.
/// </summary>
public sealed class Shade : Component
{
    private const float SecondsToSee = 0.8f;
    private double since;

    public bool Hears => Time.Now - since > SecondsToSee;

    protected override void OnEnable() => since = Time.Now;
}
