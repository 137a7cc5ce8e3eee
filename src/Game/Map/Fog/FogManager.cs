using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>At the edge of the open land things show faintly; behind it they are hidden.</summary>
public enum FogGridType { None = 0, Half = 1, Full = 2 }

/// <summary>The fog over the map, in tiles of 4x4 cells. Places are tiles unless a method says cells.</summary>
public sealed class FogManager
{
    private const string RootName = "FogRootObj";
    private const int LowestOrder = 2;

    private readonly FogRequests requests = new();
    private int width_;
    private FogTiles? fog_grid_data;
    private FogGridData[] all_fog_data = [];
    private Node? fog_root_obj;

    public static FogManager Instance { get; } = new();

    public bool IsInit => fog_grid_data != null;

    /// <param name="width">in tiles</param>
    /// <param name="height">in tiles</param>
    /// <param name="data">a byte for each tile; it is kept and changed</param>
    public void Init(int width, int height, byte[] data)
    {
        width_ = width;
        fog_grid_data = new(data, width);
        all_fog_data = new FogGridData[width * height];
        for (int i = 0; i < all_fog_data.Length; i++)
        {
            all_fog_data[i] = new((FogGridType)data[i], i % width, i / width);
            all_fog_data[i].Init();
        }
        // the nearer cloud lies over the farther one
        int order = LowestOrder;
        foreach (var tile in all_fog_data.OrderByDescending(static it => it.GetGridX() - it.GetGridY()).ThenByDescending(static it => it.GetGridX()))
            tile.SetSortingOrder(order++);
    }

    /// <summary>The map goes, and with it what was asked of the server for it.</summary>
    public void Clear()
    {
        requests.GiveUp();
        foreach (var tile in all_fog_data) tile.Clear();
        all_fog_data = [];
        fog_grid_data = null;
    }

    /// <summary>The fog itself, no copy.</summary>
    public byte[]? GetFogData() => fog_grid_data?.Bytes;

    public int XY2Index(int x, int y) => x + y * width_;

    /// <summary>The tile over a cell.</summary>
    public FogGridData? GetFogGridData(int x, int y) => GetFogGridDataByFogPos(x / FogGridData.Side, y / FogGridData.Side);
    public FogGridData? GetFogGridDataByFogPos(int x, int y) => Has(new(x, y)) ? all_fog_data[XY2Index(x, y)] : null;

    /// <summary>In cells. Of the whole map, where no land is open.</summary>
    public Vector2 MiddleOfOpenLand()
    {
        var (sum, tiles) = (Vector2.Zero, 0);
        foreach (var tile in all_fog_data)
        {
            if (IsFog(tile.Place.x, tile.Place.y) || tile.IsHaveBlock()) continue;
            sum += new Vector2(tile.Place.x + 0.5f, tile.Place.y + 0.5f) * FogGridData.Side;
            tiles++;
        }
        return tiles > 0 ? sum / tiles : new Vector2(width_, all_fog_data.Length / width_) * (FogGridData.Side / 2f);
    }

    /// <summary>Whether the tile over a cell has nothing more to clear.</summary>
    public bool IsGridEmpty(int x, int y) => GetFogGridData(x, y) is { } tile && tile.IsGridEmpty();

    /// <summary>Beyond the map it is always foggy.</summary>
    public bool IsFog(int x, int y) => fog_grid_data?.IsClear(new(x, y)) != true;
    public FogGridType GetFogGridType(int x, int y) => Has(new(x, y)) ? (FogGridType)fog_grid_data.Bytes[XY2Index(x, y)] : FogGridType.None;

    /// <summary>The same for the tile that a cell lies in.</summary>
    public bool IsFogOver(Cell cell) => IsFog(cell.FogTile.x, cell.FogTile.y);
    /// <inheritdoc cref="IsFogOver"/>
    public FogGridType FogOver(Cell cell) => GetFogGridType(cell.FogTile.x, cell.FogTile.y);

