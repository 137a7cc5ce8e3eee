namespace QuayMeadow.Game;

/// <summary>A place in the model of a stone ring where a column stands.</summary>
public sealed class SpinningColumnNode : Component
{
    /// <summary>Which of them, from 0.</summary>
    public int index;
}
