namespace QuayMeadow.Game;

/// <summary>The engine layers of the map: a touch asks for the objects alone, or for the ground alone.</summary>
public static class MapLayer
{
    public const int MapUnit = 1, MapBackground = 2;
}
