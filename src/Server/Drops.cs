using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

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
