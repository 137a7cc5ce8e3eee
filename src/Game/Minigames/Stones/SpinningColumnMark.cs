namespace QuayMeadow.Game;

/// <summary>The right sign, carved into the floor before a column. It shines while the column shows it.</summary>
public sealed class SpinningColumnMark : Component
{
    private const string Pictures = "cellar";

    public SpriteRenderer mark, lit;

    public void Show(int sign, bool shines)
    {
        mark.SetSprite(Pictures, $"mark_{sign}");
        lit.SetSprite(Pictures, $"lit_{sign}");
        lit.Node.Active = shines;
    }
}
