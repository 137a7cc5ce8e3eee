namespace QuayMeadow.Game;

/// <summary>A train at the station. It follows the real one, drive by drive. Taps go to the station below it.</summary>
[Building(BuildType.Train)]
public sealed class BuildTrainGameObject : BuildGameObject
{
    private BuildTrainObject? train_node;
    private TrainPhase shown;
    private bool is_run;

    private int Index => Array.IndexOf(RailwayDataManager.Train_IDs, GetConfigID());

    private static bool IsMine => !MapManager.Instance.is_current_visit;

    /// <summary>Whether the player has seen it come in last: a train that came back while the game was closed still drives in.</summary>
    private string StandsKey => $"{NetworkManager.Instance.UserID}trainBack{Index}";

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        train_node = Node.InChildren<BuildTrainObject>();
        if (train_node == null || RailwayDataManager.Instance.GetTrainInfoByIndex(Index) is not { } train) return;
        bool stands = IsMine ? Prefs.GetInt(StandsKey) == 1 : train.Phase.Stands;
        // one that has left behind the player's back still has its departure to come
        shown = !stands ? TrainPhase.Away : train.Phase == TrainPhase.Away ? TrainPhase.Loading : train.Phase;
        train_node.showTrainCarriage(train);
        train_node.Stand(stands);
        refrushTrain();
    }

    public override void UpdatePerSecond() => refrushTrain();

    /// <summary>The next drive, when the last one is over.</summary>
    public void refrushTrain()
    {
        if (train_node is not { IsDriving: false } model || RailwayDataManager.Instance.GetTrainInfoByIndex(Index) is not { } train) return;
        if (is_run)
        {
            is_run = false;
            if (IsMine) Prefs.SetInt(StandsKey, shown.Stands ? 1 : 0);
        }
        var next = shown.Towards(train.Phase);
        if (shown.Stands || next.Stands) model.showTrainCarriage(train);
        if (next == shown) return;
        shown = next;
        is_run = true;
        model.Drive(to_platform: next.Stands);
    }
}
