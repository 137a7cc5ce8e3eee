namespace QuayMeadow.Game;

/// <summary>Shows under an object that is being placed which cells are free.</summary>
public sealed class SelectObjGridRenderer : Component
{
    public void Init() { }
    public void Clear() { }

    /// <returns>whether no cell has any of these blocks</returns>
    public bool UpdateGrid(Cell logic_pos, Cell size, int block_types, bool result_only, bool force_update_mesh)
    {
        for (int x = logic_pos.x; x < logic_pos.x + size.x; x++)
            for (int y = logic_pos.y; y < logic_pos.y + size.y; y++)
                if (((int)MapGridDataManager.Instance.GetGridBlockType(x, y) & block_types) != 0) return false;
        return true;
    }
}
