namespace QuayMeadow.Game;

// Clearing the ground: the actor works on one thing after the other, and the server hears of each.
public sealed partial class MapManager
{
    // tapped while the actor was busy
    private readonly Queue<BaseGameObjectData> _mine_wait_queue = [];
    private BaseGameObjectData? _cur_mine_ing_gameobject;
    // asked of the server, not answered yet
    private readonly List<int> wait_server_gameobject_list = [];

    public void ResWaitListClear(int id) => wait_server_gameobject_list.Remove(id);

    public bool IsTargetMining(BaseGameObjectData targetdata) =>
        targetdata == _cur_mine_ing_gameobject || _mine_wait_queue.Contains(targetdata) || wait_server_gameobject_list.Contains(targetdata.id);

    /// <summary>Sends the actor to clear something, or lets it wait until the actor is free.</summary>
    public void NoticeActorMine(BaseGameObjectData target_data)
    {
        if (PlayerDataManager.Instance.GetCurPower() == 0)
        {
            target_data.mBaseGameObject?.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
            GemChargeView.Show(GemChargeView.GemCostType.power);
            return;
        }
        if (CurPlayerGameobject is not { } actor) return;
        target_data.mBaseGameObject?.SetRenderStyle(OBJ_RENDER_STYLE.TRANSPARENT);
        if (!actor.IsMining)
        {
            _cur_mine_ing_gameobject = target_data;
            actor.Mine(target_data);
        }
        else if (!IsTargetMining(target_data)) _mine_wait_queue.Enqueue(target_data);
    }

    public void ClearQueuedMine()
    {
        foreach (var data in _mine_wait_queue) data.mBaseGameObject?.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
        _mine_wait_queue.Clear();
    }

    /// <summary>Everybody puts the tools down. What was asked of the server goes on.</summary>
    public void NoticeActorCancelMine()
    {
        _cur_mine_ing_gameobject = null;
        ClearQueuedMine();
        CurPlayerGameobject?.CancelMineHandler();
        foreach (int id in CurControlActorList) (GetActorObjectData(id)?.mBaseGameObject as ActorGameObject)?.CancelMineHandler();
    }

    /// <summary>The work is done: spends the energy and tells the server.</summary>
    public void RequestMine(int map_id, int id)
    {
        // it may have gone meanwhile
        if (GetGameObjectData(id) is { } data)
        {
            wait_server_gameobject_list.Add(id);
            new MineRequest(this, map_id, data).Send();
        }
        MineNext();
    }

    /// <summary>The same for what has grown on a building and is ripe.</summary>
    public void RequestMinePlant(BaseGameObject? plant_obj)
    {
        if (plant_obj is BuildGameObject && plant_obj.Data.IsCanMine())
        {
            int id = plant_obj.GetID(), power = Math.Min(PlayerDataManager.Instance.GetCurPower(), plant_obj.Data.GetMineLeftCost());
            UIItemAnimationManager.Instance.cache_world_position = plant_obj.Node.Position;
            wait_server_gameobject_list.Add(id);
            NetworkManager.Instance.Request("harvest", new() { { "item_id", id }, { "map_id", GetSceneID() }, { "power", power } }, OnAnswer, OnAnswer);

            void OnAnswer()
            {
                GetGameObjectData(id)?.mBaseGameObject?.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
                ResWaitListClear(id);
            }
        }
        MineNext();
    }

    private void MineNext()
    {
        _cur_mine_ing_gameobject = null;
        if (_mine_wait_queue.Count == 0) return;
        if (PlayerDataManager.Instance.GetCurPower() != 0) NoticeActorMine(_mine_wait_queue.Dequeue());
        else ClearQueuedMine();
    }

    private void ForgetMining()
    {
        _mine_wait_queue.Clear();
        wait_server_gameobject_list.Clear();
        (_cur_mine_ing_gameobject, selected_res, last_click_obj) = (null, null, null);
    }
}
