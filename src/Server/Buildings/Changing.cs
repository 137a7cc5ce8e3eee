using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Buildings that become another one when the player wants it. A view becomes the next when its picture is taken.</summary>
internal static class Changing
{
    [ServerAction("building_change")]
    public static void Change(Call call, int map_id, int item_id)
    {
        var (map, building, row) = Find(call, map_id, item_id);
        call.Require((BuildType)row.type is BuildType.CheckChange or BuildType.Camera && building.LeftCost == 0 && row.TurnsInto != 0, $"{item_id} stays what it is");
        if ((BuildType)row.type == BuildType.Camera)
            call.Give(row.compose_item_id[0], 1);
        call.Transform(map, building, row.change_id, row.change_to_id, row.chest_model_id);
    }

    /// <summary>Brings a view further into focus.</summary>
    [ServerAction("turn_table")]
    public static void Focus(Call call, int map_id, int building_id)
    {
        var (map, building, row) = Find(call, map_id, building_id);
        call.Require((BuildType)row.type == BuildType.Camera && building.LeftCost > 0, $"{building_id} is as clear as it can be");
        if (row.turntable_cost_item == ItemIds.Energy)
            call.Work(row.turntable_cost_count, row.turntable_cost_count);
        else
            call.Take(row.turntable_cost_item, row.turntable_cost_count);
        building.LeftCost--;
        map.Change(building);
    }

    private static (PlayerMap Map, MapItem Building, MapBuildingConfig Row) Find(Call call, int mapId, int itemId)
    {
        var map = call.Map(mapId);
        var building = map.Reach(itemId, OBJECT_TYPE.BUILD);
        return (map, building, call.Tables.Find<MapBuildingConfig>(building.ResourceId)!);
    }
}
