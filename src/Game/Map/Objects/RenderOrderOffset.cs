namespace QuayMeadow.Game;

/// <summary>Draws this part of a map object above the rest of it.</summary>
public sealed class RenderOrderOffset : Component
{
    public int Offset;
}
