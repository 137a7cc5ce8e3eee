using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// Buildings that grow with all that is brought to them, and thank for each step. On the map of an event many others bring something,
/// too: how much follows from the clock.
/// </summary>
internal static class SharedBuildings
{
    private const string Key = "globally_resource_list";

    /// <summary>Pieces that all other visitors bring.</summary>
    private const int VisitorsADay = 220;

    [Hears]
    public static void OnEntered(Call call, Entered entered)
    {
        var known = StatesOn(call, entered.MapId);
        foreach (var building in call.Map(entered.MapId).Items.Where(it => call.Tables.Find<GloballySharedResourceConfig>(it.ResourceId) != null))
        {
            if (!known.Exists(it => it.ItemId == building.ItemId)) known.Add(new() { MapId = entered.MapId, ItemId = building.ItemId });
        }
        Tell(call, entered.MapId);
    }

    /// <summary>What was reached and not taken when the map closes is among the prizes.</summary>
    [Hears]
    public static void OnEnded(Call call, EventEnded deed)
    {
        int map = deed.Run.Event.map_id;
        if (map == 0) return;
        foreach (var state in call.Get<GloballyResourceList>(deed.Run, $"{Key}.{map}").GloballyResources)
        {
            // the player's own map is closed by now
            if (call.Tables.FindMap(map)?.Objects.FirstOrDefault(it => it.id == state.ItemId) is not { } building
                || call.Tables.Find<GloballySharedResourceConfig>(building.resource_id) is not { } row) continue;
            int[] reached = [.. Enumerable.Range(0, row.StageAt(state.Progress + VisitorsBy(deed.Run, deed.Run.Ends)))];
            foreach (int step in reached.Except(state.ClaimedIndexs ?? [])) call.GivePrize(row.rewards[step].id, row.rewards[step].num);
            // the server still answers for a moment
            state.ClaimedIndexs = reached;
        }
    }

    [ServerAction("globally_polling")]
    public static void Tell(Call call, int map_id)
    {
        var told = call.Reply<GloballyResourceList>(Key).GloballyResources;
        told.Clear();
        told.AddRange(StatesOn(call, map_id).Select(it => new GloballyResource { MapId = it.MapId, ItemId = it.ItemId, Progress = ProgressOf(call, it), ClaimedIndexs = it.ClaimedIndexs }));
    }

    /// <summary>The player hands over a few, as far as they are needed.</summary>
    [ServerAction("globally_upgrade")]
    public static void Bring(Call call, int map_id, int item_id)
    {
        var (row, state) = Find(call, map_id, item_id);
        int missing = row.cost_num.LastOrDefault() - ProgressOf(call, state);
        if (missing <= 0) throw new Refusal($"{item_id} is finished", AnswerCode.NotNeeded);
        int brought = Math.Min(Math.Min(GloballySharedResourceConfig.Handful, call.Count(row.cost_id)), missing);
        call.Require(brought > 0, "The player has nothing to bring");
        call.Take(row.cost_id, brought);
        state.Progress += brought;
        Tell(call, map_id);
    }

    [ServerAction("globally_claim")]
    public static void Thank(Call call, int map_id, int item_id, int index)
    {
        var (row, state) = Find(call, map_id, item_id);
        var claimed = state.ClaimedIndexs ?? [];
        call.Require(index >= 0 && index < row.StageAt(ProgressOf(call, state)) && !claimed.Contains(index), $"Step {index} has nothing to give");
        state.ClaimedIndexs = [.. claimed, index];
        call.Award(row.rewards[index].id, row.rewards[index].num);
        Tell(call, map_id);
    }

    /// <summary>With what all others have brought by now.</summary>
    public static int ProgressOf(Call call, GloballyResource state) =>
        state.Progress + (call.OpenRunOn(state.MapId) is { } run ? VisitorsBy(run, Math.Min(call.Now, run.Ends)) : 0);

    private static int VisitorsBy(EventRun run, int time) => (int)((long)(time - run.Begins) * VisitorsADay / Calendar.Day);

    private static List<GloballyResource> StatesOn(Call call, int mapId) => call.Get<GloballyResourceList>(mapId, Key).GloballyResources;

    private static (GloballySharedResourceConfig Row, GloballyResource State) Find(Call call, int mapId, int itemId)
    {
        var row = call.Tables.Find<GloballySharedResourceConfig>(call.Map(mapId).Reach(itemId, OBJECT_TYPE.BUILD).ResourceId);
        call.Require(row != null, $"Nothing is brought to {itemId}");
        var known = StatesOn(call, mapId);
        var state = known.Find(it => it.ItemId == itemId) ?? new GloballyResource { MapId = mapId, ItemId = itemId };
        known.AddOnce(state);
        return (row, state);
    }
}
