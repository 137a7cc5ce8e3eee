namespace QuayMeadow.Game;

/// <summary>Shines on the floor before a column when the ring is right.</summary>
public sealed class SpinningColumnMark : Component
{
    public SpriteRenderer lit;

    public void Show(int sign)
    {
        lit.SetSprite("cellar", $"lit_{sign}");
        lit.Node.Active = true;
    }
}
