using System.Numerics;
using System.Text.Json.Serialization;

namespace QuayMeadow.Game;

/// <summary>What the game knows of one object on the map, whether it is shown or not.</summary>
public class BaseGameObjectData : MapObject
{
    /// <summary>Places bought in the queue of a workshop.</summary>
    [JsonIgnore] public int queue_num;

    /// <summary>What lies ready in it.</summary>
    [JsonIgnore] public List<int> out_put = [];

    // those that stand on its cells without owning them
    private readonly HashSet<BaseGameObjectData> register_objs = [];

    public BaseGameObjectData() { }

    public BaseGameObjectData(Player.MapItem server_data)
    {
        (id, resource_id, type, rotate) = (server_data.ItemId, server_data.ResourceId, (OBJECT_TYPE)server_data.ResourceType, (OBJ_ROTATE)server_data.Rotate);
        Take(server_data);
    }

    /// <summary>What shows it; null while it is not built.</summary>
    [JsonIgnore] public BaseGameObject? mBaseGameObject { get; set; }

    /// <summary>It stands in nobody's way.</summary>
    [JsonIgnore] public bool ignoreRegisterBlock { get; set; }

    /// <summary>What clearing it still takes.</summary>
    [JsonIgnore] public int LeftCost { get; set; }

    /// <summary>The server's newer word on it.</summary>
    public void UpdateDatasFromServer(Player.MapItem server_data) => throw new NotImplementedException();

    public Cell GetSize() => throw new NotImplementedException();
    /// <summary>The part of its ground that counts for the order of drawing.</summary>
    public Cell GetSortingSize() => throw new NotImplementedException();
    public Vector2 GetCenterPos() => throw new NotImplementedException();
    public bool IsInRegion(Cell pos, Cell size) => throw new NotImplementedException();
    public void SetLogicPosition(Cell logic_pos, bool updateRegister) => throw new NotImplementedException();
    public void SetRotate(OBJ_ROTATE rotation) => rotate = rotation;
    public bool CanRotate() => throw new NotImplementedException();

    public bool IsLocked() => throw new NotImplementedException();
    public bool IsInFog() => throw new NotImplementedException();
    public FogGridType GetFogGridType() => throw new NotImplementedException();
    public bool IsWalkable() => throw new NotImplementedException();
    public bool IsCanMine() => throw new NotImplementedException();
    public MapResourceConfig? GetMineConfig() => throw new NotImplementedException();
    public int GetMineLeftCost() => throw new NotImplementedException();

    /// <summary>Bundle and asset of its model.</summary>
    public string[] GetResName() => throw new NotImplementedException();
    public int SetSortingOrder(int order) => throw new NotImplementedException();
    public int GetSortingOrder() => throw new NotImplementedException();
    public void SetSimpleShow(bool simple) => throw new NotImplementedException();
    public bool IsSimpleShow() => throw new NotImplementedException();
    public void DestoryGameObject(bool now) => throw new NotImplementedException();

    public void RegisterObj(BaseGameObjectData other) => register_objs.Add(other);
    public void UnregisterObj(BaseGameObjectData other) => register_objs.Remove(other);
    public void ClearAllRegister() => register_objs.Clear();
    public HashSet<BaseGameObjectData> GetAllRegister() => register_objs;

    private void Take(Player.MapItem item)
    {
        (LeftCost, status, queue_num, can_edit, chest_id) = (item.LeftCost, item.Status, item.QueueNum, item.CanEdit, item.ChestId);
        out_put = [.. item.Outputs ?? []];
        logic_pos = new(item.X, item.Y);
    }
}
