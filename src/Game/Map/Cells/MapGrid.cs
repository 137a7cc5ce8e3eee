using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The corners between the cells: people walk from one to the next. A corner is blocked when all around it is.</summary>
public sealed class MapGrid
{
    private int _width, _height;
    private bool[] _grid_array = [];
    private PathSearch search = new(0, 0);

    /// <summary>One more than the map's cells in both directions.</summary>
    public void Init(int width, int height)
    {
        _width = width;
        _height = height;
        _grid_array = new bool[width * height];
        search = new(width, height);
        Refresh();
    }

    /// <summary>Looks at the whole map anew.</summary>
    public void Refresh()
    {
        for (int y = 0; y < _height; y++)
            for (int x = 0; x < _width; x++) SetBlock(x, y);
        foreach (var obj in MapManager.Instance.DictSceneObjData.Values) UpdateOneByNBuild(obj);
    }

    /// <summary>After a change on the cells from one corner to another. Narrow walls beside them stay closed.</summary>
    public void UpdateAround(Cell from, Cell to)
    {
        for (int x = from.x; x <= to.x; x++)
            for (int y = from.y; y <= to.y; y++) SetBlock(x, y);
        for (int x = from.x - 1; x <= to.x; x++)
            for (int y = from.y - 1; y <= to.y; y++)
                if (MapGridDataManager.Instance.GetRegistObj(x, y) is { } neighbour) UpdateOneByNBuild(neighbour);
    }

    public void SetBlock(int x, int y) => SetBlock(x, y, GetIsBlock(x, y));

    public void SetBlock(int x, int y, bool value)
    {
        if (Has(x, y)) _grid_array[x + y * _width] = value;
    }

    /// <summary>What the cells around a corner say: fog, rock or one object on all four of them leaves no way.</summary>
    public bool GetIsBlock(int x, int y)
    {
        var cells = MapGridDataManager.Instance;
        var kind = cells.GetGridBlockType(x, y);
        if (kind == BlockType.None || cells.GetGridBlockType(x - 1, y - 1) != kind || cells.GetGridBlockType(x, y - 1) != kind
            || cells.GetGridBlockType(x - 1, y) != kind) return false;
        if (kind != BlockType.BuildingOrRes) return true;
        var owner = cells.GetRegistObj(x, y);
        return owner != null && cells.GetRegistObj(x - 1, y - 1) == owner && cells.GetRegistObj(x, y - 1) == owner
            && cells.GetRegistObj(x - 1, y) == owner && !owner.IsWalkable();
    }

    /// <summary>A building one cell wide has no corner inside, and still nobody walks through: the line along it is closed.</summary>
    public void UpdateOneByNBuild(BaseGameObjectData obj)
    {
        if (obj.type != OBJECT_TYPE.BUILD || obj.IsWalkable()) return;
        var (at, size) = (obj.logic_pos, obj.GetSize());
        if (size.x == 1) for (int i = 1; i < size.y; i++) SetBlock(at.x, at.y + i, true);
        else if (size.y == 1) for (int i = 1; i < size.x; i++) SetBlock(at.x + i, at.y, true);
    }

    /// <summary>Outside the map too.</summary>
    public bool IsBlock(int x, int y) => !Has(x, y) || _grid_array[x + y * _width];

    /// <summary>From the first corner to the last, both included; null when there is no way, or none short enough.</summary>
    public List<AStarNode>? FindPath(int x_start, int y_start, int x_end, int y_end) =>
        IsBlock(x_start, y_start) || IsBlock(x_end, y_end) ? null : search.Run(_grid_array, new(x_start, y_start), new(x_end, y_end));

    /// <summary>The way of those who need no free ground: askew as far as it helps, then straight.</summary>
    public static List<Vector2> FindPathSimple(Vector2 start_map_pos, Vector2 end_map_pos)
    {
        var way = end_map_pos - start_map_pos;
        float askew = Math.Min(Math.Abs(way.X), Math.Abs(way.Y));
        return [start_map_pos + new Vector2(Math.Sign(way.X), Math.Sign(way.Y)) * askew, end_map_pos];
    }

    private bool Has(int x, int y) => x >= 0 && x < _width && y >= 0 && y < _height;
}
