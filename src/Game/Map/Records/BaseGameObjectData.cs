using System.Numerics;
using System.Text.Json.Serialization;

namespace QuayMeadow.Game;

/// <summary>What the game knows of one object on the map, whether it is shown or not.</summary>
public partial class BaseGameObjectData : MapObject
{
    private static readonly GroundRules ground = new(MapResourceConfig.GetRow, MapBuildingConfig.GetRow, MapChestModelConfig.GetRow);

    /// <summary>Places in the queue of a workshop that the player has for good.</summary>
    [JsonIgnore]
    public int queue_num
    {
        get => MapBuildingConfig.GetRow(resource_id)?.PlacesOf(field) ?? field;
        set;
    }

    /// <summary>What lies ready in it.</summary>
    [JsonIgnore] public List<int> out_put = [];

    // those that stand on its cells without owning them
    private readonly HashSet<BaseGameObjectData> register_objs = [];
    private Cell cache_size, cache_sorting_size;
    private bool size_cached;

    public BaseGameObjectData() { }

    public BaseGameObjectData(Player.MapItem server_data)
    {
        id = server_data.ItemId;
        resource_id = server_data.ResourceId;
        type = (OBJECT_TYPE)server_data.ResourceType;
        rotate = (OBJ_ROTATE)server_data.Rotate;
        Take(server_data);
    }

    /// <summary>It stands in nobody's way.</summary>
    [JsonIgnore] public bool ignoreRegisterBlock { get; set; }

    /// <summary>What clearing it still takes.</summary>
    [JsonIgnore] public int LeftCost { get; set; }

    /// <summary>The server's newer word on it. The cells that it stood on must be free already.</summary>
    public void UpdateDatasFromServer(Player.MapItem server_data)
    {
        var shown_at = logic_pos;
        Take(server_data);
        if (mBaseGameObject is not { } shown)
        {
            // the map file does not know which way the player has turned it
            rotate = (OBJ_ROTATE)server_data.Rotate;
            return;
        }
        shown.ServerLogicPos = logic_pos;
        shown.ServerLogicRotate = (OBJ_ROTATE)server_data.Rotate;
        shown.SetModelName(GetResName(), null, force_load: false);
        // the player has lifted it again: it stays in the hand
        if (shown.IsBeingPlaced) logic_pos = shown_at;
        else shown.SetLogicPosition(logic_pos, updateRegister: true, updateFog: true);
        shown.OnRecordChanged();
    }

    /// <summary>The cells that it covers in both directions, as it is turned. Without a row it covers none.</summary>
    public Cell GetSize()
    {
        FindSizes();
        return Turned(cache_size);
    }

    /// <summary>The part of its ground that counts for the order of drawing. Animals walk about: they count as one cell.</summary>
    public Cell GetSortingSize()
    {
        FindSizes();
        return Turned(cache_sorting_size);
    }

    /// <summary>The corner nearest to its middle.</summary>
    public Vector2 GetCenterPos()
    {
        var size = GetSize();
        return new(logic_pos.x + size.x / 2, logic_pos.y + size.y / 2);
    }

    /// <summary>Whether its own cell, the first one, lies in a rectangle.</summary>
    public bool IsInRegion(Cell pos, Cell size) =>
        logic_pos.x >= pos.x && logic_pos.x < pos.x + size.x && logic_pos.y >= pos.y && logic_pos.y < pos.y + size.y;

    public void SetLogicPosition(Cell logic_pos, bool updateRegister)
    {
        if (updateRegister) MapGridDataManager.Instance.UnRegisterObject(this);
        this.logic_pos = logic_pos;
        if (updateRegister) MapGridDataManager.Instance.RegisterObject(this);
    }

    public void SetRotate(OBJ_ROTATE rotation) => rotate = rotation;

    /// <summary>A finished building whose other side has a model.</summary>
    public bool CanRotate() => type == OBJECT_TYPE.BUILD && status == 0 && MapBuildingConfig.GetRow(resource_id)?.mirror_res_name.Count == 2;

    public void RegisterObj(BaseGameObjectData other) => register_objs.Add(other);
    public void UnregisterObj(BaseGameObjectData other) => register_objs.Remove(other);
    public void ClearAllRegister() => register_objs.Clear();
    public HashSet<BaseGameObjectData> GetAllRegister() => register_objs;

    private void Take(Player.MapItem item)
    {
        LeftCost = item.LeftCost;
        status = item.Status;
        queue_num = item.QueueNum;
        can_edit = item.CanEdit;
        chest_id = item.ChestId;
        out_put = [.. item.Outputs ?? []];
        logic_pos = new(item.X, item.Y);
    }

    private Cell Turned(Cell size) => rotate == OBJ_ROTATE.RIGHT ? new(size.y, size.x) : size;

    private void FindSizes()
    {
        if (size_cached) return;
        size_cached = true;
        cache_size = cache_sorting_size = ground.SizeOf(type, resource_id);
        if (IsAnimal()) cache_sorting_size = new(1, 1);
    }
}
