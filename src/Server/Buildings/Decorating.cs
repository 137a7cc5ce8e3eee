/*
 * Takes payment for a building's looks one after another, and turns the building into its
 * successor when the newest look has stayed long enough. Both actions go through `Find`, which
 * refuses a status that is not the building's present one, so a request for a look already passed
 * charges nothing. `Decorate` writes the waiting time that `Change` checks.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Buildings that are decorated look by look. When the last one has been enjoyed for a while, they can become something else.</summary>
internal static class Decorating
{
    /// <summary>Seconds for which a new look stays.</summary>
    private const int Enjoyed = 8 * Calendar.Hour;

    [Hears]
    public static void OnEntered(Call call, Entered _) => call.Reply("decorate_time_list", Times(call));

    [ServerAction("decorate")]
    public static void Decorate(Call call, int map_id, int item_id, int status)
    {
        var (map, building, row) = Find(call, map_id, item_id, status);
        call.Require(status > 0, $"{item_id} is decorated all over");
        call.Pay(row.CostOf(status));
        building.Status = row.After(status);
        map.Change(building);

        var times = Times(call).DecorateTimes;
        // One entry per kind of building, not per item, so decorating again starts the wait anew.
        // `StartTime` holds the end of the wait: a look paid at 1000 gives 1000 + 28800 = 29800,
        // and from 29800 on `Change` lets it pass.
        times.RemoveAll(it => it.ResourceId == row.id);
        times.Add(new DecorateTime { ResourceId = row.id, StartTime = call.Now + Enjoyed });
        call.Reply("decorate_time_list", Times(call));
    }

    [ServerAction("decorateChange")]
    public static void Change(Call call, int map_id, int item_id, int status)
    {
        var (map, building, row) = Find(call, map_id, item_id, status);
        var next = row.ChangeFrom(status);
        // Look 1 cannot change, nor can a look for which the row names no successor.
        call.Require(status != 1 && next != 0, $"{item_id} stays what it is");
        call.Require(!Times(call).DecorateTimes.Exists(it => it.ResourceId == row.id && it.StartTime > call.Now), $"{item_id} is still new");
        call.Transform(map, building, [], [next], []);
    }

    private static DecorateTimeList Times(Call call) => call.Get<DecorateTimeList>("decorate_time_list");

    private static (PlayerMap Map, MapItem Building, MapBuildingDecorateConfig Row) Find(Call call, int mapId, int itemId, int status)
    {
        var map = call.Map(mapId);
        var building = map.Reach(itemId, OBJECT_TYPE.BUILD);
        var row = call.Tables.Find<MapBuildingDecorateConfig>(building.ResourceId);
        call.Require(row != null && building.Status == status, $"{itemId} is not at look {status}");
        return (map, building, row);
    }
}
