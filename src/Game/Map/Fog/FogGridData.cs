namespace QuayMeadow.Game;

/// <summary>One tile of fog, 4x4 cells, and the objects under it.</summary>
public sealed class FogGridData(FogGridType type, int x, int y)
{
    /// <summary>The one chest that shines through thin fog.</summary>
    private const int BeaconChest = 239;

    /// <summary>In cells.</summary>
    public const int Side = 4;

    private static readonly Action<BaseGameObject?> Appear = static it => Reveal(it, false), FadeIn = static it => Reveal(it, true);

    private readonly List<BaseGameObjectData> registed_objs = [];
    private readonly string res_name = $"m_f_pfb{Rng.Range(1, 10)}";
    private FogGridType fog_type = type;
    private int sorting_order;
    private FogGridComponent? fog_component;

    /// <summary>Among the tiles.</summary>
    public Cell Place => new(x, y);

    public int GetGridX() => x;
    public int GetGridY() => y;

    /// <summary>As it is shown; the data may be ahead of it while the server is being asked.</summary>
    public FogGridType GetFogType() => fog_type;

    public void SetSortingOrder(int order) => sorting_order = order;

    /// <summary>Gives it its place in the world.</summary>
    public void Init()
    {
        var node = new Node("FogObject", FogManager.Instance.GetFogRootObj());
        node.Position = new(MapManager.Instance.Logic2WorldPos(x * Side, y * Side), 0);
        fog_component = node.Add<FogGridComponent>();
        fog_component.fog_data = this;
    }

    public void Clear()
    {
        fog_component?.Clear();
        fog_component = null;
    }

    public void RegisterObject(BaseGameObjectData obj)
    {
        if (!registed_objs.Contains(obj)) registed_objs.Add(obj);
    }

    public void UnRegisterObject(BaseGameObjectData obj) => registed_objs.Remove(obj);

    public List<BaseGameObjectData> GetObjsInFog() => registed_objs;

    /// <summary>Water or rock in a tile keeps its neighbours closed.</summary>
    public bool IsHaveBlock()
    {
        for (int i = 0; i < Side * Side; i++)
            if (BlockManager.Instance.IsBlock(x * Side + i % Side, y * Side + i / Side)) return true;
        return false;
    }

    /// <summary>Whether nothing that the player does there opens its neighbours: a shore, or a thing that stays.</summary>
    public bool IsClosedForGood() => IsHaveBlock() || registed_objs.Exists(static it => KeepsFog(it) && MapResourceConfig.GetRow(it.resource_id) is { mine_type: 0 });

    /// <summary>Nothing in it has to be cleared or built before its neighbours open.</summary>
    public bool IsGridEmpty() => !registed_objs.Exists(KeepsFog);

    /// <summary>How many things have to be cleared or built there.</summary>
    public int KeeperCount => registed_objs.Count(KeepsFog);

    /// <summary>What has to be cleared or built there, rather something that nobody clears yet and that nothing else stands in front of.</summary>
    public BaseGameObjectData? GetKeeper() => registed_objs.Find(static it => KeepsFog(it) && !it.IsLocked() && !MapManager.Instance.IsTargetMining(it))
        ?? registed_objs.Find(static it => KeepsFog(it) && !it.IsLocked()) ?? registed_objs.Find(KeepsFog);

    /// <summary>It takes more than clearing to get past it: a building has to be repaired, or another task comes first.</summary>
    public bool HasToWait() => registed_objs.Exists(static it => UnlocksFog(it) || KeepsFog(it) && WaitsForTask(it));

    public bool IsGridHaveUnlockBuild() => registed_objs.Exists(UnlocksFog);

    /// <summary>The first thing in it that can be cleared.</summary>
    public BaseGameObjectData? GetFirstResourceObj() =>
        registed_objs.Find(static it => it.type == OBJECT_TYPE.RESOURCE && MapResourceConfig.GetRow(it.resource_id) is { mine_type: not 0 });

    /// <summary>Shows the tile and all under it as this fog lets them be seen.</summary>
    public void UpdateData(FogGridType type, bool need_fade)
    {
        fog_type = type;
        fog_component?.UpdateRender(res_name, sorting_order);
        // from the end: an object that is put in its place anew goes there
        for (int i = registed_objs.Count - 1; i >= 0; i--)
            if (i < registed_objs.Count) Show(registed_objs[i], need_fade);
    }

    /// <summary>Shows one of them as this fog lets it be seen.</summary>
    public void Show(BaseGameObjectData data, bool need_fade)
    {
        if (data.mBaseGameObject is not { } shown) return;
        // who works at the edge of the fog stands in it, and is seen all the same
        if (shown.IsCurPlayerObject()) return;
        if (fog_type == FogGridType.Full || fog_type == FogGridType.Half && data is { type: OBJECT_TYPE.CHEST, resource_id: not BeaconChest })
        {
            shown.SetHideModel(true);
            return;
        }
        // under thick fog it owned no ground
        if (shown.IsHideModel) MapGridDataManager.Instance.RegisterObject(data);
        shown.SetModelName(data.GetResName(), need_fade ? FadeIn : Appear, force_load: false);
        if (fog_type == FogGridType.None) ResourceGameObject.ShowSteadyCost(data);
    }

    /// <summary>The model has come, perhaps late: what counts is the fog that there is now.</summary>
    private static void Reveal(BaseGameObject? shown, bool fade)
    {
        if (shown == null) return;
        var data = shown.Data;
        var fog = FogManager.Instance.GetFogGridData(data.logic_pos.x, data.logic_pos.y)?.GetFogType() ?? FogGridType.None;
        if (fog == FogGridType.Full) return;
        shown.SetHideModel(false);
        if (fog == FogGridType.Half) shown.SetRenderStyle(OBJ_RENDER_STYLE.TRANSPARENT, _needFade: fade);
        else if (shown.is_build_ready && !IsSelected(shown) && !MapManager.Instance.IsTargetMining(data))
            shown.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL, _needFade: fade);
    }

    // fog that opens elsewhere does not take the player's choice away
    private static bool IsSelected(BaseGameObject shown) => shown.render_style is OBJ_RENDER_STYLE.FADE_IN_FADE_OUT or OBJ_RENDER_STYLE.FADE_IN_FADE_OUT_DARK;

    /// <summary>Itself, or the gate behind which it sleeps.</summary>
    private static bool WaitsForTask(BaseGameObjectData data) => data.LockingTask() > 0 || data.GetLock() is { } before && WaitsForTask(before);

    private static bool KeepsFog(BaseGameObjectData data) => data.type == OBJECT_TYPE.RESOURCE && !GrowsAgain(data) || UnlocksFog(data);

    /// <summary>Nobody gets rid of it: it does not keep the fog.</summary>
    private static bool GrowsAgain(BaseGameObjectData data) => MapResourceConfig.GetRow(data.resource_id) is { GrowsAgain: true };

    private static bool UnlocksFog(BaseGameObjectData data) => data.mBaseGameObject is BuildGameObject building && building.IsUnlockFog();
}
