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

    /// <summary>Brings a view further into focus, or turns the wheel of a lucky shot.</summary>
    /// <param name="cost_type">2 pays with a Lucky Cork.</param>
    [ServerAction("turn_table")]
    public static void Turn(Call call, int map_id, int building_id, int cost_type = 1)
    {
        var (map, building, row) = Find(call, map_id, building_id);
        if ((BuildType)row.type == BuildType.Camera)
            Focus(call, map, building, row);
        else
            call.TurnAndShoot(map, building, row, isLucky: cost_type == 2);
    }

    extension(Call call)
    {
        /// <summary>Takes what a turn of something costs. Energy is work.</summary>
        public void PayTurn(MapBuildingConfig row)
        {
            if (row.turntable_cost_item == ItemIds.Energy)
                call.Work(row.turntable_cost_count, row.turntable_cost_count);
            else
                call.Take(row.turntable_cost_item, row.turntable_cost_count);
        }
    }

    private static void Focus(Call call, PlayerMap map, MapItem view, MapBuildingConfig row)
    {
        call.Require(view.LeftCost > 0, $"{view.ItemId} is as clear as it can be");
        call.PayTurn(row);
        view.LeftCost--;
        map.Change(view);
    }

    private static (PlayerMap Map, MapItem Building, MapBuildingConfig Row) Find(Call call, int mapId, int itemId)
    {
        var map = call.Map(mapId);
        var building = map.Reach(itemId, OBJECT_TYPE.BUILD);
        return (map, building, call.Tables.Find<MapBuildingConfig>(building.ResourceId)!);
    }
}
