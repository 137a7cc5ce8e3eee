using Player;

namespace QuayMeadow.Game;

/// <summary>The orders of a marathon, as its board shows them.</summary>
public sealed class MarathonDataManager : SessionSingleton<MarathonDataManager>
{
    /// <summary>Before the order that runs there is a gap.</summary>
    private const int Gap = -1;

    /// <summary>Seconds until a server is asked again that has not noticed the end of a time.</summary>
    private const float AskPause = 5;

    private readonly List<MarathonOrder> order_list = [];
    private bool is_cashing, is_opening;
    private float askLock;

    private static RankingDataManager Ranking => RankingDataManager.Instance;
    private static int Now => TimeManager.Instance.GetServerTime();

    /// <summary>A marathon is the contest that the player sees, over or not.</summary>
    public static bool IsShown => Ranking.GetRankSingleInfo() != null && (RankActivityType)Ranking.Row!.type == RankActivityType.Marathon;

    /// <summary>The order that runs.</summary>
    public MarathonOrder? CurStartedOrder { get; private set; }

    /// <summary>It runs, and has all that it asks for.</summary>
    public bool IsFull => CurStartedOrder is { } order && order.IsFull(RowOf(order));

    /// <summary>Boxes wait to be opened.</summary>
    public bool HasBoxes => !is_opening && IsShown && Ranking.GetRankSingleInfo() is { HasMarathonReward: true };

    public static OrderMarathonConfig? RowOf(MarathonOrder order) => OrderMarathonConfig.GetRow(order.ConfigId);

    public static bool IsGap(MarathonOrder order) => order.Status == Gap;

    /// <summary>Gems for the next order at once.</summary>
    public static int SkipCost(MarathonOrder place) =>
        Prices.OfShare(place.Wait(Now), GlobalConfig.Number("marathon_refresh_time") * 60, GlobalConfig.Number("marathon_refresh_gem"));

    /// <summary>In the order of the board: the one that runs stands last, apart from the others.</summary>
    public List<MarathonOrder> GetOrderList() => order_list;

    [Reply("marathon_order_list", order: 1)]
    public void RpMarathonOrderList(MarathonOrderList data)
    {
        foreach (var told in data.MarathonOrders)
        {
            order_list.RemoveAll(it => it.Index == told.Index);
            order_list.Add(told);
        }
        var before = CurStartedOrder;
        CurStartedOrder = order_list.Find(static it => it.Status == MarathonOrders.Running);
        if (before != null && CurStartedOrder == null && before.EndTime <= Now && !before.IsFull(RowOf(before))) HUDController.Tell("relay.late");
        order_list.RemoveAll(IsGap);
        if (CurStartedOrder != null) order_list.Add(new() { Index = Gap, Status = Gap });
        order_list.Sort(static (a, b) => PlaceOf(a).CompareTo(PlaceOf(b)));
        Tell();

        static (int, int) PlaceOf(MarathonOrder order) => (order.Status switch { MarathonOrders.Running => 2, Gap => 1, _ => 0 }, order.Index);
    }

    /// <summary>The orders go with their contest.</summary>
    [Hears(EventConfig.RANK_ACTIVITY_INFO_UPDATE)]
    public void ClearOrderList()
    {
        if (order_list.Count == 0 || IsShown && !Ranking.GetRankSingleInfo()!.IsEnd) return;
        order_list.Clear();
        CurStartedOrder = null;
        Tell();
    }

    public void RequestStartOrder(int index, Action callback) => NetworkManager.Instance.Request("start_marathon_order", new() { { "index", index } }, callback);

    public void RequestDeleteOrder(int index) => NetworkManager.Instance.Request("delete_marathon_order", new() { { "index", index } });

    /// <param name="index">the place of the board</param>
    /// <param name="form">says how it is paid</param>
    public void RequestSpeedUpOrder(int index, Form form)
    {
        form.Add("index", index);
        NetworkManager.Instance.Request("speedup_marathon_order", form);
    }

    /// <summary>Whether the full order can be carried away now. Whoever carries it cashes it in by <see cref="RequestClaimOrder"/>.</summary>
    public bool TakeFullOrder()
    {
        if (!IsFull || is_cashing) return false;
        is_cashing = true;
        return true;
    }

    public void RequestClaimOrder(int index)
    {
        NetworkManager.Instance.Request("claim_marathon_point", new() { { "index", index } }, Answered, Answered);

        void Answered() => is_cashing = false;
    }

    /// <summary>Gives what is in the boxes that the player has reached.</summary>
    public void OpenBoxes()
    {
        is_opening = true;
        Ranking.RequestGetMarathonReward(() => is_opening = false);
    }

    /// <summary>Where a time is over, the server has something else by now.</summary>
    public void CheckOrderEnd()
    {
        if (TimeManager.time < askLock || !order_list.Exists(static it => it.Status > MarathonOrders.Offered && it.EndTime <= Now && !it.IsFull(RowOf(it)))) return;
        askLock = TimeManager.time + AskPause;
        Ranking.RequestRankingInfo();
    }

    private static void Tell() => EventManager.Instance.PostEvent(EventConfig.MARATHON_INFO_UPDATE);
}
