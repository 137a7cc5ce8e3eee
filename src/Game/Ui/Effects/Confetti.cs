namespace QuayMeadow.Game;

/// <summary>Paper snips that burst out over something to celebrate.</summary>
public sealed class Confetti : Component
{
    public void BurstOver(Node what)
    {
        Node.Position = what.Position;
        Node.Active = false;
        Node.Active = true;    // from its beginning
    }
}
