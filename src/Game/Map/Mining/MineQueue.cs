namespace QuayMeadow.Game;

/// <summary>Clearing the ground of one map: whoever is free takes the next thing, and the server hears of each.</summary>
internal sealed class MineQueue(MapManager map)
{
    // tapped while everybody was busy
    private readonly Queue<BaseGameObjectData> waiting = [];
    private readonly List<BaseGameObjectData> in_work = [];
    // asked of the server, not answered yet
    private readonly List<int> asked = [];

    public bool Contains(BaseGameObjectData target) => in_work.Contains(target) || waiting.Contains(target) || asked.Contains(target.id);

    /// <summary>Whether somebody clears something, up to the server's answer.</summary>
    public bool IsBusy => in_work.Count + waiting.Count + asked.Count > 0;

    public void Answered(int id) => asked.Remove(id);

    /// <summary>Sends somebody to clear it, or lets it wait until somebody is free.</summary>
    public void Add(BaseGameObjectData target)
    {
        if (PlayerDataManager.Instance.GetCurPower() == 0)
        {
            target.mBaseGameObject?.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
            GemChargeView.Show(GemChargeView.GemCostType.power);
            return;
        }
        if (map.CurPlayerGameobject == null || Contains(target)) return;
        target.mBaseGameObject?.SetRenderStyle(OBJ_RENDER_STYLE.TRANSPARENT);
        if (map.Actors.Idle is { } actor)
        {
            in_work.Add(target);
            actor.Mine(target);
        }
        else waiting.Enqueue(target);
    }

    /// <summary>Nothing more after what is being worked on.</summary>
    public void Clear()
    {
        foreach (var data in waiting) data.mBaseGameObject?.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
        waiting.Clear();
    }

    /// <summary>Nothing more at all. What was asked of the server goes on.</summary>
    public void Cancel()
    {
        in_work.Clear();
        Clear();
    }

    /// <summary>The work is done: spends the energy and tells the server.</summary>
    public void Finish(int map_id, int id)
    {
        in_work.RemoveAll(it => it.id == id);
        // it may have gone meanwhile
        if (map.GetGameObjectData(id) is { } data)
        {
            asked.Add(id);
            new MineRequest(map, map_id, data).Send();
        }
        Next();
    }

    /// <summary>The same for what has grown on a building and is ripe.</summary>
    public void Harvest(BaseGameObject? plant)
    {
        in_work.RemoveAll(it => it == plant?.Data);
        if (plant is BuildGameObject && plant.Data.IsCanMine())
        {
            int id = plant.GetID(), power = Math.Min(PlayerDataManager.Instance.GetCurPower(), plant.Data.GetMineLeftCost());
            UIItemAnimationManager.Instance.cache_world_position = plant.Node.Position;
            asked.Add(id);
            NetworkManager.Instance.Request("harvest", new() { { "item_id", id }, { "map_id", map.GetSceneID() }, { "power", power } }, OnAnswer, OnAnswer);

            void OnAnswer()
            {
                map.GetGameObjectData(id)?.mBaseGameObject?.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
                Answered(id);
            }
        }
        Next();
    }

    private void Next()
    {
        if (waiting.Count == 0) return;
        if (PlayerDataManager.Instance.GetCurPower() != 0) Add(waiting.Dequeue());
        else Clear();
    }
}
