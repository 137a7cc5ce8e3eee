namespace QuayMeadow.Game;

/// <summary>Shows under an object that is being placed which cells are free.</summary>
public sealed class SelectObjGridRenderer : Component
{
    public void Init() { }
    public void Clear() { }
}
