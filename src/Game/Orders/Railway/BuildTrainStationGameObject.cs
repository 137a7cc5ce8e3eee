namespace QuayMeadow.Game;

/// <summary>The station: each train that the player has stands on a track of its own.</summary>
[Building(BuildType.TrainStation)]
public sealed class BuildTrainStationGameObject : BuildGameObject
{
    private readonly List<BuildTrainNode> train_nodes = [];
    private readonly BuildTrainGameObject?[] trains = new BuildTrainGameObject?[RailwayDataManager.Train_IDs.Length];

    /// <summary>The one on this map.</summary>
    public static int build_id { get; private set; }

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        build_id = data.id;
    }

    public override void OnModelChanged()
    {
        RemoveTrains();
        base.OnModelChanged();
        train_nodes.Clear();
        Node.InChildren(train_nodes);
        PlaceTrains();
    }

    public override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        PlaceTrains();
        if (!MapManager.Instance.is_current_visit) ShowAdvert(Player.AdsUIType.Railway);
    }

    public override void OnClick() => RailwayView.Show();

    /// <summary>A neighbour's trains are only of interest while they wait for help.</summary>
    public override void OnClickOthers()
    {
        if (!RailwayDataManager.Instance.IsOpen) Tell("friend.help.tips1");
        else if (RailwayDataManager.Instance.IsHaveAskHelp()) RailwayView.Show();
        else Tell("friend.ship.tips");
    }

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
            if (trains[index] != null || RailwayDataManager.Instance.GetTrainInfoByIndex(index) == null) continue;
            var data = new BaseGameObjectData { id = m_data.id, type = OBJECT_TYPE.BUILD, logic_pos = m_data.logic_pos, resource_id = RailwayDataManager.Train_IDs[index] };
            // not part of the model, which others will use after this station
            var place = new Node($"train{index}", Node) { LocalPosition = track.Node.Position - Node.Position };
            var train = trains[index] = (BuildTrainGameObject)AddBuildingComponent(BuildType.Train, place);
            train.Init(data);
            train.SetModelName(data.GetResName(), shown => { if (shown != null) MatchLooks(); }, force_load: true);
        }
    }

    private void RemoveTrains()
    {
        for (int i = 0; i < trains.Length; i++)
        {
            trains[i]?.Clear();
            trains[i]?.Node.Destroy();
            trains[i] = null;
        }
    }
}
