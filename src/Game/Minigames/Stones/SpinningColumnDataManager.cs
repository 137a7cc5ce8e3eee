using Player;

namespace QuayMeadow.Game;

/// <summary>Rings of stone columns that turn from sign to sign, as the server last told them.</summary>
public sealed class SpinningColumnDataManager : SessionSingleton<SpinningColumnDataManager>
{
    // other maps have other rings under the same ids
    private readonly Dictionary<(int Map, int Ring), StoneColumnItem> rings = [];

    /// <summary>Only what is told has changed: of a ring that may be a single column.</summary>
    [Reply("stone_column_list", order: 1)]
    public void RpStoneColumnList(StoneColumnList data)
    {
        foreach (var news in data.StoneColumnItems)
        {
            if (!rings.TryAdd((MapManager.Instance.CurMapId, news.ItemId), news)) Merge(GetItemInfoByItemId(news.ItemId)!, news);
        }
        EventManager.Instance.PostEvent(EventConfig.STONE_COLUMN_CHANGED);
    }

    /// <summary>What the server has told of a ring on this map.</summary>
    public StoneColumnItem? GetItemInfoByItemId(int item_id) => rings.GetValueOrDefault((MapManager.Instance.CurMapId, item_id));

    /// <summary>All columns of a ring show the right signs.</summary>
    public bool IsUnlocked(int item_id) => GetItemInfoByItemId(item_id) is { IsRight: 1 };

    /// <summary>Whether it is a ring, or a column of one, that lies in the floor.</summary>
    public static bool IsDown(BaseGameObject? obj) => obj is SpinnigColumnGroupGameObject { IsDown: true } or SpinningColumnGameObject { IsDown: true };

    /// <summary>What the server has told of a column.</summary>
    /// <param name="item_id">its ring, on this map</param>
    /// <param name="index">its place in the ring, from 0</param>
    public StoneColumn? GetColumnByItemIdAndIndex(int item_id, int index) => GetItemInfoByItemId(item_id)?.StoneColumns.Find(it => it.StoneId == index);

    /// <summary>The sign that a column shows.</summary>
    public int GetSign(BaseGameObjectData ring, int index) =>
        GetColumnByItemIdAndIndex(ring.id, index)?.StoneStatus ?? GetSpinningColumnConfigByItemIdAndIndex(ring, index).pre_status;

    public static SpinningColumnConfig GetSpinningColumnConfigByItemIdAndIndex(BaseGameObjectData ring, int index) =>
        SpinningColumnConfig.GetRow(ring.spinning_column_ids![index])!;

    /// <summary>Turns a column to another sign. It stands still until the server agrees.</summary>
    /// <param name="ring">on this map</param>
    /// <param name="index">its place in the ring</param>
    /// <param name="sign">the one it is to show</param>
    /// <param name="answered">whatever the answer is</param>
    /// <param name="won">all columns are right now</param>
    internal void RequestChangeState(BaseGameObjectData ring, int index, int sign, Action answered, Action<WinningMove> won)
    {
        Form form = new() { { "item_id", ring.id }, { "map_id", MapManager.Instance.CurMapId }, { "index", index }, { "current_status", sign } };
        var cost = TurnCost.Spend(MapBuildingConfig.GetRow(GetSpinningColumnConfigByItemIdAndIndex(ring, index).config_id)!);
        if (!IsRightAfterStatusChanged(ring, index, sign))
        {
            NetworkManager.Instance.Request("revolve_stone", form, Turned, answered, pending: cost);
            return;
        }
        WinningMove move = new(ring);
        move.Send("revolve_stone", form, () =>
        {
            won(move);
            Turned();
        }, answered, cost);

        void Turned()
        {
            StoryDataManager.Instance.OnDone(TapTarget.Clearing, ring.resource_id);
            answered();
        }
    }

    private static void Merge(StoneColumnItem known, StoneColumnItem news)
    {
        known.StoneColumns.RemoveAll(it => news.StoneColumns.Exists(column => column.StoneId == it.StoneId));
        known.StoneColumns.AddRange(news.StoneColumns);
        known.IsRight = news.IsRight;
    }

    private bool IsRightAfterStatusChanged(BaseGameObjectData ring, int index, int sign)
    {
        for (int i = 0; i < ring.spinning_column_ids!.Length; i++)
            if ((i == index ? sign : GetSign(ring, i)) != GetSpinningColumnConfigByItemIdAndIndex(ring, i).correct_status) return false;
        return true;
    }
}
