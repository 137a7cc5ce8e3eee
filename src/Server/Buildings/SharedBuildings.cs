using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Buildings that grow with all that is brought to them, and thank for each step.</summary>
internal static class SharedBuildings
{
    [Hears]
    public static void OnEntered(Call call, Entered entered) => Tell(call, entered.MapId);

    [ServerAction("globally_polling")]
    public static void Tell(Call call, int map_id) => call.Reply("globally_resource_list", StatesOn(call, map_id));

    /// <summary>The player hands over all they have of it, as far as it is needed.</summary>
    [ServerAction("globally_upgrade")]
    public static void Bring(Call call, int map_id, int item_id)
    {
        var (row, state) = Find(call, map_id, item_id);
        var brought = Math.Min(call.Count(row.cost_id), row.cost_num.LastOrDefault() - state.Progress);
        call.Require(brought > 0, $"{item_id} takes nothing");
        call.Take(row.cost_id, brought);
        state.Progress += brought;
        Tell(call, map_id);
    }

    [ServerAction("globally_claim")]
    public static void Thank(Call call, int map_id, int item_id, int index)
    {
        var (row, state) = Find(call, map_id, item_id);
        var claimed = state.ClaimedIndexs ?? [];
        call.Require(index >= 0 && index < row.StageAt(state.Progress) && !claimed.Contains(index), $"Step {index} has nothing to give");
        state.ClaimedIndexs = [.. claimed, index];
        call.Give(row.rewards[index].id, row.rewards[index].num);
        Tell(call, map_id);
    }

    private static GloballyResourceList StatesOn(Call call, int mapId) => call.Get<GloballyResourceList>($"globally_resource_list.{mapId}");

    private static (GloballySharedResourceConfig Row, GloballyResource State) Find(Call call, int mapId, int itemId)
    {
        var row = call.Tables.Find<GloballySharedResourceConfig>(call.Map(mapId).Reach(itemId, OBJECT_TYPE.BUILD).ResourceId);
        call.Require(row != null, $"Nothing is brought to {itemId}");
        var known = StatesOn(call, mapId).GloballyResources;
        var state = known.Find(it => it.ItemId == itemId) ?? new GloballyResource { MapId = mapId, ItemId = itemId };
        known.AddOnce(state);
        return (row, state);
    }
}
