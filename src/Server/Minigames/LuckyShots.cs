using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Targets at which a wheel says how well one shoots.</summary>
internal static class LuckyShots
{
    extension(Call call)
    {
        /// <summary>Pays for a turn of the wheel, and shoots.</summary>
        /// <param name="isLucky">With a Lucky Cork, which always hits best.</param>
        public void TurnAndShoot(PlayerMap map, MapItem target, MapBuildingConfig row, bool isLucky)
        {
            int[] points = row.turntable_random_cost;
            call.Require((BuildType)row.type == BuildType.Targeting_variant || call.IsAnswered(map, target), $"{target.ItemId} has no wheel yet");
            if (isLucky)
                call.Take(ItemIds.LuckyCork, 1);
            else
                call.PayTurn(row);
            int slot = isLucky ? Array.IndexOf(points, points.Max()) : Random.Shared.Next(points.Length);
            call.Hit(map, target, points[slot]);
            call.Reply("turn_table", new TurnTable { Cost = slot });
            map.ShowLater();
        }
    }
}
