using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// The orders of a marathon. The player starts one at a time, what they do anyway fills it, and a full one brings its points: also
/// when nobody has cashed it in before its time, or the contest, was over.
/// </summary>
internal static class Marathon
{
    private const string Key = "marathon_order_list";
    private const int Minute = 60;

    /// <summary>Whoever is in the game sees an order run out.</summary>
    [Hears]
    public static void OnLogin(Call call, LoggedIn _)
    {
        if (call.IsMarathon) call.WriteOfLateOrder(call.RunningContest()!);
    }

    [Hears]
    public static void OnDid(Call call, Did deed)
    {
        // PERF: there are many deeds, and a marathon one week in four
        if (!call.IsMarathon || call.Board().Find(static it => it.Status == MarathonOrders.Running) is not { } order) return;
        var row = call.RowOf(order);
        if (row == null || !deed.IsFor(row.Goal) || order.IsFull(row) || order.EndTime <= call.Now) return;
        order.Progress = Math.Min(row.target_num, order.Progress + deed.Count);
        call.Reply<MarathonOrderList>(Key).MarathonOrders.AddOnce(order);
    }

    [Hears]
    public static void OnAdvertSought(Call call, AdvertSought sought)
    {
        if (!call.IsMarathon) return;
        foreach (var place in call.Board().Where(static it => it.Status == MarathonOrders.Deleted)) sought.Add(AdsUIType.MrathonOrderBoard, place.Index, place.EndTime);
    }

    [ServerAction("start_marathon_order")]
    public static void Start(Call call, int index)
    {
        var order = call.Place(index);
        call.Require(order.Status == MarathonOrders.Offered && call.RowOf(order) != null, $"Order {index} is not on offer");
        call.Require(call.Board().TrueForAll(it => it.Status != MarathonOrders.Running || call.IsOver(it)), "One order after the other");
        order.Status = MarathonOrders.Running;
        order.EndTime = Math.Min(call.RunningContest()!.Run.Ends, call.Now + call.RowOf(order)!.last_time * Minute);
        Rankings.Tell(call);
    }

    [ServerAction("delete_marathon_order")]
    public static void Delete(Call call, int index)
    {
        var order = call.Place(index);
        call.Require(order.Status != MarathonOrders.Deleted && !order.IsFull(call.RowOf(order)), $"Order {index} is full, or gone");
        (order.Status, order.EndTime) = (MarathonOrders.Deleted, call.Now + call.Refill);
        Rankings.Tell(call);
    }

    /// <summary>Has the next order come at once.</summary>
    /// <param name="status">1 = an advert pays, not gems.</param>
    [ServerAction("speedup_marathon_order")]
    public static void Hurry(Call call, int index, int status, int ad_id = 0)
    {
        var place = call.Place(index);
        call.Require(place.Status == MarathonOrders.Deleted, $"Order {index} is there already");
        int gems = Prices.OfShare(place.Wait(call.Now), call.Refill, call.Tables.Number("marathon_refresh_gem"));
        call.PayToSkip(gems, status, cost_id: 0, ad_id, AdsUIType.MrathonOrderBoard, index);
        place.EndTime = call.Now;
        Rankings.Tell(call);
    }

    /// <summary>Cashes a full order in.</summary>
    [ServerAction("claim_marathon_point")]
    public static void Claim(Call call, int index)
    {
        var order = call.Place(index);
        call.Require(order.IsFull(call.RowOf(order)), $"Order {index} is not full");
        int points = call.RowOf(order)!.points;
        (order.Status, order.EndTime) = (MarathonOrders.Deleted, call.Now);
        call.Score(points);
    }

