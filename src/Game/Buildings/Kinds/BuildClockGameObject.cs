namespace QuayMeadow.Game;

/// <summary>The face of a clock in a building's model. Who knows the time sets it.</summary>
public sealed class BuildClockGameObject : Component
{
    /// <summary>By the hour, from one o'clock to twelve.</summary>
    public Sprite[] clocks;
    public SpriteRenderer renderer;
}
