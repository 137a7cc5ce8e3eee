using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Now and then an airship lands beside the player and drops bombs: the first for nothing, the others for gems.</summary>
internal static class Airships
{
    /// <summary>The client has found a place for it.</summary>
    [ServerAction("airship_init")]
    public static void Land(Call call, int map_id, int x, int y)
    {
        var map = call.Map(map_id);
        var next = call.Get<AirshipInfo>("airship_info");
        call.Require(call.Tables.Find<MapConfig>(map_id)!.TakesAirships && next.AppearTime > 0 && next.AppearTime <= call.Now, "No airship is due here");
        call.Require(Find(map) == null, "One stands there already");

        var ship = map.Build(BuildingIds.Airship, new(x, y));
        call.Require(map.HasRoomFor(ship), $"It cannot land at {x}, {y}");
        // what is left for it to do
        ship.LeftCost = BombConfig.AirshipDrops;
        next.AppearTime = call.Now + call.Tables.Number("airship_time");
        call.Reply("airship_info", next);
    }

    [Hears]
    public static void OnEntered(Call call, Entered entered)
    {
        // one that has dropped something has flown away since
        if (!entered.IsAgain && entered.MapId != MapIds.Home && Find(call.Map(entered.MapId)) is { LeftCost: < BombConfig.AirshipDrops } gone)
            call.Map(entered.MapId).Remove(gone);

        if (call.Tables.Find<MapBuildingConfig>(BuildingIds.Airship) is not { } ship || call.Player.Level < ship.unlock.FirstOrDefault())
            return;
        var next = call.Get<AirshipInfo>("airship_info");
        if (next.AppearTime == 0)
            next.AppearTime = call.Now;
        call.Reply("airship_info", next);
    }

    public static bool Drops(BombConfig bomb) => bomb.id is BombConfig.AirshipDrop or BombConfig.LastAirshipDrop;

    extension(Call call)
    {
        public void PayAirship(PlayerMap map, BombConfig drop)
        {
            var ship = Find(map);
            call.Require(ship?.LeftCost > 0 && ship.LeftCost == 1 == (drop.id == BombConfig.LastAirshipDrop), "The airship does not drop that");
            if (ship.LeftCost < BombConfig.AirshipDrops)
                call.Take(drop.cost_id, drop.cost_num);
            // it is in the air: where it stood is not told again
            ship.LeftCost--;
        }
    }

    private static MapItem? Find(PlayerMap map) => map.Items.FirstOrDefault(it => it.ResourceId == BuildingIds.Airship);
}
