namespace QuayMeadow.Game;

/// <summary>A note on the model of the order board.</summary>
public sealed class OrderBoardSlot : Component
{
    /// <summary>Which of the orders it stands for.</summary>
    public int slot_index;
    /// <summary>Seen when the player has all that it asks for.</summary>
    public Node finish_icon;
}