    /// <summary>Whether fog, thick or thin, borders open land there.</summary>
    public bool IsEdgeOfFog(Cell tile) => fog_grid_data is { } fog && !fog.IsClear(tile) && fog.IsInReach(tile, static _ => false);

    public Node GetFogRootObj() => fog_root_obj = fog_root_obj.Alive() ? fog_root_obj : Node.FindActive(RootName) ?? new Node(RootName, Node.Root).Add<KeepsPictures>().Node;

    /// <param name="x">of the tile</param>
    /// <param name="y">of the tile</param>
    /// <param name="setting">fog or none</param>
    /// <param name="update_renderer">false changes the data alone</param>
    /// <param name="need_fade">what lay under it comes slowly</param>
    public void SetFog(int x, int y, bool setting, bool update_renderer, bool need_fade)
    {
        if (!Has(new(x, y))) return;
        var type = setting ? FogGridType.Full : FogGridType.None;
        fog_grid_data.Bytes[XY2Index(x, y)] = (byte)type;
        if (update_renderer) all_fog_data[XY2Index(x, y)].UpdateData(type, need_fade);
        if (!setting) EventManager.Instance.PostEvent(EventConfig.UNLOCK_FOG);
    }

    public void ClearAllFog()
    {
        foreach (var tile in all_fog_data) SetFog(tile.GetGridX(), tile.GetGridY(), false, true, false);
    }

    /// <summary>Finds where the fog is thin, and shows every tile as it is now.</summary>
    public void UpdateFogEdgeEffect()
    {
        if (fog_grid_data is not { } fog) return;
        for (int i = 0; i < all_fog_data.Length; i++)
        {
            var tile = all_fog_data[i];
            if (fog.Bytes[i] != 0) fog.Bytes[i] = (byte)(fog.IsInReach(tile.Place, HoldsBack) ? FogGridType.Half : FogGridType.Full);
            var type = (FogGridType)fog.Bytes[i];
            tile.UpdateData(type, need_fade: type < tile.GetFogType());
        }
    }

    /// <summary>
    /// Opens the tile of an object that goes and, through tiles where nothing is left to do, all that borders them. Only the data
    /// knows: nothing is shown yet.
    /// </summary>
    /// <param name="delete_obj">it does not count any more</param>
    /// <param name="trigger_params">gets what lay there and is to be told to the server</param>
    /// <param name="cached_unlock_fogs">gets the opened tiles</param>
    /// <returns>whether the opening reached any fog beyond its own tile</returns>
    public bool CheckUnlockFog(BaseGameObjectData delete_obj, MapManager.TriggerParams trigger_params, List<Cell> cached_unlock_fogs)
    {
        if (GetFogGridData(delete_obj.logic_pos.x, delete_obj.logic_pos.y) is not { } first) return false;
        first.UnRegisterObject(delete_obj);
        requests.Took(delete_obj);
        var opened = fog_grid_data!.Open(first.Place, LetsPass);
        foreach (var place in opened) Tell(place, trigger_params, cached_unlock_fogs);
        return opened.Exists(place => place != first.Place);
    }

    /// <summary>
    /// What the player has to clear or build next for the fog over a tile to lift; null when that alone does not lift it. What they
    /// cannot do yet, and a ruin that stands alone in the fog, come last, even when they are nearer.
    /// </summary>
    public BaseGameObjectData? KeeperOf(Cell tile) => WayTo(tile) is [var place, ..] ? GetFogGridDataByFogPos(place.x, place.y)!.GetKeeper() : null;

    /// <summary>How many things hold the fog over a tile.</summary>
    public int KeepersOf(Cell tile) => WayTo(tile)?.Sum(place => GetFogGridDataByFogPos(place.x, place.y)!.KeeperCount) ?? 0;

