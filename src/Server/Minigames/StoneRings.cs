/*
 * Keeps the sign that each column of a ring shows and pays out when all of them are right.
 * Entering a map sends the state of its rings, and Turn moves one column by one step, for a price.
 * Both go through StateOf, which fills a ring's state from the tables the first time it is asked
 * for.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Rings of stone columns that turn from sign to sign. When each shows its right one they sink, and the fog behind them lifts.</summary>
internal static class StoneRings
{
    private const string Key = "stone_column_list";
    private const int Reward = 2403;

    [Hears]
    public static void OnEntered(Call call, Entered entered)
    {
        foreach (var ring in call.Tables.FindMap(entered.MapId)!.Objects.Where(static it => it.spinning_column_ids != null))
            call.Reply<StoneColumnList>(Key).StoneColumnItems.Add(StateOf(call, entered.MapId, ring));
    }

    /// <param name="index">The column's place in the ring.</param>
    /// <param name="current_status">The sign that it is to show: the next one.</param>
    [ServerAction("revolve_stone")]
    public static void Turn(Call call, int map_id, int item_id, int index, int current_status)
    {
        var map = call.Map(map_id);
        var building = map.Reach(item_id, OBJECT_TYPE.BUILD);
        var made = call.Tables.FindMap(map_id)!.Find(item_id);
        call.Require(made?.spinning_column_ids != null, $"{item_id} has no columns");
        var ring = StateOf(call, map_id, made);
        var column = ring.StoneColumns.Find(it => it.StoneId == index);
        // The client names the sign it expects, and only the direct successor of the kept one
        // passes. A repeated or outdated request is therefore refused before PayTurn charges for
        // it.
        call.Require(column != null && current_status == SpinningColumnConfig.StatusAfter(column.StoneStatus), $"Column {index} does not turn to {current_status}");
        call.PayTurn(call.Tables.Find<MapBuildingConfig>(RowOf(call, made, index).config_id)!);
        column.StoneStatus = current_status;
        // Judged anew over the whole ring after each turn, because a turn can also move a column
        // away from its right sign.
        ring.IsRight = ring.StoneColumns.TrueForAll(it => it.StoneStatus == RowOf(call, made, it.StoneId).correct_status) ? 1 : 0;
        call.Reply<StoneColumnList>(Key).StoneColumnItems.Add(ring);
        if (ring.IsRight == 0) return;
        call.Drop(DropOutType.Won, call.Tables.Find<OrderRewardConfig>(Reward)!.Contents);
        call.Win(map, building);
    }

    /// <summary>
    /// An ItemId of 0 marks a state that has not been filled yet. Each ring has its own key, such
    /// as "stone_column_list.57" for id 57. StoneId is the position in spinning_column_ids, and
    /// RowOf relies on that to find a column's row again.
    /// </summary>
    private static StoneColumnItem StateOf(Call call, int mapId, MapObject made)
    {
        var ring = call.Get<StoneColumnItem>(mapId, $"{Key}.{made.id}");
        if (ring.ItemId == 0)
        {
            ring.ItemId = made.id;
            ring.StoneColumns.AddRange(made.spinning_column_ids!.Select((id, index) =>
                new StoneColumn { StoneId = index, StoneStatus = call.Tables.Find<SpinningColumnConfig>(id)!.pre_status }));
        }
        return ring;
    }

    private static SpinningColumnConfig RowOf(Call call, MapObject made, int index) => call.Tables.Find<SpinningColumnConfig>(made.spinning_column_ids![index])!;
}
