/*
 * Keeps the trains on the station's tracks in step with the railway data. OnModelChanged collects
 * the tracks from the model, and PlaceTrains, run then and each second, adds a train where the
 * data has one and removes it where not.
 */
namespace QuayMeadow.Game;

/// <summary>The station: each train that the player has stands on a track of its own.</summary>
[Building(BuildType.TrainStation)]
public sealed class BuildTrainStationGameObject : CargoBuilding
{
    private readonly List<BuildTrainNode> train_nodes = [];
    /// <summary>
    /// Indexed by train_id, like Train_IDs; null where no train is placed.
    /// </summary>
    private readonly BuildTrainGameObject?[] trains = new BuildTrainGameObject?[RailwayDataManager.Train_IDs.Length];

    public BuildTrainStationGameObject() => AddAdvertSign(Player.AdsUIType.Railway);

    /// <summary>The one on this map.</summary>
    public static int build_id { get; private set; }

    protected override bool IsOpen => RailwayDataManager.Instance.IsOpen;
    protected override string NotOpen => "friend.help.tips1";
    protected override bool IsHelpWanted => RailwayDataManager.Instance.IsHaveAskHelp();

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        build_id = data.id;
    }

    public override void OnModelChanged()
    {
        // The trains hang on the tracks collected earlier. Left in the array, they would count as
        // placed, and PlaceTrains would not put them on the new tracks.
        RemoveTrains();
        base.OnModelChanged();
        train_nodes.Clear();
        Node.InChildren(train_nodes);
        PlaceTrains();
    }

    public override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        // Picks up trains gained or lost since the last second without listening to an event.
        PlaceTrains();
    }

    public override void OnClick() => RailwayView.Show();

    public override void Clear()
    {
        RemoveTrains();
        base.Clear();
    }

    private void PlaceTrains()
    {
        foreach (var track in train_nodes)
        {
            int index = track.train_id;
            // Creates a train only for an empty place, so the repeated calls don't add a second
            // one.
            if (RailwayDataManager.Instance.GetTrainInfoByIndex(index) == null) RemoveTrain(index);
            else trains[index] ??= (BuildTrainGameObject)AddPart(RailwayDataManager.Train_IDs[index], track.Node);
        }
    }

    private void RemoveTrains()
    {
        for (int i = 0; i < trains.Length; i++) RemoveTrain(i);
    }

    private void RemoveTrain(int index)
    {
        if (trains[index] is { } train) RemovePart(train);
        trains[index] = null;
    }
}
