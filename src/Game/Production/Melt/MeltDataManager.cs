using Player;

namespace QuayMeadow.Game;

/// <summary>What the furnaces of the map that is shown are melting: as the server knows it, with what was just put in on top of it.</summary>
public sealed class MeltDataManager : SessionSingleton<MeltDataManager>
{
    /// <summary>By building.</summary>
    public Dictionary<int, MeltInfo> melt_list { get; } = [];

    private static int Now => TimeManager.Instance.GetServerTime();

    [Hears(EventConfig.EVENT_ENTER_MAP)]
    public static void AskForMap(int map_id) => NetworkManager.Instance.Request("get_melt_list", new() { { "map_id", map_id } });

    [Hears(EventConfig.CLEARMAP)]
    public void ClearListOnSwitchScene() => melt_list.Clear();

    /// <summary>Furnaces that the message does not mention stay as they are.</summary>
    public void UpdateMeltList(MeltList list)
    {
        // late answers may tell of another map
        if (list.MapId != MapManager.Instance.CurMapId) return;
        foreach (var item in list.MeltItems) GetMeltInfoById(item.ItemId).UpdateMeltInfo(item);
    }

    public MeltInfo GetMeltInfoById(int building_id) =>
        melt_list.TryGetValue(building_id, out var info) ? info : melt_list[building_id] = new MeltInfo(building_id);

    /// <summary>Shows points in a furnace that the server does not know of yet.</summary>
    /// <returns>whether they have filled a pass</returns>
    public bool UpdateCacheOffset(int building_id, int points) => melt_list.TryGetValue(building_id, out var info) && info.AddCachePoint(points);

    /// <summary>Puts one piece of an ingredient into a furnace. It is out of the bag and in the pass at once.</summary>
    public void RequestMelt(int building_id, int ingredient)
    {
        var info = GetMeltInfoById(building_id);
        int points = ItemConfig.GetRow(ingredient)!.energy_value;
        bool full = UpdateCacheOffset(building_id, points);
        NetworkManager.Instance.Request("melt", new() { { "map_id", MapManager.Instance.CurMapId }, { "item_id", building_id }, { "ingredients_id", ingredient } }, () =>
            {
                // a story waits for what the furnace gives, not for one piece
                if (full || BagDataManager.Instance.GetItemCountById(ingredient) < 1) StoryDataManager.Instance.EndAwaitedDrag();
            },
            pending: [new PendingChange(() => info.TakeBack(points), Tell, () => info.Keep(points)), BagDataManager.Instance.UpdateBagCache(ingredient, -1)]);
    }

    /// <summary>Ice cools a pass.</summary>
    /// <param name="map_id">where the furnace stands</param>
    /// <param name="building_id">the furnace</param>
    /// <param name="pass_number">from 1</param>
    public void RequestMeltSpeedUp(int map_id, int building_id, int pass_number) =>
        NetworkManager.Instance.Request("melt_speed", new() { { "map_id", map_id }, { "item_id", building_id }, { "queue_id", pass_number } });

    private static void Tell() => EventManager.Instance.PostEvent(EventConfig.MELT_INFO_UPDATE);

    /// <summary>A pass as it is shown.</summary>
    public struct MeltPassInfo
    {
        public int cur_point;

        /// <summary>When it has cooled down.</summary>
        public int end_time;

        /// <summary>The server does not know yet what lies in it.</summary>
        public bool is_cache;

        /// <summary>Its turn is now, or comes in this round.</summary>
        public bool show_thumb;
    }

    /// <summary>A furnace.</summary>
    public sealed class MeltInfo
    {
        public readonly MeltPassInfo[] pass = new MeltPassInfo[Melting.Passes];

        /// <summary>Points of a full pass; 0 = it takes nothing.</summary>
        public readonly int max_point;

        private readonly int cooling_time;
        // what was put in and is not answered yet, in this order
        private readonly List<int> unconfirmed = [];
        private MeltItem known, expected;

        public MeltInfo(int building_id)
        {
            known = expected = Melting.New(building_id);
            if (MapManager.Instance.GetGameObjectData(building_id) is not { } building) Logger.LogError($"充能建筑不存在 ID: {building_id}");
            else if (MapBuildingConfig.GetRow(building.resource_id) is { } row) (max_point, cooling_time) = (row.melt_point, row.melt_cd);
            Expect();
        }

        /// <summary>Index of the pass that the server fills.</summary>
        public int cache_pass => known.Current;

        /// <summary>How many passes have cooled down.</summary>
        public int ServerUsablePass
        {
            get
            {
                int free = 0, now = Now;
                for (int i = 0; i < Melting.Passes; i++)
                    if (expected.IsFree(i, now)) free++;
                return free;
            }
        }

        /// <summary>Whether it takes anything now.</summary>
        public bool is_meltable => max_point > 0 && ServerUsablePass > 0;

        public void UpdateMeltInfo(MeltItem item)
        {
            known = item;
            Expect();
            Tell();
        }

        /// <returns>whether the points have filled a pass</returns>
        public bool AddCachePoint(int points)
        {
            unconfirmed.Add(points);
            bool full = Feed(expected, points);
            ShowPasses();
            Tell();
            return full;
        }

        /// <summary>The server has taken the points.</summary>
        internal void Keep(int points)
        {
            Feed(known, points);
            TakeBack(points);
        }

        internal void TakeBack(int points)
        {
            unconfirmed.Remove(points);
            Expect();
        }

        /// <summary>Works out what the server is going to answer.</summary>
        private void Expect()
        {
            expected = new()
            {
                CurrentQueue = known.CurrentQueue,
                CurrentQueuePoint = known.CurrentQueuePoint,
                EndTime1 = known.EndTime1,
                EndTime2 = known.EndTime2,
                EndTime3 = known.EndTime3,
            };
            foreach (int points in unconfirmed) Feed(expected, points);
            ShowPasses();
        }

        private bool Feed(MeltItem item, int points) => item.Feed(points, max_point, Now, Now + cooling_time) > 0;

        private void ShowPasses()
        {
            for (int i = 0; i < pass.Length; i++)
            {
                bool current = i == expected.Current, filled = expected.EndOf(i) != known.EndOf(i);
                pass[i] = new()
                {
                    cur_point = filled ? max_point : current ? expected.CurrentQueuePoint : 0,
                    end_time = expected.EndOf(i),
                    is_cache = filled || current && unconfirmed.Count > 0,
                    show_thumb = i >= expected.Current,
                };
            }
        }
    }
}
