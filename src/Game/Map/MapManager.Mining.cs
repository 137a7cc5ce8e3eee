namespace QuayMeadow.Game;

// Clearing the ground.
public sealed partial class MapManager
{
    private readonly Queue<BaseGameObjectData> _mine_wait_queue = [];

    /// <summary>Objects that the server has been asked to clear.</summary>
    private readonly List<int> wait_server_gameobject_list = [];

    /// <summary>Where the actor is on its way to.</summary>
    private BaseGameObjectData? _cur_mine_ing_gameobject { get; set; }

    /// <summary>Sends the actor to clear something, or lets it wait until the actor is free.</summary>
    public void NoticeActorMine(BaseGameObjectData target_data) => throw new NotImplementedException();
    public void NoticeActorCancelMine() => throw new NotImplementedException();
    public void ClearQueuedMine() => throw new NotImplementedException();

    /// <summary>From the tap until the server has answered.</summary>
    public bool IsTargetMining(BaseGameObjectData targetdata) =>
        targetdata == _cur_mine_ing_gameobject || _mine_wait_queue.Contains(targetdata) || wait_server_gameobject_list.Contains(targetdata.id);

    public void RequestMine(int map_id, int id) => throw new NotImplementedException();
    public void RequestMinePlant(BaseGameObject plant_obj) => throw new NotImplementedException();
}
