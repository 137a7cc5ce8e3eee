/*
 * Awards items and lists them in the drop_out reply, so the player is shown what was given;
 * Collect also reports each entry as a deed.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

internal static class Drops
{
    extension(Call call)
    {
        public void Drop(DropOutType type, IEnumerable<StructIDNum> items)
        {
            // A later drop in the same call adds to this reply's items but replaces its type.
            var drops = call.Reply<DropOut>("drop_out");
            drops.Type = (int)type;
            foreach (var item in items)
            {
                call.Award(item.ItemId, item.ItemNum);
                drops.ItemDrops.Add(item);
            }
        }

        /// <summary>What animals give, or falls out of something that was cleared.</summary>
        public void Collect(IEnumerable<StructIDNum> items)
        {
            // Copied because the items are walked twice; a lazy sequence would run again and might
            // yield other items.
            StructIDNum[] collected = [.. items];
            call.Drop(DropOutType.Mine, collected);
            foreach (var item in collected) call.Happened(new Did(GoalKind.Collect, item.ItemId, item.ItemNum));
        }
    }
}
