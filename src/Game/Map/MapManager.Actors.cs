namespace QuayMeadow.Game;

// Whom the player leads. Where there are several, they take turns.
public sealed partial class MapManager
{
    private const int HandBomb = 20104;

    private BaseGameObjectData? cur_player_data;
    private int current_main_actor_index;

    /// <summary>The persons of this map that the player leads.</summary>
    public List<int> CurControlActorList { get; } = [];

    public List<int> GetActorIds()
    {
        var named = (MapChapterDataManager.Instance.GetMapInfo(CurMapId)?.MainActors ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries);
        return named.Length > 0 ? [.. named.Select(int.Parse)] : [MapConfig.GetRow(CurMapId)?.player_id ?? 0];
    }

    /// <summary>Lets the next of them lead.</summary>
    /// <param name="position">where to place who leads now; 0,0 leaves everybody where they stand</param>
    /// <param name="callback">when it is known who leads</param>
    public void UdpateCurrentMainActor(Cell position, Action? callback)
    {
        CurControlActorList.Clear();
        CurControlActorList.AddRange(GetActorIds());
        if (current_main_actor_index >= CurControlActorList.Count) current_main_actor_index = 0;
        int leader = CurControlActorList[current_main_actor_index];
        if (CurControlActorList.Count > 1) current_main_actor_index++;

        var missing = CurControlActorList.FindAll(id => GetActorObjectData(id) == null);
        int left = missing.Count;
        if (left == 0)
        {
            cur_player_data = GetActorObjectData(leader);
            if (position != default && CurPlayerGameobject is { } actor) PlaceActor(actor, position);
            callback?.Invoke();
            return;
        }
        int this_visit = visit;
        foreach (int id in missing)
            CreateGameObject(new() { id = GetUniqueID(), type = OBJECT_TYPE.ACTOR, resource_id = id }, actor =>
            {
                if (visit != this_visit) return;
                if (actor != null) PlaceActor(actor, StartCell($"{NetworkManager.Instance.UserID}", $"_{id}"));
                if (--left > 0) return;
                cur_player_data = GetActorObjectData(leader);
                callback?.Invoke();
            });
    }

    /// <summary>Those whom something was placed upon step aside.</summary>
    public void OverlapActorMove(BaseGameObject _overlap_obj)
    {
        if (_overlap_obj.GetConfigID() == HandBomb) return;
        foreach (int id in CurControlActorList)
        {
            if (GetActorObjectData(id) is not { mBaseGameObject: ActorGameObject actor } data) continue;
            if (MapGridDataManager.Instance.GetGridBlockType(data.logic_pos.x, data.logic_pos.y) == BlockType.BuildingOrRes) actor.MoveToNewPos(_overlap_obj);
        }
    }

    /// <summary>Where somebody was when the player left this map; what this machine remembers of another island may lie in the clouds here.</summary>
    private Cell StartCell(string user, string who = "")
    {
        var first = MapConfig.GetRow(CurMapId) is { } row ? new Cell(row.x_pos, row.y_pos) : default;
        var left = new Cell(Prefs.GetInt($"NPC_POS_X_{user}_{CurMapId}{who}", first.x), Prefs.GetInt($"NPC_POS_Y_{user}_{CurMapId}{who}", first.y));
        return FogManager.Instance.GetFogGridType(left.FogTile.x, left.FogTile.y) == FogGridType.Full ? first : left;
    }

    private void PlaceActor(BaseGameObject actor, Cell position)
    {
        if (position != default) actor.SetLogicPosition(position, updateRegister: true, updateFog: true);
        sorting_order_dirty = true;
    }
}
