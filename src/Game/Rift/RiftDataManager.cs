using Player;

namespace QuayMeadow.Game;

/// <summary>The rift below the Tide Gate: an island that is another one each time, and the keys to it. The server alone changes them.</summary>
public sealed class RiftDataManager : SessionSingleton<RiftDataManager>
{
    private readonly RequestGate gate = new();
    private RiftMapData? rift_map_data;
    private Player.RiftKeyList? rift_key_list;

    /// <summary>What the window has to tell about a key.</summary>
    public enum RIFT_KEY_TYPE
    {
        /// <summary>It lies in a place at the gate.</summary>
        SERVER,

        /// <summary>There is none: the next place comes with another map.</summary>
        COMING_SOON,

        IN_BAG,
    }

    private static int Now => TimeManager.Instance.GetServerTime();

    private ChangingIslands Islands => field ??= new(MapResourceConfig.config, RiftReplaceResourceConfig.config.Values, RiftMapConfig.GetRow);

    [Reply("rift_map_data", order: 1)]
    public void RpRiftMapData(RiftMapData data)
    {
        rift_map_data = data;
        EventManager.Instance.PostEvent(EventConfig.RIFT_INFO_UPDATE);
    }

    [Reply("rift_key_list", order: 2)]
    public void RpRiftKeyList(Player.RiftKeyList data)
    {
        rift_key_list = data;
        EventManager.Instance.PostEvent(EventConfig.RIFT_INFO_UPDATE);
    }

    /// <summary>The keys at the gate.</summary>
    public List<Player.RiftKeyInfo> GetServerKeyList() => rift_key_list?.RiftKeyInfoes ?? [];

    /// <summary>The key that opened it last.</summary>
    public int GetKeyId() => rift_map_data?.KeyId ?? 0;

    public int GetRiftMapID() => rift_map_data?.MapId ?? 0;

    /// <summary>When the next one can be opened.</summary>
    public int GetLockedTime() => rift_map_data?.Time ?? 0;

    public bool IsRiftMap(int sceneId) => rift_map_data != null && sceneId == rift_map_data.MapId;

    public bool IsRiftOpen() => rift_map_data is { Status: > RIFT_STATUS.LOCKED };

    /// <inheritdoc cref="Rifts.RewardUntil"/>
    public int GetRewardRemainTime() => rift_map_data?.RewardUntil(RiftKeyConfig.GetRow(GetKeyId())) ?? 0;

    public void EnterMap()
    {
        if (IsRiftOpen()) MapChapterDataManager.Instance.RequestSwitchMap(GetRiftMapID(), true);
    }

    /// <summary>Turns the things of the map's file into those of this rift.</summary>
    public void RefreshRiftMapData(IEnumerable<BaseGameObjectData> map_data, int width) => RefreshRiftMapData(map_data, width, rift_map_data!);

    /// <param name="map_data">changed in place</param>
    /// <param name="width">of the map, in cells</param>
    /// <param name="random_data">what the island is this time: the rift, or the maze</param>
    public void RefreshRiftMapData(IEnumerable<BaseGameObjectData> map_data, int width, RiftMapData random_data)
    {
        foreach (var data in map_data) data.resource_id = Islands.ResourceOf(data, width, random_data);
    }

    /// <summary>The keys at the gate, the map that brings the next place for one, and those in the bag.</summary>
    public List<RiftKeyInfo> GetKeyList()
    {
        var at_gate = GetServerKeyList();
        var keys = at_gate.ConvertAll(static it => new RiftKeyInfo(RIFT_KEY_TYPE.SERVER) { server_info = it });
        if (MapConfig.config.Values.FirstOrDefault(it => (MapType)it.type == MapType.NORMAL && it.rift_key_num > at_gate.Count) is { } next)
            keys.Add(new(RIFT_KEY_TYPE.COMING_SOON) { open_map_level = next.id });
        keys.AddRange(ItemConfig.config.Values.Where(static it => it.type == BagDataManager.ItemTypeRiftKey && BagDataManager.Instance.GetItemCountById(it.id) > 0)
            .Select(static it => new RiftKeyInfo(RIFT_KEY_TYPE.IN_BAG) { item_id = it.id }));
        return keys;
    }

    /// <summary>What stands for a type of resources: the item that one clears them for.</summary>
    public static int GetMainOutputByResourceTypeId(int type_id) =>
        MapResourceConfig.config.Values.FirstOrDefault(it => it.type == type_id)?.output_id.FirstOrDefault() ?? 0;

    public int GetKeySkipCost(Player.RiftKeyInfo key) => Rifts.GemsToSkip(key.RefreshTime, Now, GlobalConfig.Number("rift_key_cooldown_skip_cost"));
    public int GetLockSkipCost() => Rifts.GemsToSkip(GetLockedTime(), Now, GlobalConfig.Number("rift_map_cooldown_skip_cost"));

    public void RequestOpen(Player.RiftKeyInfo key) => Open(new() { { "index", key.Index } });
    public void RequestOpen(int key_item) => Open(new() { { "item_id", key_item } });
    public void RequestDelete(Player.RiftKeyInfo key) => gate.Request("rift_delete_key", new() { { "index", key.Index } });
    public void RequestSkipWaiting(Player.RiftKeyInfo key) => gate.Request("rift_speed_key", new() { { "index", key.Index } });
    public void RequestSkipLock() => gate.Request("rift_speedup", null);

    [DropOut(DropOutType.RiftRewards)]
    public static void ShowLimitedRewards(List<StructIDNum> items)
    {
        UIItemAnimationManager.Instance.PlayRiftRewards();
        ClaimRewardsView.Show(items, 1f);
    }

    private void Open(Form key) => gate.Request("rift_open", key, () =>
    {
        GUIManager.Instance.HideLayout(LayoutType.RiftView);
        EnterMap();
    });

    /// <summary>An entry of the window.</summary>
    public readonly record struct RiftKeyInfo(RIFT_KEY_TYPE type)
    {
        public Player.RiftKeyInfo? server_info { get; init; }

        /// <summary>The map that brings the next place.</summary>
        public int open_map_level { get; init; }

        /// <summary>The key in the bag.</summary>
        public int item_id { get; init; }
    }
}
