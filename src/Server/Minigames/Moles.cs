using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Whoever hits enough moles gets what they guard. The client keeps the score; how long a game takes is known here.</summary>
internal static class Moles
{
    private const string Since = "moles_since";

    [Hears]
    public static void OnEntered(Call call, Entered deed)
    {
        if (call.RunOn(deed.MapId) != null) Begin(call, deed.MapId);
    }

    /// <param name="item_id">The gate at which the game began.</param>
    [ServerAction("finish_mouse")]
    public static void Win(Call call, int map_id, int item_id)
    {
        var map = call.Map(map_id);
        var gate = map.Reach(item_id, OBJECT_TYPE.BUILD);
        var game = call.Tables.Find<WhackAMoleConfig>(gate.ResourceId);
        call.Require(game != null, $"No moles live at {item_id}");
        // a clock that was put back keeps nobody waiting
        int seconds = call.Now - call.Get<StructIDNum>(map_id, Since).ItemNum;
        call.Require(seconds < 0 || seconds >= game.timing, "Nobody is that fast");
        Begin(call, map_id);
        // there is nothing left to change when it is won again
        call.Transform(map, gate, game.change_id, game.change_to_id, game.chest_model_id);
        call.Happened(new Did(GoalKind.Win, gate.ResourceId));
    }

    /// <summary>From now on another game can be won.</summary>
    private static void Begin(Call call, int mapId) => call.Get<StructIDNum>(mapId, Since).ItemNum = call.Now;
}