    /// <summary>Whether nothing but clearing lies between the player and a tile.</summary>
    public bool IsWithinReach(Cell tile) => !IsFog(tile.x, tile.y) || fog_grid_data?.WayTo(tile, LeadsOnNow) != null;

    private List<Cell>? WayTo(Cell tile) => fog_grid_data?.WayTo(tile, LeadsOnNow) ?? fog_grid_data?.WayTo(tile, LeadsOn);

    /// <summary>Opens one tile, in the data alone.</summary>
    /// <returns>whether there was fog</returns>
    public bool CheckUnlockFog(FogGridData fog_grid, MapManager.TriggerParams trigger_params, List<Cell> cached_unlock_fogs)
    {
        if (!IsFog(fog_grid.Place.x, fog_grid.Place.y)) return false;
        Tell(fog_grid.Place, trigger_params, cached_unlock_fogs);
        return true;
    }

    /// <summary>Takes over how far the player has come on this map.</summary>
    public void UpdateFogFromServer(Player.MapData map_data, bool is_visit_other_map)
    {
        if (fog_grid_data == null) return;
        var known = new byte[map_data.FogData.Length];
        bool readable = Convert.TryFromBase64String(map_data.FogData, known, out int length);
        if (readable && length == OldHomeFog.Length && map_data.MapId == MapIds.Home && !is_visit_other_map) OldHomeFog.TakeOver(this, known);
        else if (readable && length <= fog_grid_data.Bytes.Length) known.AsSpan(0, length).CopyTo(fog_grid_data.Bytes);
        else Logger.LogError($"Map {map_data.MapId}: {map_data.FogData.Length} characters of fog do not fit {fog_grid_data.Bytes.Length} tiles");
    }

    /// <summary>
    /// Sends an action that opens fog, after those before it are answered. When it is refused, or the map goes first, the fog is
    /// closed again as it was.
    /// </summary>
    /// <param name="action">what is asked of the server</param>
    /// <param name="form">may still be filled by the opening</param>
    /// <param name="unlockFogFunc">opens the fog in the data, right before the request leaves</param>
    /// <param name="successFunc">shows what was opened</param>
    /// <param name="failedFunc">takes back what else was done</param>
    /// <param name="pending">what the player sees already; it is settled by the answer, also when the map is gone by then</param>
    public void RequestUnlockFog(string action, Form form, Action? unlockFogFunc, Action? successFunc, Action? failedFunc, params PendingChange[] pending) =>
        requests.Add(new(action, form, unlockFogFunc, successFunc, failedFunc, pending));

    [MemberNotNullWhen(true, nameof(fog_grid_data))]
    private bool Has(Cell tile) => fog_grid_data?.Contains(tile) == true;

    private void Tell(Cell opened, MapManager.TriggerParams trigger_params, List<Cell> cached_unlock_fogs)
    {
        SetFog(opened.x, opened.y, false, false, false);
        cached_unlock_fogs.Add(opened);
        foreach (var obj in GetFogGridDataByFogPos(opened.x, opened.y)!.GetObjsInFog()) trigger_params.Add(obj);
    }

    private bool LetsPass(Cell tile) => GetFogGridDataByFogPos(tile.x, tile.y) is { } found && found.IsGridEmpty() && !found.IsHaveBlock();

    /// <summary>Whether the fog beside a tile lifts once nothing is left to do there.</summary>
    private bool LeadsOn(Cell tile) => GetFogGridDataByFogPos(tile.x, tile.y) is { } found && !found.IsClosedForGood() && (IsFog(tile.x, tile.y) || !found.IsGridEmpty());

    private bool LeadsOnNow(Cell tile) => LeadsOn(tile) && !GetFogGridDataByFogPos(tile.x, tile.y)!.HasToWait();

    /// <summary>A building that opens fog when it is finished keeps the view closed until then.</summary>
    private bool HoldsBack(Cell tile) => GetFogGridDataByFogPos(tile.x, tile.y)!.IsGridHaveUnlockBuild();
}
