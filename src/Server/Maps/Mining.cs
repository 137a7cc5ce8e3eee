using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A resource was cleared away.</summary>
internal readonly record struct Mined(int MapId, int ResourceId, int ItemId);

/// <summary>Clearing what grows and lies on a map, for energy. Each point of it is a point of experience.</summary>
internal static class Mining
{
    /// <param name="mine_power">The energy to spend. Too little leaves the rest of the work for another time.</param>
    [ServerAction("mine")]
    public static void Mine(Call call, int map_id, int item_id, int mine_power)
    {
        var map = call.Map(map_id);
        var target = call.Clearable(map, item_id);
        call.WorkOn(map, target, call.Work(mine_power, target.LeftCost));
    }

    extension(Call call)
    {
        /// <summary>A resource that can be cleared now.</summary>
        public MapItem Clearable(PlayerMap map, int itemId)
        {
            var target = map.Reach(itemId, OBJECT_TYPE.RESOURCE);
            call.Require(call.Tables.Find<MapResourceConfig>(target.ResourceId)!.mine_type != 0, $"{target.ResourceId} cannot be cleared");
            call.Require(map.GrowsUntil(itemId) <= call.Now, $"{itemId} has not grown back");
            return target;
        }

        /// <summary>Spends energy on something that takes so much of it.</summary>
        /// <returns>What was spent.</returns>
        public int Work(int power, int cost)
        {
            var spent = Math.Min(power, cost);
            call.Require(spent > 0 || cost == 0, "Nothing comes of nothing");
            call.Take(ItemIds.Energy, spent);
            call.Give(ItemIds.Exp, spent);
            return spent;
        }

        /// <summary>So much less is left to do. What is done is cleared away.</summary>
        public void WorkOn(PlayerMap map, MapItem target, int work)
        {
            target.LeftCost -= work;
            if (target.LeftCost > 0)
                map.Change(target);
            else
                Clear(call, map, target, call.Tables.Find<MapResourceConfig>(target.ResourceId)!);
        }

        /// <summary>What lies or grows there falls out of it.</summary>
        public void DropFrom(MapResourceConfig row) => call.Collect(row.output_id.Select((id, i) =>
            new StructIDNum { ItemId = id, ItemNum = Random.Shared.Next(row.output_num[i], Math.Max(row.output_num[i], row.output_num_upper[i]) + 1) }));

        /// <summary>As far as nothing but the thing itself, or the buildings that change with it, holds the fog.</summary>
        public void LiftFogAround(PlayerMap map, MapItem target, MapResourceConfig row)
        {
            if (row.unlock_fog > 0)
                map.OpenFog(target);
            foreach (var building in map.UnbuiltAmong(row.change_id))
                map.OpenFog(building);
        }

        /// <summary>It grows back, turns into something else, or is gone.</summary>
        public void TakeAway(PlayerMap map, MapItem target, MapResourceConfig row)
        {
            if (row.GrowsAgain)
            {
                target.LeftCost = row.cost;
                map.Regrow(target.ItemId, call.Now + row.repair_time);
                map.Change(target);
                return;
            }
            map.Remove(target);
            call.Transform(map, target, row.change_id, row.change_to_id, row.chest_model_id);
        }
    }

    private static void Clear(Call call, PlayerMap map, MapItem target, MapResourceConfig row)
    {
        call.DropFrom(row);
        call.LiftFogAround(map, target, row);
        call.Happened(new Mined(map.Id, target.ResourceId, target.ItemId));
        call.TakeAway(map, target, row);
    }
}
