namespace QuayMeadow.Game;

/// <summary>Something on the sea that can be tapped.</summary>
public abstract class Island3dBaseObj : Component
{
    public abstract void OnClick();
}
