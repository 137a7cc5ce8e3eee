using Player;

namespace QuayMeadow.Game;

/// <summary>What drives in the model of a train. Its animator knows the two drives, and ends each where the train is then.</summary>
public sealed class BuildTrainObject : Component
{
    public Animator train_animator;
    /// <summary>In the order in which they are coupled.</summary>
    public BuildTrainTail[] TrainTails;

    public bool IsDriving => train_animator.State.Name is "train_run" or "train_back";

    /// <summary>Where the last drive has led.</summary>
    public void Stand(bool at_platform) => train_animator.Play(at_platform ? "idle" : "gone");

    public void Drive(bool to_platform) => train_animator.Play(to_platform ? "train_back" : "train_run");

    /// <summary>As many cars as the train has, each with what is in it.</summary>
    public void showTrainCarriage(Train train)
    {
        bool returned = train.Phase == TrainPhase.Returned;
        for (int i = 0; i < TrainTails.Length; i++)
        {
            var car = TrainTails[i];
            car.Node.Active = i < (returned ? train.RewardsInfoes.Count : train.OrderHelps.Count);
            if (!car.Node.Active) continue;
            bool loaded = returned ? train.RewardsInfoes[i].ItemNum > 0 : train.OrderHelps[i].ItemNum == 0;
            car.train_load.Active = loaded;
            car.train_unload.Active = !loaded;
        }
    }
}

/// <summary>A car, full and empty.</summary>
public sealed class BuildTrainTail : Component
{
    public Node train_load, train_unload;
}
