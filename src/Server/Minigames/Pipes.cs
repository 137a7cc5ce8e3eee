using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Pipes that lead water somewhere, level after level. With the last one it does its work.</summary>
internal static class Pipes
{
    private const string Key = "pipe_info";

    /// <summary>Seconds that the quickest player takes for a level, and the water for its way.</summary>
    private const int Quickest = 3;

    [Hears]
    public static void OnEntered(Call call, Entered entered)
    {
        if (call.Tables.Find<PipeRollConfig>(entered.MapId) != null) call.Reply(Key, StateOf(call, entered.MapId));
    }

    /// <param name="item_id">The pump house.</param>
    [ServerAction("finish_pipe")]
    public static void Finish(Call call, int map_id, int item_id)
    {
        var map = call.Map(map_id);
        var house = map.Reach(item_id, OBJECT_TYPE.BUILD);
        var row = call.Tables.Find<MapBuildingConfig>(house.ResourceId)!;
        var (state, levels) = (StateOf(call, map_id), call.Tables.Find<PipeRollConfig>(map_id)?.customs.Length ?? 0);
        call.Require((BuildType)row.type == BuildType.EnterPipeRoll && state.FinishGames < levels, $"{item_id} has no pipes left to lay");
        call.RequirePlayed(map_id, Quickest);
        call.Drop(DropOutType.Mine, [new StructIDNum { ItemId = ItemIds.Exp, ItemNum = row.rewards[state.FinishGames] }]);
        state.FinishGames++;
        call.Reply(Key, state);
        if (state.FinishGames == levels) call.Win(map, house);
    }

    private static PipeInfo StateOf(Call call, int mapId)
    {
        var state = call.Get<PipeInfo>(mapId, Key);
        state.MapId = mapId;
        return state;
    }
}
