/*
 * Takes the player through one visit to the contest on show: it asks for the ranking, handles the
 * marathon orders, claims what has been reached, and marks an ended contest as seen. The contest
 * is looked up again after Run, so Claim goes by the state that a claimed order has left behind.
 */
using Player;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>Does nothing for a contest that the farm would not do anyway, and takes what it pays.</summary>
internal sealed class Contestant(Session session)
{
    private Call Look => session.Look;

    private List<MarathonOrder> Orders => Look.RunningContest() is { } contest ? Look.Get<MarathonOrderList>(contest.Run, "marathon_order_list").MarathonOrders : [];

    public void Compete()
    {
        if (Look.ShownContest() is null) return;
        session.Do("rank_info");
        Run();
        Claim(Look.ShownContest()!);
        if (Look.ShownContest() is { Record.IsEnd: true }) session.Do("rank_seen");
    }

    private void Run()
    {
        // At most one full order is claimed a visit, and before the check below, which starts a
        // new order only while none is running.
        if (Orders.Find(it => it.IsFull(RowOf(it))) is { } full) session.Do("claim_marathon_point", ("index", full.Index));
        // what has the most time is filled by itself
        if (!Orders.Exists(static it => it.Status == MarathonOrders.Running) && Orders.Where(static it => it.Status == MarathonOrders.Offered).MaxBy(it => RowOf(it)!.last_time) is { } next)
            session.Do("start_marathon_order", ("index", next.Index));
    }

    private void Claim(Contest contest)
    {
        int[] reached = [.. contest.Reached];
        if ((RankActivityType)contest.Row.type == RankActivityType.Marathon)
        {
            // One claim without a target covers a marathon; other contests are claimed target by
            // target.
            if (reached.Length > 0) session.Do("claim_target_reward_marathon");
        }
        else
        {
            foreach (int target in reached) session.Do("claim_target_reward", ("target_id", target));
        }
        if (contest.Record.HasGroupReward) session.Do("claim_group_reward");
        if (contest.Record.HasGlobalReward) session.Do("claim_global_reward");
    }

    private OrderMarathonConfig? RowOf(MarathonOrder order) => Look.Tables.Find<OrderMarathonConfig>(order.ConfigId);
}
