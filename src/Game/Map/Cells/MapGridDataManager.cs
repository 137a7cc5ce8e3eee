namespace QuayMeadow.Game;

/// <summary>Who stands on which cell. Whatever moves, turns, comes or goes tells it.</summary>
public sealed class MapGridDataManager
{
    private int width, height;
    private MapGridData[] gridData = [];
    private DrawScan? scan;
    // filled and read within one call
    private readonly List<BaseGameObjectData> guests = [];

    public static MapGridDataManager Instance { get; } = new();

    /// <summary>Where one can walk.</summary>
    public MapGrid AStar_Grid { get; private set; } = new();

    /// <summary>In cells. The fog and the blocks of the map must be there already.</summary>
    public void Init(int width, int height)
    {
        this.width = width;
        this.height = height;
        gridData = new MapGridData[width * height];
        for (int i = 0; i < gridData.Length; i++) gridData[i] = new();
        scan = new(this, width, height);
        AStar_Grid = new();
        AStar_Grid.Init(width + 1, height + 1);
    }

    public void Clear() => (width, height, gridData, scan) = (0, 0, [], null);

    /// <summary>Looks at the whole map anew.</summary>
    /// <returns>whether any objects share a cell</returns>
    public bool Update(bool print_overlayed = false)
    {
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                var cell = gridData[x + y * width];
                cell.blockType = GroundOf(x, y);
                if (cell.mainObject == null) continue;
                cell.mainObject.ClearAllRegister();
                cell.Free();
            }
        bool shared = false;
        foreach (var obj in MapManager.Instance.DictSceneObjData.Values)
            if (obj.mBaseGameObject is not { IsBeingPlaced: true }) shared |= Enter(obj);
        AStar_Grid.Refresh();
        return shared;
    }

    /// <returns>whether it shares a cell, or owns none for now</returns>
    public bool RegisterObject(BaseGameObjectData obj, bool print_overlayed = false)
    {
        bool shared = Enter(obj);
        if (IsUnderThickFog(obj) || obj.ignoreRegisterBlock) return shared;
        UpdateCorners(obj);
        AStar_Grid.UpdateOneByNBuild(obj);
        return shared;
    }

    public void UnRegisterObject(BaseGameObjectData obj)
    {
        guests.Clear();
        guests.AddRange(obj.GetAllRegister());
        obj.ClearAllRegister();
        bool blocks = IsRegisterBlock(obj);
        var (from, to) = GroundOf(obj);
        for (int x = from.x; x < to.x; x++)
            for (int y = from.y; y < to.y; y++)
            {
                var cell = gridData[x + y * width];
                if (cell.mainObject != obj)
                {
                    cell.mainObject?.UnregisterObj(obj);
                    continue;
                }
                if (blocks && cell.blockType == BlockType.BuildingOrRes) cell.blockType = BlockType.None;
                cell.Free();
            }
        FogManager.Instance.GetFogGridData(obj.logic_pos.x, obj.logic_pos.y)?.UnRegisterObject(obj);
        UpdateCorners(obj);
        // who shared a cell with it has that alone now
        foreach (var guest in guests) Enter(guest);
    }

    /// <summary>Whether nothing else may stand where it stands. Animals and the persons whom the player leads make way, and balloons float.</summary>
    public static bool IsRegisterBlock(BaseGameObjectData obj) => obj.type != OBJECT_TYPE.BalloonGift && !obj.IsAnimal() && obj.mBaseGameObject is { } shown && !shown.IsCurPlayerObject();

    /// <summary>Whether one has to walk around it.</summary>
    public static bool IsRegisterAstar(BaseGameObjectData obj) =>
        obj.type is not (OBJECT_TYPE.ACTOR or OBJECT_TYPE.BalloonGift) && (obj.type != OBJECT_TYPE.BUILD || MapBuildingConfig.GetRow(obj.resource_id) != null && !obj.IsAnimal());

    public BlockType GetGridBlockType(int x, int y) => GetGridData(x, y)?.blockType ?? BlockType.HardBlock;

    /// <summary>Who owns a cell.</summary>
    public BaseGameObjectData? GetRegistObj(int x, int y) => GetGridData(x, y)?.mainObject;

    /// <summary>Null outside the map.</summary>
    public MapGridData? GetGridData(int x, int y) => x >= 0 && x < width && y >= 0 && y < height ? gridData[x + y * width] : null;

    /// <summary>Adds all objects in the order in which they are drawn, the farthest first. Those that can be walked over have their own list.</summary>
    public void ScanSort(List<BaseGameObjectData> noWalkable_objs, List<BaseGameObjectData> walkable_objs) => scan?.Run(noWalkable_objs, walkable_objs);

    private bool Enter(BaseGameObjectData obj)
    {
        FogManager.Instance.GetFogGridData(obj.logic_pos.x, obj.logic_pos.y)?.RegisterObject(obj);
        var (from, to) = GroundOf(obj);
        if (IsUnderThickFog(obj))
        {
            // what reaches out of the fog is not seen yet, but nothing else has room there
            for (int x = from.x; x < to.x; x++)
                for (int y = from.y; y < to.y; y++)
                    if (gridData[x + y * width] is { blockType: BlockType.None } cell) cell.blockType = BlockType.BuildingOrRes;
            return true;
        }
        if (obj.ignoreRegisterBlock) return true;

        bool blocks = IsRegisterBlock(obj), shared = false;
        for (int x = from.x; x < to.x; x++)
            for (int y = from.y; y < to.y; y++)
            {
                var cell = gridData[x + y * width];
                if (blocks) cell.blockType = BlockType.BuildingOrRes;
                if (cell.mainObject == obj) continue;
                if (cell.mainObject is not { } owner) cell.Own(obj);
                else
                {
                    shared = true;
                    if (IsRegisterBlock(owner)) owner.RegisterObj(obj);
                    else
                    {
                        cell.Own(obj);
                        obj.RegisterObj(owner);
                        foreach (var other in owner.GetAllRegister()) obj.RegisterObj(other);
                        owner.ClearAllRegister();
                    }
                }
            }
        MapManager.Instance.sorting_order_dirty = true;
        return shared;
    }

    /// <summary>As the fog is shown, not as the data has it: an opening that the server may still refuse changes nothing yet.</summary>
    private static bool IsUnderThickFog(BaseGameObjectData obj) =>
        FogManager.Instance.GetFogGridData(obj.logic_pos.x, obj.logic_pos.y)?.GetFogType() == FogGridType.Full;

    private void UpdateCorners(BaseGameObjectData obj)
    {
        var (from, to) = GroundOf(obj);
        if (IsRegisterAstar(obj) && from.x < to.x && from.y < to.y) AStar_Grid.UpdateAround(obj.logic_pos, obj.logic_pos + obj.GetSortingSize());
    }

    private static BlockType GroundOf(int x, int y) =>
        BlockManager.Instance.IsBlock(x, y) ? BlockType.HardBlock : FogManager.Instance.IsFogOver(new(x, y)) ? BlockType.Fog : BlockType.None;

    /// <summary>The part of its ground that lies on the map, its end excluded.</summary>
    private (Cell from, Cell to) GroundOf(BaseGameObjectData obj)
    {
        var (from, to) = (obj.logic_pos, obj.logic_pos + obj.GetSortingSize());
        return (new(Math.Max(0, from.x), Math.Max(0, from.y)), new(Math.Min(width, to.x), Math.Min(height, to.y)));
    }
}
