using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Things that turn into others: what was cleared, opened or finished may leave a building, a resource or a chest.</summary>
internal static class Transformations
{
    extension(Call call)
    {
        /// <summary>Lets the columns that many tables share come true: each thing of <c>change_id</c> becomes the one beside it in <c>change_to_id</c>.</summary>
        /// <param name="map">Where.</param>
        /// <param name="cause">What changes where no other is named. It may be gone already.</param>
        /// <param name="changeId">The rows of the things that change; 0 or none = the cause.</param>
        /// <param name="changeToId">What they become; 0 = nothing.</param>
        /// <param name="chestModelId">How those that become a chest look; 0 or none = as that chest always does.</param>
        public void Transform(PlayerMap map, MapItem cause, int[] changeId, int[] changeToId, int[] chestModelId)
        {
            for (var i = 0; i < changeToId.Length; i++)
            {
                var old = changeId.ElementAtOrDefault(i) is > 0 and var row ? map.Items.FirstOrDefault(it => it.ResourceId == row) : cause;
                if (changeToId[i] == 0 || old == null)
                    continue;
                if (map.Items.Contains(old))
                    map.Remove(old);
                var next = call.Put(map, changeToId[i], new(old.X, old.Y));
                next.CanEdit = old.CanEdit;
                next.Rotate = old.Rotate;
                if (next.ChestId != 0 && chestModelId.ElementAtOrDefault(i) is > 0 and var model)
                    next.ResourceId = model;
            }
        }

        private MapItem Put(PlayerMap map, int id, Cell at)
        {
            if (call.Tables.Find<MapBuildingConfig>(id) != null)
                return map.Build(id, at);
            return call.Tables.Find<MapChestConfig>(id) is { } chest ? map.PutChest(chest, at) : map.PutResource(call.Tables.Find<MapResourceConfig>(id)!, at);
        }
    }
}
