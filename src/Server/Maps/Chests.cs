/*
 * Opens a chest that the player can reach: its contents drop together with its pieces, it leaves
 * the map, and Transform follows with what its row names.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A chest was opened.</summary>
internal readonly record struct ChestOpened(int MapId, int ChestId);

internal static class Chests
{
    [ServerAction("receive_chest")]
    public static void Open(Call call, int map_id, int item_id)
    {
        var map = call.Map(map_id);
        var chest = map.Reach(item_id, OBJECT_TYPE.CHEST);
        var row = call.Tables.Find<MapChestConfig>(chest.ChestId)!;

        call.Drop(DropOutType.Chest, [.. row.Contents, .. call.PiecesIn(row.id)]);
        map.Remove(chest);
        call.Transform(map, chest, [], row.change_to_id, row.chest_model_id);
        // The removed item still holds the ChestId that listeners need.
        call.Happened(new ChestOpened(map_id, chest.ChestId));
    }
}
