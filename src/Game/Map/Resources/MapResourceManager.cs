using Player;

namespace QuayMeadow.Game;

/// <summary>Resources that grow again after they were cleared.</summary>
public sealed class MapResourceManager : SessionSingleton<MapResourceManager>
{
    private readonly List<Infinite> cycle_list = [];

    [Reply("infinite_list", order: 1)]
    public static void RpServerDatas(InfiniteList data) => Instance.Take(data.Infinites);

    // PERF: asked every second for each of them, so without a closure
    public Infinite? GetResInfoByID(int id)
    {
        foreach (var info in cycle_list)
            if (info.ItemId == id) return info;
        return null;
    }

    /// <summary>It is still growing: nothing can be done with it.</summary>
    public bool IsResCoolingDown(int id) => LeftTime(id) > 0;

    /// <summary>Seconds until it has grown.</summary>
    public int LeftTime(int id) => GetResInfoByID(id) is { } info ? Math.Max(0, info.RepairTime - TimeManager.Instance.GetServerTime()) : 0;

    /// <summary>Lets gems do the rest of the growing.</summary>
    public void RequestSkip(int id) =>
        NetworkManager.Instance.Request("speed_infinite", new Form { { "map_id", MapManager.Instance.CurMapId }, { "item_id", id } });

    private void Take(List<Infinite> news)
    {
        // what is told anew about another map replaces all
        if (news.Count == 0 || cycle_list.Count > 0 && cycle_list[0].MapId != news[0].MapId) cycle_list.Clear();
        if (news.Count == 0) return;
        foreach (var info in news)
        {
            cycle_list.RemoveAll(it => it.ItemId == info.ItemId);
            cycle_list.Add(info);
        }
        EventManager.Instance.PostEvent(EventConfig.MAP_INFO_UPDATE);
    }
}