    extension(Call call)
    {
        /// <summary>Where the time of an order is over, or the player can no longer fill it, there is another one.</summary>
        public void TellOrders(Contest contest)
        {
            if (contest.Row.type != (int)RankActivityType.Marathon || contest.Record.IsEnd) return;
            var board = call.BoardOf(contest);
            var goods = new Goods(call);
            var fitting = call.Tables.All<OrderMarathonConfig>().Where(row => call.CanFill(row, goods)).ToList();
            // one that is not on the board is left to follow
            int most = Math.Min(MarathonOrders.Places, Math.Max(fitting.Count - 1, Math.Min(1, fitting.Count)));
            while (board.Count < most) board.Add(new() { Index = board.Count + 1, Status = MarathonOrders.Deleted });
            foreach (var place in board.Where(it => call.IsOver(it) || it.Status == MarathonOrders.Offered && !fitting.Exists(row => row.id == it.ConfigId)))
            {
                if (fitting.Count == 0)
                {
                    (place.Status, place.EndTime) = (MarathonOrders.Deleted, call.Now + call.Refill);
                    continue;
                }
                var fresh = fitting.FindAll(row => !board.Exists(it => it.ConfigId == row.id));
                place.ConfigId = Random.Shared.GetItems([.. fresh.Count > 0 ? fresh : fitting], 1)[0].id;
                (place.Status, place.Progress, place.EndTime) = (MarathonOrders.Offered, 0, 0);
            }
            call.Reply(Key, call.Get<MarathonOrderList>(contest.Run, Key));
        }

        /// <summary>What the player has earned in a contest that is over and not cashed in.</summary>
        public int PointsLeftIn(Contest contest) => call.BoardOf(contest).Where(it => it.IsFull(call.RowOf(it))).Sum(it => call.RowOf(it)!.points);

        /// <summary>A letter tells of the order that ran out since the client was last told of the board.</summary>
        public void WriteOfLateOrder(Contest contest)
        {
            if (call.BoardOf(contest).Find(it => it.Status == MarathonOrders.Running && call.IsOver(it)) is not { } late) return;
            (late.Status, late.EndTime) = (MarathonOrders.Deleted, call.Now);
            call.Write(LetterOccasion.Late, contest.Run.Event.id);
        }

        private bool IsMarathon => call.RunningRow is { type: (int)RankActivityType.Marathon };
        private List<MarathonOrder> Board() => call.BoardOf(call.RunningContest()!);
        private int Refill => call.Tables.Number("marathon_refresh_time") * Minute;

        private List<MarathonOrder> BoardOf(Contest contest) => call.Get<MarathonOrderList>(contest.Run, Key).MarathonOrders;

        private OrderMarathonConfig? RowOf(MarathonOrder order) => call.Tables.Find<OrderMarathonConfig>(order.ConfigId);

        private MarathonOrder Place(int index)
        {
            var place = call.IsMarathon ? call.Board().Find(it => it.Index == index) : null;
            call.Require(place != null, $"No marathon has an order {index} for the player");
            return place;
        }

        private bool IsOver(MarathonOrder place) => place.Status != MarathonOrders.Offered && place.EndTime <= call.Now && !place.IsFull(call.RowOf(place));

        /// <summary>Whether the player has the level for it, and what it takes.</summary>
        private bool CanFill(OrderMarathonConfig row, Goods goods) => (OrderMarathonConfig.typeEnum)row.type switch
        {
            OrderMarathonConfig.typeEnum.compose or OrderMarathonConfig.typeEnum.animal or OrderMarathonConfig.typeEnum.crops => goods.Most(row.target_id) > 0,
            OrderMarathonConfig.typeEnum.mine => call.CountOn(row.goto_param, row.tmp_id) >= row.target_num,
            _ => call.StandsAtHome(row.target_id),
        };

        /// <summary>How many of a resource are left on a map, if the player gets there.</summary>
        private int CountOn(int mapId, int resource) => call.Tables.Find<MapConfig>(mapId)?.unlock <= call.Player.Level && call.IsMapOpen(mapId)
            ? call.Map(mapId).Items.Count(it => it.ResourceType == (int)OBJECT_TYPE.RESOURCE && it.ResourceId == resource) : 0;
    }
}
