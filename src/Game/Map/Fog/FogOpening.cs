namespace QuayMeadow.Game;

/// <summary>
/// The fog that one request opens: first in the data, told to the server with the request, shown when the server agrees. Give
/// <see cref="FogManager.RequestUnlockFog"/> a function that calls <see cref="From"/> and then <see cref="AddTo"/>.
/// </summary>
public sealed class FogOpening
{
    private readonly List<Cell> tiles = [];

    /// <summary>What lay under the opened fog.</summary>
    public MapManager.TriggerParams Triggered { get; } = new();

    /// <summary>Opens from the place of an object that goes.</summary>
    public void From(BaseGameObjectData gone) => FogManager.Instance.CheckUnlockFog(gone, Triggered, tiles);

    /// <summary>Opens one tile, whatever stands there.</summary>
    public void FromPlace(Cell cell)
    {
        if (FogManager.Instance.GetFogGridData(cell.x, cell.y) is { } tile) FogManager.Instance.CheckUnlockFog(tile, Triggered, tiles);
    }

    /// <summary>Opens as far as a resource that is cleared away lets it: from its own place, and from the buildings that it changes.</summary>
    public void FromCleared(BaseGameObjectData resource)
    {
        if (MapResourceConfig.GetRow(resource.resource_id) is not { } row) return;
        if (row.unlock_fog >= 1) From(resource);
        FromChanged(row.change_id);
    }

    /// <summary>Opens what a building keeps under fog until it is finished. One that turns into a resource keeps it further.</summary>
    public void FromFinished(BaseGameObjectData building)
    {
        if (MapBuildingConfig.GetRow(building.resource_id) is not { } row) return;
        if (row.unlock_fog == 0) FromChanged(row.change_id);
        else if (MapResourceConfig.GetRow(row.TurnsInto) == null) From(building);
    }

    /// <summary>Tells the server, if any fog has opened.</summary>
    public void AddTo(Form form)
    {
        if (tiles.Count == 0) return;
        Triggered.UpdateFormData(form);
        form.Add("unlock_fog_new", 1);
        form.Add("fog_data", Convert.ToBase64String(FogManager.Instance.GetFogData()!));
    }

    /// <summary>Whether it frees a place.</summary>
    public bool Lifts(Cell cell) => tiles.Contains(cell.FogTile);

    /// <summary>The server has agreed: the clouds lift.</summary>
    public void Show()
    {
        foreach (var tile in tiles) FogManager.Instance.SetFog(tile.x, tile.y, false, true, true);
        FogManager.Instance.UpdateFogEdgeEffect();
    }

    private void FromChanged(int[] buildings)
    {
        foreach (int building in buildings)
            if (MapBuildingConfig.GetRow(building) is { unlock_fog: not 0 }
                && MapManager.Instance.GetObjectDataByResourceID(building, find_in_fog: false, out _) is { } changed) From(changed);
    }
}
