namespace QuayMeadow.Game;

/// <summary>
/// Finds the order in which objects are drawn. Columns are taken from the right, each from the bottom up; an object that spans
/// several columns comes when all that lies below it, in any of them, has come.
/// </summary>
internal sealed class DrawScan(MapGridDataManager grid, int width, int height)
{
    // how far each column has been looked at
    private readonly int[] scan_grid = new int[width];

    public void Run(List<BaseGameObjectData> standing, List<BaseGameObjectData> walkable)
    {
        Array.Fill(scan_grid, -1);
        var edited = MapCameraController.instance?.CurEditingObj;
        for (int column = width - 1; column >= 0;)
        {
            if (Next(column, edited) is not { mainObject: { } found } cell || cell.mainObjectPosX != column)
            {
                column--;
                continue;
            }
            (found.IsWalkable() ? walkable : standing).Add(found);
            foreach (var guest in found.GetAllRegister()) standing.Add(guest);

            int right = Math.Min(column + cell.mainObjectSizeX, width) - 1, top = cell.mainObjectPosY + cell.mainObjectSizeY - 1;
            for (int x = column; x <= right; x++) scan_grid[x] = Math.Max(scan_grid[x], top);
            column = right;
        }
    }

    /// <summary>The next cell upwards whose object counts.</summary>
    private MapGridData? Next(int column, BaseGameObject? edited)
    {
        for (int y = scan_grid[column] + 1; y < height; y++)
        {
            var cell = grid.GetGridData(column, y)!;
            if (cell.mainObject is not { } found) continue;
            var shown = found.mBaseGameObject;
            // what is being placed lies above all; while nothing is, what is not shown needs no order
            if (edited != null ? shown == edited : shown == null) continue;
            scan_grid[column] = y;
            return cell;
        }
        scan_grid[column] = height;
        return null;
    }
}
