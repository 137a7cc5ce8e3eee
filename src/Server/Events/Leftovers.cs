using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// What only an event takes is swapped when that is over. It happens, and is shown, when the player comes to the next map: nothing
/// disappears while they look on.
/// </summary>
internal static class Leftovers
{
    private const string Key = "events_to_settle";

    [Hears]
    public static void OnEnded(Call call, EventEnded deed)
    {
        if (deed.Run.Event.leftovers.Length > 0) call.Get<ToldEvents>(Key).Events.Add(new() { Id = deed.Run.Event.id });
    }

    [Hears]
    public static void OnEntered(Call call, Entered _)
    {
        var ended = call.Get<ToldEvents>(Key).Events;
        var left = (from past in ended
                    from id in call.Tables.Find<TimedEventConfig>(past.Id)?.leftovers ?? []
                    where call.Count(id) > 0
                    select new StructIDNum { ItemId = id, ItemNum = call.Count(id) }).DistinctBy(static it => it.ItemId).ToList();
        ended.Clear();
        if (left.Count == 0) return;
        foreach (var item in left)
        {
            var (becomes, each) = call.Tables.Find<ItemRecycleConfig>(item.ItemId)!.Worth;
            call.Take(item.ItemId, item.ItemNum);
            call.Award(becomes, each * item.ItemNum);
        }
        var shown = call.Reply<DropOut>("drop_out");
        shown.Type = (int)DropOutType.ItemExchange;
        shown.ItemDrops.AddRange(left);
    }
}
