/*
 * Plays the maps that running events open. Visit drives the rest: on a map it clears with a share
 * of the energy, draws at the wheels, buys at the stall and then gives to the shared lantern, and
 * where a return template exists it claims targets and spends at that shop too, before going home.
 * The steps lean on their order, since clearing may bring in what wheels and stall cost, and the
 * lantern gets something only once the stall has nothing left.
 */
using Player;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>Visits the islands that events bring, the Lantern Fair and the Sandbar, with a part of the energy.</summary>
internal sealed class Fairgoer(Session session, Explorer explorer)
{
    /// <summary>One part in so many of the energy is for the event.</summary>
    private const int Share = 3;

    /// <summary>
    /// Asks the session anew at each use, so a check made after a request sees whatever the session
    /// holds by then.
    /// </summary>
    private Call Look => session.Look;

    public void Visit()
    {
        // An event whose map_id has no map row drops out here. The list is complete before the
        // first trip, because the requests in the body may change what is being enumerated.
        foreach (int map in Look.RunningEvents.Select(static it => it.Event.map_id).Where(it => Look.Tables.Find<MapConfig>(it) is { } row
            && (MapType)row.type is MapType.LIMITED or MapType.ACTIVITY && row.unlock <= Look.Player.Level && Look.IsMapOpen(it)).ToList())
        {
            session.GoTo(map);
            // The share is taken from what is left at that moment: with 90 energy the first map
            // gets 30 and, if that is all spent, the second gets 20.
            explorer.ClearOn(map, Look.Count(ItemIds.Energy) / Share);
            Turn(map);
            // Buy runs first, as the argument of Light, and its answer decides whether anything
            // goes to the lantern.
            Light(map, gives: Buy(map));
            if (Look.Tables.Find<RetroActivityTemplateConfig>(map) is { } again) Return(again);
        }
        session.GoTo(MapIds.Home);
    }

    /// <summary>Who has been there before is paid for targets, too, and has another shop for that.</summary>
    private void Return(RetroActivityTemplateConfig again)
    {
        var run = Look.RunOn(again.id)!.Value;
        var row = Look.Tables.Find<RetroTaskConfig>(again.id)!;
        (string, object) map = ("map_id", again.id);
        // One request for one target, with type 0; the last prize goes by type 1 and task_id 0.
        // Targets() reads the list again afterwards, so CanClaimLast judges by the state after
        // these claims.
        foreach (int target in Targets().RetroTasks.Where(row.CanClaim).Select(static it => it.TaskId).ToList()) session.Do("retro_claim", map, ("task_id", target), ("type", 0));
        if (row.CanClaimLast(Targets())) session.Do("retro_claim", map, ("task_id", 0), ("type", 1));
        // Unlike Buy, this skips what is sold out or too dear and takes the first row that fits.
        // When none fits, the default tuple has a null Row, which ends the loop, as does a refused
        // purchase.
        while (Look.Get<RetroShopList>(run, "retro_shop_list").RetroShops.Select(it => (it.ItemNum, Row: Look.Tables.Find<RetroShopItemConfig>(it.ItemId)!))
                .FirstOrDefault(it => it.ItemNum < it.Row.buy_count && it.Row.cost_num <= Look.Count(again.currency_id)).Row is { } offer
            && session.Do("retro_buy", ("id", offer.id))) { }

        Player.RetroTaskList Targets() => Look.Get<Player.RetroTaskList>(run, "retro_task_list");
    }

    private void Turn(int map)
    {
        foreach (var (wheel, row) in InReach(map, static it => (BuildType)it.type == BuildType.Lottery))
        {
            while (Look.Count(row.turntable_cost_item) >= row.turntable_cost_count && session.Do("draw", ("map_id", map), ("item_id", wheel.ItemId))) { }
        }
    }

    /// <summary>Buys at the stall from the top of its list.</summary>
    /// <returns>whether nothing is left there</returns>
    private bool Buy(int map)
    {
        // Without a stall in reach the answer is false, so Light gives nothing.
        if (InReach(map, static it => it.id == BuildingIds.FairStall).Count == 0) return false;
        while (Offers(map).FirstOrDefault() is { } offer)
        {
            // Stops at the first offer it cannot pay instead of trying a cheaper one, so the
            // currency is saved for the top of the list.
            if (Look.Count(offer.cost_id) < offer.cost_num || !session.Do("activity_shop_exchange", ("id", offer.id))) return false;
        }
        return true;
    }

    private IEnumerable<ActivityShopItemConfig> Offers(int map)
    {
        // An item without an entry here counts as bought zero times; with a buy_count of 3 it is
        // offered until ItemNum is 3.
        var bought = Look.Get<ActivityShopExchangeInfo>(Look.RunOn(map)!.Value, "activity_shop_exchange_info").ExchangeItems;
        return Look.Tables.All<ActivityShopItemConfig>().Where(it => it.map_id == map && (bought.Find(known => known.ItemId == it.id)?.ItemNum ?? 0) < it.buy_count);
    }

    /// <summary>Brings what the stall no longer takes to the lantern of all, which thanks everybody for each step.</summary>
    private void Light(int map, bool gives)
    {
        foreach (var (lantern, _) in InReach(map, it => Look.Tables.Find<GloballySharedResourceConfig>(it.id) != null))
        {
            var row = Look.Tables.Find<GloballySharedResourceConfig>(lantern.ResourceId)!;
            session.Do("globally_polling", ("map_id", map));
            // The last entry of cost_num is the ceiling: nothing more is given once progress has
            // reached it.
            while (gives && Look.Count(row.cost_id) > 0 && SharedBuildings.ProgressOf(Look, StateOf(map, lantern)) < row.cost_num[^1]
                && session.Do("globally_upgrade", ("map_id", map), ("item_id", lantern.ItemId))) { }
            // Steps count from 0, so stage 3 allows claims for 0, 1 and 2. A missing ClaimedIndexs
            // list means that none is claimed yet.
            for (int step = 0; step < row.StageAt(SharedBuildings.ProgressOf(Look, StateOf(map, lantern))); step++)
            {
                if (StateOf(map, lantern).ClaimedIndexs?.Contains(step) != true) session.Do("globally_claim", ("map_id", map), ("item_id", lantern.ItemId), ("index", step));
            }
        }
    }

    private GloballyResource StateOf(int map, MapItem building) =>
        Look.Get<GloballyResourceList>(map, "globally_resource_list").GloballyResources.Find(it => it.ItemId == building.ItemId)!;

    /// <summary>
    /// Returns a finished list, so callers can send requests while they walk through it.
    /// </summary>
    private List<(MapItem Item, MapBuildingConfig Row)> InReach(int map, Func<MapBuildingConfig, bool> isSought) =>
        [.. Look.Map(map).Items.Where(static it => it.ResourceType == (int)OBJECT_TYPE.BUILD).Select(it => (Item: it, Row: Look.Tables.Find<MapBuildingConfig>(it.ResourceId)!))
            .Where(it => isSought(it.Row) && Look.Map(map).IsInReach(it.Item))];
}
