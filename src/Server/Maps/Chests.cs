using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

internal static class Chests
{
    [ServerAction("receive_chest")]
    public static void Open(Call call, int map_id, int item_id)
    {
        var map = new PlayerMap(call, map_id);
        var chest = map.Reach(item_id, OBJECT_TYPE.CHEST);
        var row = call.Tables.MapChest.Find(chest.ChestId)!;

        call.Drop(DropOutType.Chest, row.output_id.Zip(row.output_num, (id, count) => new StructIDNum { ItemId = id, ItemNum = count }));
        map.Remove(chest);
    }
}
