namespace QuayMeadow.Game;

/// <summary>At the edge of the open land things show faintly; behind it they are hidden.</summary>
public enum FogGridType { None = 0, Half = 1, Full = 2 }

/// <summary>The fog over the map, in tiles of 4x4 cells.</summary>
public sealed class FogManager
{
    public static FogManager Instance { get; } = new();

    public bool IsInit => throw new NotImplementedException();

    public void Init(int width, int height, byte[] data) => throw new NotImplementedException();
    public void Clear() => throw new NotImplementedException();
    /// <summary>The fog itself, no copy.</summary>
    public byte[]? GetFogData() => throw new NotImplementedException();
    /// <summary>The tile over a cell.</summary>
    public FogGridData? GetFogGridData(int x, int y) => throw new NotImplementedException();
    public FogGridData? GetFogGridDataByFogPos(int x, int y) => throw new NotImplementedException();
    /// <summary>Whether the tile over a cell has nothing more to clear.</summary>
    public bool IsGridEmpty(int x, int y) => throw new NotImplementedException();
    public bool IsFog(int x, int y) => throw new NotImplementedException();
    public FogGridType GetFogGridType(int x, int y) => throw new NotImplementedException();
    public void SetFog(int x, int y, bool setting, bool update_renderer, bool need_fade) => throw new NotImplementedException();
    public void ClearAllFog() => throw new NotImplementedException();
    public void UpdateFogEdgeEffect() => throw new NotImplementedException();
    /// <summary>Opens what lies around the place of an object that goes.</summary>
    public bool CheckUnlockFog(BaseGameObjectData delete_obj, MapManager.TriggerParams trigger_params, List<Cell> cached_unlock_fogs) => throw new NotImplementedException();
    public bool CheckUnlockFog(FogGridData fog_grid, MapManager.TriggerParams trigger_params, List<Cell> cached_unlock_fogs) => throw new NotImplementedException();
    public void UpdateFogFromServer(Player.MapData map_data, bool is_visit_other_map) => throw new NotImplementedException();
    /// <summary>Sends an action that opens fog, after those before it are answered.</summary>
    public void RequestUnlockFog(string action, Form form, Action? unlockFogFunc, Action? successFunc, Action? failedFunc) => throw new NotImplementedException();
}
