using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Shows under an object that is being placed which ground it takes, and which of that is not free.</summary>
public sealed class SelectObjGridRenderer : Component
{
    private const int Order = 30000;

    private static readonly Colour blocked_cells = new(1, 0, 0, 0.5f);

    private readonly FootprintOutline outline = new();
    private readonly List<Cell> blocked = [];
    private readonly List<Vector2> tiles = [];
    private MapGridRenderer select_obj_grid = null!;
    private MeshRenderer mesh_renderer = null!;

    public void Init()
    {
        mesh_renderer = Node.GetOrAdd<MeshRenderer>();
        mesh_renderer.Material = MaterialManager.Instance.model_normal;
        mesh_renderer.SortingOrder = Order;
        select_obj_grid = new Node("Grid", Node).Add<MapGridRenderer>();
        Node.Active = false;
    }

    public void Clear() { }

    /// <param name="logic_pos">the first cell</param>
    /// <param name="size">in cells</param>
    /// <param name="block_types">what counts as taken</param>
    /// <param name="result_only">shows nothing</param>
    /// <param name="force_update_mesh">also when it was there before</param>
    /// <returns>whether no cell has any of these blocks</returns>
    public bool UpdateGrid(Cell logic_pos, Cell size, int block_types, bool result_only, bool force_update_mesh)
    {
        blocked.Clear();
        for (int x = 0; x < size.x; x++)
            for (int y = 0; y < size.y; y++)
                if (((int)MapGridDataManager.Instance.GetGridBlockType(logic_pos.x + x, logic_pos.y + y) & block_types) != 0) blocked.Add(new(x, y));
        if (!result_only) Show(logic_pos, size, force_update_mesh);
        return blocked.Count == 0;
    }

    /// <summary>Where cells lie in the world. The next call changes the list.</summary>
    public List<Vector2> GetAllGridLeftPos(List<Cell> logic_pos_list)
    {
        tiles.Clear();
        foreach (var cell in logic_pos_list) tiles.Add(MapManager.Instance.Logic2WorldPos(cell.x, cell.y));
        return tiles;
    }

    private void Show(Cell logic_pos, Cell size, bool force)
    {
        var place = new Vector3(MapManager.Instance.Logic2WorldPos(logic_pos.x, logic_pos.y), 0);
        if (!force && place == Node.LocalPosition) return;
        Node.LocalPosition = place;
        select_obj_grid.UpdateGridMeshByTilePos(GetAllGridLeftPos(blocked), blocked_cells);
        outline.Draw(mesh_renderer, size, free: blocked.Count == 0);
    }
}
