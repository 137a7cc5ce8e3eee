using Player;

namespace QuayMeadow.Game;

/// <summary>Where a train is in its round.</summary>
public enum TrainPhase { Locked, Loading, Away, Returned }

public static class TrainPhases
{
    extension(Train? train)
    {
        public TrainPhase Phase => train switch
        {
            null => TrainPhase.Locked,
            { BackTime: 0 } => TrainPhase.Loading,
            _ => TimeManager.Instance.GetServerTime() < train.BackTime ? TrainPhase.Away : TrainPhase.Returned,
        };
    }

    extension(TrainPhase shown)
    {
        public bool Stands => shown is TrainPhase.Loading or TrainPhase.Returned;

        /// <summary>
        /// What a drawn train shows after its next drive on the way to where the real one is. It has to leave before it can come
        /// back as something else, so one that has just been unloaded does both.
        /// </summary>
        public TrainPhase Towards(TrainPhase real) => shown != real && shown.Stands ? TrainPhase.Away : real;
    }
}
