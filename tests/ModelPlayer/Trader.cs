/*
 * Delivers goods to the ship, the trains and the order board. Think enters in the plan what they
 * wait for, and Trade later hands over only what the plan can spare and the store holds. Ship and
 * trains are served before the board, so they have first call on the goods. BeginVisit has to run
 * before Trade, since it sets how many orders the visit may fill; Complain then notes in the diary
 * which goods were short if that number was not reached.
 */
using Player;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>Orders, the ship, the trains and the boats.</summary>
internal sealed class Trader(Session session)
{
    /// <summary>Sixteen a day in three visits.</summary>
    private static readonly int[] ordersOfVisits = [6, 5, 5];

    /// <summary>Pieces of everything that lie ready for whoever asks next.</summary>
    private const int Stock = 3;

    /// <summary>
    /// The quota of the visit and the orders filled in it. Until BeginVisit sets them both are 0,
    /// so no order is delivered or discarded and Complain returns at once.
    /// </summary>
    private int most, filled;

    private Call Look => session.Look;

    /// <summary>
    /// Only orders with an EndTime of 0 count as open; the others are passed over everywhere in
    /// this class.
    /// </summary>
    private List<OrderInfo> Orders => [.. Look.Get<OrderBoardInfo>("order_board_info").OrderBoardItems.Where(static it => it.EndTime == 0)];

    /// <summary>
    /// Null while the ship has no places to load or its start still lies ahead.
    /// </summary>
    private OrderShipInfo? Ship => Look.Get<OrderShipInfo>("order_ship_info") is { OrderHelps.Count: > 0 } ship && ship.StartTime <= Look.Now ? ship : null;

    private IEnumerable<Train> Trains => Look.Get<OrderTrainList>("order_train_list").Trains;

    /// <summary>All that is waited for and not loaded yet.</summary>
    private IEnumerable<OrderHelp> Cargo => (Ship?.OrderHelps ?? []).Concat(Trains.Where(static it => it.BackTime == 0).SelectMany(static it => it.OrderHelps)).Where(static it => it.ItemNum > 0);

    /// <param name="visit">of the day; null = the player stays</param>
    public void BeginVisit(int? visit) => (most, filled) = (visit is { } number ? ordersOfVisits[number] : int.MaxValue, 0);

    public void Think(Plan plan)
    {
        foreach (var place in Cargo) plan.Want(place.ItemId, place.ItemNum);
        // Orders that lack the least gold's worth of goods are entered first. One that asks for 5
        // pieces at 10 gold when 2 are in store lacks 30.
        foreach (var line in Orders.OrderBy(Missing).SelectMany(static it => it.OrderLists)) plan.Want(line.ItemId, line.ItemNum);
        foreach (var good in Look.Tables.All<ItemOrderConfig>()) plan.Want(good.id, Stock);
    }

    public void Trade(Plan plan)
    {
        if (Look.StandsAtHome(MerchantShips.Harbour)) LoadShip(plan);
        if (Look.StandsAtHome(Shared.Trains.Station)) RunTrains(plan);
        session.Do("order_board_list");
        // Each pass searches the orders again, as a delivery changes both store and board. A
        // refused delivery makes Do return false and ends the loop, and only successes count
        // towards the quota.
        while (filled < most && Orders.Find(order => order.OrderLists.TrueForAll(it => plan.Spare(it.ItemId) >= it.ItemNum && Look.Count(it.ItemId) >= it.ItemNum)) is { } order
            && session.Do("deliver_order_board", ("map_id", MapIds.Home), ("index", order.OrderId))) filled++;
        // a board full of wishes that take long is cleared for others
        if (filled < most && Shared.Orders.CanDiscard(Look.Player.Level) && Orders.MaxBy(Missing) is { } worst) session.Do("delete_order_board", ("index", worst.OrderId));
    }

    public void Complain()
    {
        if (filled >= most) return;
        foreach (var line in Orders.SelectMany(static it => it.OrderLists).Where(it => Look.Count(it.ItemId) < it.ItemNum)) session.Diary.Wait($"orders: {Names.Of(line.ItemId)}");
    }

    private void LoadShip(Plan plan)
    {
        session.Do("ship");
        // Ship is read again on every pass; should it become null, the comparison is false and the
        // loop ends.
        for (int i = 0; i < Ship?.OrderHelps.Count; i++)
        {
            if (CanLoad(plan, Ship.OrderHelps[i])) session.Do("deliver_item_ship", ("index", i));
        }
        if (Ship?.IsFull == true) session.Do("deliver_ship");
        // Reads the record itself, because Ship is null for one that starts later, and its rewards
        // would then be missed.
        if (Look.Get<OrderShipInfo>("order_ship_info").LastRewardIds.Count > 0) session.Do("claim_ship_reward");
    }

    private void RunTrains(Plan plan)
    {
        // The number of trains owned is the index of the next one's row. Past the last row nothing
        // is found, and the null check skips the purchase.
        var next = Look.Tables.Find<MapBuildingConfig>(Shared.Trains.Rows.ElementAtOrDefault(Trains.Count()));
        if (next != null && Look.Player.Level >= next.unlock[0] && Look.Count(ItemIds.Gold) >= next.price[0]) session.Do("train_unlock");
        foreach (int id in Trains.Select(static it => it.Id).ToList())
        {
            // The train is looked up before every pass. Once its BackTime is 0 this loop ends and
            // the next one can load it in the same visit.
            for (int i = 0; Find(id) is { BackTime: > 0 } back && back.BackTime <= Look.Now && i < back.RewardsInfoes.Count; i++) session.Do("train_claim", ("id", id), ("index", i));
            for (int i = 0; Find(id) is { BackTime: 0 } train && i < train.OrderHelps.Count; i++)
            {
                if (CanLoad(plan, train.OrderHelps[i])) session.Do("train_loading", ("id", id), ("index", i));
            }
        }
    }

    /// <summary>Gold that the goods are worth which an order still waits for.</summary>
    private int Missing(OrderInfo order) => order.OrderLists.Sum(it => Math.Max(0, it.ItemNum - Look.Count(it.ItemId)) * Look.Tables.Find<ItemOrderConfig>(it.ItemId)!.gold_num);

    private Train Find(int id) => Trains.First(it => it.Id == id);

    /// <summary>
    /// A place is filled whole or not at all, and one with nothing left to load is refused.
    /// </summary>
    private bool CanLoad(Plan plan, OrderHelp place) => place.ItemNum > 0 && plan.Spare(place.ItemId) >= place.ItemNum && Look.Count(place.ItemId) >= place.ItemNum;
}
