using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Whoever hits enough moles gets what they guard. The client keeps the score.</summary>
internal static class Moles
{
    /// <param name="item_id">The gate at which the game began.</param>
    [ServerAction("finish_mouse")]
    public static void Win(Call call, int map_id, int item_id)
    {
        var map = call.Map(map_id);
        var gate = map.Reach(item_id, OBJECT_TYPE.BUILD);
        var game = call.Tables.Find<WhackAMoleConfig>(gate.ResourceId);
        call.Require(game != null, $"No moles live at {item_id}");
        call.RequirePlayed(map_id, game.timing);
        // there is nothing left to change when it is won again
        call.Transform(map, gate, game.change_id, game.change_to_id, game.chest_model_id);
        call.Happened(new Did(GoalKind.Win, gate.ResourceId));
    }
}
