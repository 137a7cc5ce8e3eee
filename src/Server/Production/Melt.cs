/*
 * Feeds furnaces one ingredient at a time and hands out the product when enough has melted. Each
 * feeding needs a pass that has cooled down, and Cool frees one for a price. The furnaces of a map
 * lie in one stored list, where Feed adds an entry when a furnace is first used. After a change
 * Tell sends just that furnace, while Show sends the map's whole list.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The furnaces: food becomes energy in them, and ore metal.</summary>
internal static class Melt
{
    [ServerAction("get_melt_list")]
    public static void Show(Call call, int map_id) => Tell(call, map_id, call.FurnacesOf(map_id));

    /// <param name="ingredients_id">One piece of it is put in.</param>
    [ServerAction("melt")]
    public static void Feed(Call call, int map_id, int item_id, int ingredients_id)
    {
        var row = call.RowOfFurnace(map_id, item_id);
        call.Require(row.melt_from.Contains(ingredients_id), $"{ingredients_id} does not melt in {item_id}");
        var furnaces = call.FurnacesOf(map_id);
        var furnace = furnaces.Find(it => it.ItemId == item_id);
        if (furnace == null)
            furnaces.Add(furnace = Melting.New(item_id));
        // One moment serves both the check and the feeding, so the pass found free here is still
        // free there.
        var now = call.ClientNow;
        call.Require(Enumerable.Range(0, Melting.Passes).Any(pass => furnace.IsFree(pass, now)), $"{item_id} cools down");

        call.Take(ingredients_id, 1);
        var full = furnace.Feed(call.Tables.Find<ItemConfig>(ingredients_id)!.energy_value, row.melt_point, now, call.Now + row.melt_cd);
        if (full > 0)
        {
            // With full at 2 and compose_item_num[0] at 3, the player gets 6 pieces, but the goal
            // counts 2.
            call.Give(row.compose_item_id[0], full * row.compose_item_num[0]);
            // a meal counts once, however much energy there is in it
            call.Happened(new Did(GoalKind.Make, row.compose_item_id[0], full));
        }
        Tell(call, map_id, [furnace]);
    }

    /// <param name="queue_id">The pass that ice cools down at once, from 1.</param>
    [ServerAction("melt_speed")]
    public static void Cool(Call call, int map_id, int item_id, int queue_id)
    {
        // Called for its checks alone: the item must be a furnace within reach.
        call.RowOfFurnace(map_id, item_id);
        var furnace = call.FurnacesOf(map_id).Find(it => it.ItemId == item_id);
        // The client counts passes from 1, IsFree from 0. A furnace that was never fed is null
        // here, and null == false is false, so it is refused and the code below has a furnace to
        // cool.
        call.Require(queue_id is >= 1 and <= Melting.Passes && furnace?.IsFree(queue_id - 1, call.Now) == false, $"Pass {queue_id} of {item_id} is cool");
        call.Require(call.Player.Level >= Melting.IceLevel, "Ice is for higher levels");

        // The amount comes from the same number that Research.Finish uses, so changing it changes
        // both prices.
        call.Take(call.Tables.Number("melt_cool_speed_id"), call.Tables.Number("build_cool_speed_num"));
        furnace.Cool(queue_id - 1, call.Now);
        Tell(call, map_id, [furnace]);
    }

    private static void Tell(Call call, int mapId, List<MeltItem> furnaces)
    {
        var told = call.Reply<MeltList>("melt_list");
        told.MapId = mapId;
        told.MeltItems.AddRange(furnaces);
    }

    extension(Call call)
    {
        private List<MeltItem> FurnacesOf(int mapId) => call.Get<MeltList>($"melt_list.{mapId}").MeltItems;

        private MapBuildingConfig RowOfFurnace(int mapId, int itemId)
        {
            var building = call.Map(mapId).Reach(itemId, OBJECT_TYPE.BUILD);
            var row = call.Tables.Find<MapBuildingConfig>(building.ResourceId)!;
            call.Require(building.Status == 0 && row.type == (int)BuildType.Melt, $"{itemId} is no furnace");
            return row;
        }
    }
}
