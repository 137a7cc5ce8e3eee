using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Buildings that become another one when the player wants it.</summary>
internal static class Changing
{
    [ServerAction("building_change")]
    public static void Change(Call call, int map_id, int item_id)
    {
        var map = call.Map(map_id);
        var building = map.Reach(item_id, OBJECT_TYPE.BUILD);
        var row = call.Tables.MapBuilding.Find(building.ResourceId)!;
        call.Require((BuildType)row.type is BuildType.CheckChange && row.TurnsInto != 0, $"{item_id} stays what it is");
        call.Transform(map, building, row.change_id, row.change_to_id, row.chest_model_id);
    }
}
