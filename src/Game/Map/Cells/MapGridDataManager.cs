namespace QuayMeadow.Game;

/// <summary>What a cell is covered by.</summary>
public enum BlockType : byte { None = 0, HardBlock = 1, Fog = 2, BuildingOrRes = 4 }

/// <summary>Who stands on which cell.</summary>
public sealed class MapGridDataManager
{
    public static MapGridDataManager Instance { get; } = new();

    /// <summary>Where one can walk.</summary>
    public MapGrid AStar_Grid { get; private set; } = new();

    public void Init(int width, int height) => throw new NotImplementedException();
    public void Clear() => throw new NotImplementedException();
    public bool Update(bool print_overlayed = false) => throw new NotImplementedException();
    public bool RegisterObject(BaseGameObjectData obj, bool print_overlayed = false) => throw new NotImplementedException();
    public void UnRegisterObject(BaseGameObjectData obj) => throw new NotImplementedException();
    public BlockType GetGridBlockType(int x, int y) => throw new NotImplementedException();
    public BaseGameObjectData? GetRegistObj(int x, int y) => throw new NotImplementedException();
    public MapGridData? GetGridData(int x, int y) => throw new NotImplementedException();
    public void ScanSort(List<BaseGameObjectData> noWalkable_objs, List<BaseGameObjectData> walkable_objs) => throw new NotImplementedException();
}

/// <summary>One cell.</summary>
public sealed class MapGridData
{
    public BlockType blockType;
    public BaseGameObjectData? mainObject;
    public int mainObjectPosX, mainObjectPosY, mainObjectSizeX, mainObjectSizeY;
}
