using Player;

namespace QuayMeadow.Game;

// Who stands where: twenty around the player at once, the world page by page.
public sealed partial class RankingDataManager
{
    public const string PLACE_SEEN = nameof(PLACE_SEEN);

    /// <summary>The server's pages have one more.</summary>
    private const int ShortPage = 19;

    // PERF: rows once made stay, however many pages follow
    private readonly Dictionary<int, RankingItemData> _global_info = [];
    private List<RankingItemData> _group_data = [], _global_data = [];
    private bool global_lock, request_lock;

    /// <summary>The place in the group that the player has seen last in this run of the contest; -1 before the first look.</summary>
    public int LastPlace
    {
        get => Prefs.GetInt(EndKey, 0) == single_info?.EndTime ? Prefs.GetInt(PlaceKey, -1) : -1;
        set
        {
            Prefs.SetInt(PlaceKey, value);
            Prefs.SetInt(EndKey, single_info?.EndTime ?? 0);
            EventManager.Instance.PostEvent(PLACE_SEEN);
        }
    }

    /// <summary>Places that the player has won since then; negative when they have lost some.</summary>
    public int PlacesWon
    {
        get
        {
            bool has_place = IsRunning && IsRanked && single_info!.GroupPlace > 0;
            return has_place && LastPlace is >= 0 and var last ? last + 1 - single_info!.GroupPlace : 0;
        }
    }

    private string PlaceKey => $"{NetworkManager.Instance.UserID}LAST_RANK_INDEX_{GetCurRankID()}";
    private string EndKey => $"{PlaceKey}_END";

    /// <summary>As they are shown, with a head before each band.</summary>
    public List<RankingItemData> GetGroupInfos() => _group_data;

    /// <inheritdoc cref="GetGroupInfos"/>
    public List<RankingItemData> GetGlobalInfos() => _global_data;

    public void RequestGroupInfo()
    {
        _group_data = [];
        NetworkManager.Instance.Request("rank_group");
    }

    /// <param name="offset">how many are known; 0 begins anew</param>
    public void RequestGlobalInfo(int offset)
    {
        if (request_lock) return;
        if (offset == 0)
        {
            _global_info.Clear();
            _global_data = [];
            global_lock = false;
        }
        else if (global_lock || offset >= LastPlaceInWorld) return;
        request_lock = true;
        NetworkManager.Instance.Request("rank_global", new() { { "offset", offset } }, Answered, Answered);

        void Answered() => request_lock = false;
    }

    /// <summary>The list has come to its end.</summary>
    public void RequestMoreOfWorld() => RequestGlobalInfo(_global_info.Count);

    public void RpGroupInfo(RankList info)
    {
        _group_data = RankingItemData.Build(Row!.GroupBands, info.RankLists.Select(static it => new RankingItemData(it)));
        EventManager.Instance.PostEvent(EventConfig.RANK_INFO_UPDATE);
    }

    public void RpGlobalInfo(RankList info)
    {
        global_lock |= info.RankLists.Count <= ShortPage;
        // somebody may have moved between two pages: who was seen first on a place keeps it
        foreach (var one in info.RankLists)
            if (one.RankIndex < LastPlaceInWorld && !_global_info.ContainsKey(one.RankIndex)) _global_info.Add(one.RankIndex, new(one));
        _global_data = RankingItemData.Build(Row!.WorldBands, _global_info.Values);
        EventManager.Instance.PostEvent(EventConfig.RANK_INFO_UPDATE);
    }

    private int LastPlaceInWorld => Row!.rank_global[^1].index;
}
