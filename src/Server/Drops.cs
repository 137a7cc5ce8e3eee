using Player;

namespace QuayMeadow.Server;

/// <summary>How the client shows what it is given.</summary>
internal enum DropOutType { Chest = 1, Mine = 2, ClaimRewards = 3, RiftRewards = 6, AchievementRewards = 10 }

internal static class Drops
{
    extension(Call call)
    {
        public void Drop(DropOutType type, IEnumerable<StructIDNum> items)
        {
            var drops = call.Reply<DropOut>("drop_out");
            drops.Type = (int)type;
            foreach (var item in items)
            {
                call.Award(item.ItemId, item.ItemNum);
                drops.ItemDrops.Add(item);
            }
        }
    }
}
