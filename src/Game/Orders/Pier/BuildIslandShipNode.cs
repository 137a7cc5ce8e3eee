namespace QuayMeadow.Game;

/// <summary>A berth in the model of the pier.</summary>
public sealed class BuildIslandShipNode : Component
{
    /// <summary>Which of the boats lies there, from 0.</summary>
    public int index;
}
