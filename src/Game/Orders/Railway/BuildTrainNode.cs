namespace QuayMeadow.Game;

/// <summary>A track in the model of the station.</summary>
public sealed class BuildTrainNode : Component
{
    /// <summary>Which of the trains stands there, from 0.</summary>
    public int train_id;
}
