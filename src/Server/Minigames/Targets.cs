using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The shooting range: each shot takes some of a target's points. With the last of them it falls, and leaves what its row says.</summary>
internal static class Targets
{
    /// <param name="building_id">The target.</param>
    /// <param name="item_id">What is shot.</param>
    [ServerAction("hunting")]
    public static void Shoot(Call call, int map_id, int building_id, int item_id)
    {
        var map = call.Map(map_id);
        // of several shots on their way the late ones find nothing, and cost nothing
        var target = map.Reach(building_id, OBJECT_TYPE.BUILD);
        var row = call.Tables.Find<MapBuildingConfig>(target.ResourceId)!;
        call.Require((BuildType)row.type is BuildType.Targeting or BuildType.Targeting_melt or BuildType.Targeting_gun && row.melt_from.Contains(item_id),
            $"{item_id} does nothing to {building_id}");
        call.Take(item_id, 1);
        call.Hit(map, target, call.Tables.Find<ItemConfig>(item_id)!.energy_value);
        map.ShowLater();
    }

    extension(Call call)
    {
        public void Hit(PlayerMap map, MapItem target, int points)
        {
            target.LeftCost = Math.Max(0, target.LeftCost - points);
            call.Happened(new Did(GoalKind.Shoot, target.ResourceId));
            if (target.LeftCost > 0)
            {
                map.Change(target);
                return;
            }
            call.Happened(new Did(GoalKind.Win, target.ResourceId));
            var row = call.Tables.Find<MapBuildingConfig>(target.ResourceId)!;
            map.Remove(target);
            call.Transform(map, target, row.change_id, row.change_to_id, row.chest_model_id);
        }
    }
}
