using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// What only an event takes is swapped when that is over, and a letter says how much it was. It happens at once, but not under the eyes of
/// who is still at the event, or away: they find it done on the next map.
/// </summary>
internal static class Leftovers
{
    private const string Key = "events_to_settle";

    /// <summary>Who hears of the end so soon after it was there.</summary>
    private const int Present = 60;

    [Hears]
    public static void OnEnded(Call call, EventEnded deed)
    {
        if (deed.Run.Event.leftovers.Length == 0) return;
        call.Get<ToldEvents>(Key).Events.Add(new() { Id = deed.Run.Event.id });
        bool isThere = call.Tables.Find<MapConfig>(call.Player.CurrentMap)?.MainMap == deed.Run.Event.map_id;
        if (!isThere && call.Now - deed.Run.Ends < Present) Settle(call);
    }

    [Hears]
    public static void OnEntered(Call call, Entered _) => Settle(call);

    private static void Settle(Call call)
    {
        var ended = call.Get<ToldEvents>(Key).Events;
        var left = (from past in ended
                    from id in call.Tables.Find<TimedEventConfig>(past.Id)?.leftovers ?? []
                    where call.Count(id) > 0
                    select new StructIDNum { ItemId = id, ItemNum = call.Count(id) }).DistinctBy(static it => it.ItemId).ToList();
        var shown = left.Count > 0 ? call.Reply<DropOut>("drop_out") : null;
        // the answer shows other finds already
        if (shown?.ItemDrops.Count > 0) return;
        int last = ended.LastOrDefault()?.Id ?? 0, gold = 0;
        ended.Clear();
        if (shown == null) return;
        foreach (var item in left)
        {
            var (becomes, each) = call.Tables.Find<ItemRecycleConfig>(item.ItemId)!.Worth;
            call.Take(item.ItemId, item.ItemNum);
            call.Award(becomes, each * item.ItemNum);
            if (becomes == ItemIds.Gold) gold += each * item.ItemNum;
        }
        if (gold > 0) call.Write(LetterOccasion.Swap, last, gold);
        shown.Type = (int)DropOutType.ItemExchange;
        shown.ItemDrops.AddRange(left);
    }
}
