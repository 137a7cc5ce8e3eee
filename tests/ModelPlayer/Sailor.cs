/*
 * Runs the pier at home in two steps that share no state of their own: Think reserves goods in the
 * plan, and Sail posts the actions. Sail opens islands first, then buys berths, then claims and
 * sends out ships, so that new islands and ships are already of use in the same call. Both do
 * nothing while the pier does not stand.
 */
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>Sends the boats of the pier as far as they may go, and takes what drifts by.</summary>
internal sealed class Sailor(Session session)
{
    private Call Look => session.Look;

    private Player.Pier Pier => Look.Get<Player.Pier>(Server.Pier.Key);

    private IEnumerable<IslandConfig> Closed => Look.Tables.All<IslandConfig>().Where(it => it.unlock_level <= Look.Player.Level && !Look.IsIslandOpen(it.id));

    public void Think(Plan plan)
    {
        if (!Look.StandsAtHome(Trips.Pier)) return;
        // Reserves the cost of the first closed island only, so the goods for later ones stay free
        // for other uses.
        foreach (var cost in Closed.Take(1).SelectMany(static it => it.unlock_cost)) plan.Keep(cost.id, cost.num);
    }

    public void Sail()
    {
        if (!Look.StandsAtHome(Trips.Pier)) return;
        // An Id of 0 means that the pier has not been asked for yet. This has to come before the
        // next line, which copies the Id into the field that all later calls send.
        if (Pier.Id == 0) session.Do("pier_info", ("item_id", Look.Map(MapIds.Home).Items.First(static it => it.ResourceId == Trips.Pier).ItemId));
        (string, object) pier = ("pier_id", Pier.Id);

        while (Closed.FirstOrDefault(it => it.unlock_cost.TrueForAll(cost => Look.Count(cost.id) >= cost.num)) is { } next) session.Do("pier_unlock_island", pier, ("island_config_id", next.id));
        // The number of ships is also the index of the next berth: with 2 ships, unlock[2] and
        // price[2] decide.
        var boat = Look.Tables.Find<MapBuildingConfig>(IslandConfigEx.ship_id)!;
        while (Pier.Ships.Count is var berth && berth < boat.unlock.Length && boat.unlock[berth] <= Look.Player.Level && boat.price[berth] <= Look.Count(ItemIds.Gold)) session.Do("pier_unlock_ship", pier);

        // The ids are copied first and each ship is found again by its id, since every action
        // replaces the snapshot. A ship claimed here can therefore be idle, and sent out again, in
        // the same pass.
        foreach (int id in Pier.Ships.Select(static it => it.Id).ToList())
        {
            (string, object) ship = ("ship_id", id);
            if (Pier.Ships.Find(it => it.Id == id)!.IsBack(Look.Now)) session.Do("pier_claim", pier, ship);
            // Takes the last open island in table order whose gold cost can be paid. The
            // comparison is strict, so at least one worker stays idle.
            if (Pier.Ships.Find(it => it.Id == id)!.IsIdle && Look.IdleWorkers() > boat.worker_num && Look.Tables.All<IslandConfig>().LastOrDefault(it => Look.IsIslandOpen(it.id) && it.gold_cost <= Look.Count(ItemIds.Gold)) is { } island)
                session.Do("pier_transport", pier, ship, ("island_config_id", island.id));
        }
        // Only chests whose row lists no cost are taken.
        foreach (int chest in Pier.Chests.Where(it => Look.Tables.Find<IslandChestConfig>(it.ConfigId) is { cost.Count: 0 } row && it.Drifts(row, Look.Now)).Select(static it => it.Id).ToList())
            session.Do("pier_claim_chest", pier, ("chest_id", chest), ("c", 0));
    }
}
