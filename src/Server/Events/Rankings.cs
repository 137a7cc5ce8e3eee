using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The contest that goes with an event. What the player has reached in it belongs to that run.</summary>
internal static class Rankings
{
    private const string Key = "rank_activity_info";

    [ServerAction("rank_info")]
    public static void Tell(Call call) => call.Reply(Key, call.Contest is { } run ? RecordOf(call, run) : new RankActivityInfo());

    [Hears]
    public static void OnBegan(Call call, EventBegan _) => Tell(call);

    [Hears]
    public static void OnEnded(Call call, EventEnded _) => Tell(call);

    /// <summary>What its shop takes counts when it is found: spending it costs nobody their place.</summary>
    [Hears]
    public static void OnGained(Call call, Gained deed)
    {
        if (call.Contest is not { } run || call.Tables.Find<RankActivityConfig>(run.Event.rank_activity_id) is not { show_shop: not 0 } row || row.shop_cost_item_id != deed.ItemId)
            return;
        RecordOf(call, run).ShopScore += deed.Count;
        Tell(call);
    }

    private static RankActivityInfo RecordOf(Call call, EventRun run)
    {
        var record = call.Get<RankActivityInfo>(run, Key);
        (record.RankActivityId, record.EndTime) = (run.Event.rank_activity_id, run.Ends);
        return record;
    }

    extension(Call call)
    {
        private EventRun? Contest => call.RunningEvents.Where(static run => run.Event.rank_activity_id != 0).Select(static run => (EventRun?)run).FirstOrDefault();
    }
}
