namespace QuayMeadow.Game;

/// <summary>The persons of the map that the player leads. Where there are several, they take turns.</summary>
internal sealed class MainActors(MapManager map)
{
    private BaseGameObjectData? leader;
    // goes on from map to map
    private int next;

    /// <summary>Who they are.</summary>
    public List<int> Ids { get; } = [];

    /// <summary>Who goes where the player taps.</summary>
    public ActorGameObject? Leader => leader?.mBaseGameObject as ActorGameObject;

    /// <summary>Who has nothing to do: rather whose turn it is.</summary>
    public ActorGameObject? Idle => Leader is { IsMining: false } leader ? leader : Ids.ConvertAll(Find).Find(static it => it is { IsMining: false });

    public static List<int> IdsOf(int map_id)
    {
        var named = (MapChapterDataManager.Instance.GetMapInfo(map_id)?.MainActors ?? "").Split('|', StringSplitOptions.RemoveEmptyEntries);
        return named.Length > 0 ? [.. named.Select(int.Parse)] : [MapConfig.GetRow(map_id)?.player_id ?? 0];
    }

    /// <summary>Lets the next of them lead.</summary>
    /// <param name="position">where to place who leads now; 0,0 leaves everybody where they stand</param>
    /// <param name="callback">when it is known who leads</param>
    public void TakeTurns(Cell position, Action? callback)
    {
        Ids.Clear();
        Ids.AddRange(IdsOf(map.CurMapId));
        if (next >= Ids.Count) next = 0;
        int chosen = Ids[next];
        if (Ids.Count > 1) next++;

        var missing = Ids.FindAll(id => map.GetActorObjectData(id) == null);
        int left = missing.Count;
        if (left == 0)
        {
            leader = map.GetActorObjectData(chosen);
            if (position != default && Leader is { } actor) Place(actor, position);
            Light();
            callback?.Invoke();
            return;
        }
        foreach (int id in missing)
            map.CreateGameObject(new() { id = map.GetUniqueID(), type = OBJECT_TYPE.ACTOR, resource_id = id }, map.Shown.WhileHere<BaseGameObject?>(actor =>
            {
                if (actor != null) Place(actor, StartCell($"_{id}"));
                if (--left > 0) return;
                leader = map.GetActorObjectData(chosen);
                Light();
                callback?.Invoke();
            }));
    }

    /// <summary>Where somebody was when the player left this map; what this machine remembers of another island may lie in the clouds or the sea here.</summary>
    /// <param name="who">after whom the place is named; empty for whoever leads</param>
    public Cell StartCell(string who = "")
    {
        string here = KeyOfPlace(map.CurMapId, who);
        var first = MapConfig.GetRow(map.CurMapId) is { } row ? new Cell(row.x_pos, row.y_pos) : default;
        // a newcomer joins whoever leads
        if (who != "" && !Prefs.Has("NPC_POS_X_" + here)) return StartCell();
        var left = new Cell(Prefs.GetInt("NPC_POS_X_" + here, first.x), Prefs.GetInt("NPC_POS_Y_" + here, first.y));
        return FogManager.Instance.FogOver(left) == FogGridType.Full || BlockManager.Instance.IsBlock(left.x, left.y) ? first : left;
    }

    /// <summary>They begin anew on a map that will be another one.</summary>
    /// <param name="map_id">the map</param>
    /// <param name="actors">who was there</param>
    public static void ForgetPlaces(int map_id, List<int> actors)
    {
        foreach (string who in actors.ConvertAll(static id => $"_{id}").Append(""))
        {
            Prefs.Delete("NPC_POS_X_" + KeyOfPlace(map_id, who));
            Prefs.Delete("NPC_POS_Y_" + KeyOfPlace(map_id, who));
        }
    }

    /// <summary>Those whom something was placed upon step aside.</summary>
    public void MakeRoomFor(BaseGameObject placed)
    {
        foreach (int id in Ids)
        {
            if (map.GetActorObjectData(id) is not { mBaseGameObject: ActorGameObject actor } data) continue;
            if (MapGridDataManager.Instance.GetGridBlockType(data.logic_pos.x, data.logic_pos.y) == BlockType.BuildingOrRes) actor.MoveToNewPos(placed);
        }
    }

    /// <summary>Everybody puts the tools down.</summary>
    public void CancelWork()
    {
        foreach (int id in Ids) Find(id)?.CancelMineHandler();
    }

    public void Forget() => leader = null;

    private static string KeyOfPlace(int map_id, string who) => $"{NetworkManager.Instance.UserID}_{map_id}{who}";

    /// <summary>Each of them carries the map's light.</summary>
    private void Light()
    {
        foreach (int id in Ids)
        {
            if (Find(id)?.Node.GetOrAdd<PointLightComponent>() is not { } light) continue;
            light.point_light_color = map.actor_light_color;
            light.point_light_intensity = map.actor_light_intensity;
            light.point_light_radius = map.actor_light_radius;
        }
    }

    private ActorGameObject? Find(int id) => map.GetActorObjectData(id)?.mBaseGameObject as ActorGameObject;

    private void Place(BaseGameObject actor, Cell position)
    {
        if (position != default) actor.SetLogicPosition(Beside(actor, position), updateRegister: true, updateFog: true);
        map.sorting_order_dirty = true;
    }

    /// <summary>Two who were last seen at one place do not stand in each other, nor anybody on a roof.</summary>
    private Cell Beside(BaseGameObject actor, Cell position)
    {
        if (MapGridDataManager.Instance.GetGridBlockType(position.x, position.y) == BlockType.BuildingOrRes && FreeGround.ForPerson(position) is var ground && ground != FreeGround.None) position = ground;
        var free = position;
        for (int apart = 2; Ids.Exists(id => Find(id) is { } other && other != actor && other.GetLogicPosition() == free); apart++)
            free = FreeGround.Near(position, apart, new(1, 1));
        return free == FreeGround.None ? position : free;
    }
}
