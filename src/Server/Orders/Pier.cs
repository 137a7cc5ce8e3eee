/*
 * Runs the boats of a player's pier: opening islands, buying boats, sending them off, cutting a
 * trip short and unloading. All of it works on one stored pier object per player, reached through
 * Kept. Show has to come first, because it records the number of the pier building, which PierOf
 * then demands from each later action. A boat goes from idle to away in Send, is back once its
 * finish time is reached, and Unload puts an idle one in its place. Replies after a change carry
 * just the changed part.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Boats sail from the pier to the islands, and bring things back.</summary>
internal static class Pier
{
    public const string Key = "pier";

    /// <summary>The crews that are away are missed before anybody has looked at the pier.</summary>
    [Hears]
    public static void OnLogin(Call call, LoggedIn deed)
    {
        // Filling comes before the check below, since it sets the pier's Id and so lets a new
        // player get the reply at this same login.
        if (deed.IsNew && call.Options.Plenty) FillBerths(call);
        // The Id stays 0 until Show or FillBerths has set it, so nothing is sent for a pier that
        // was never opened.
        if (call.Kept.Id != 0) call.Reply(Key, call.Kept);
    }

    /// <summary>Guests see the boats of their host.</summary>
    [Hears]
    public static void OnShown(Call call, Shown shown)
    {
        if (shown.IsVisit) call.Reply("npc_pier", shown.Owner.Kept);
    }

    [Hears]
    public static void OnAdvertSought(Call call, AdvertSought sought)
    {
        // Idle boats are passed on too, and the finish time goes along with each.
        foreach (var boat in call.Kept.Ships) sought.Add(AdsUIType.Island, boat.Id, boat.FinishTime);
    }

    /// <param name="item_id">the building</param>
    [ServerAction("pier_info")]
    public static void Show(Call call, int item_id)
    {
        call.Require(call.Map(MapIds.Home).Items.Any(it => it.ItemId == item_id && it is { ResourceId: Trips.Pier, Status: 0 }), $"{item_id} is no finished pier");
        call.Kept.Id = item_id;
        // New chests must be in the pier before it is sent, or the client would not see them yet.
        SeaChests.LetDrift(call, call.Kept);
        call.Reply(Key, call.Kept);
    }

    [ServerAction("pier_unlock_island")]
    public static void OpenIsland(Call call, int pier_id, int island_config_id)
    {
        var (pier, island) = (call.PierOf(pier_id), call.Tables.Find<IslandConfig>(island_config_id));
        // The null check stands first, so an unknown island is refused before its level is read.
        call.Require(island != null && call.Player.Level >= island.unlock_level && !call.IsIslandOpen(island.id), $"Island {island_config_id} cannot be opened now");
        foreach (var cost in island.unlock_cost) call.Take(cost.id, cost.num);
        pier.Islands = [.. pier.Islands ?? [], island.id];
        call.Reply(Key, new Player.Pier { Id = pier.Id, Islands = pier.Islands });
    }

    /// <summary>Buys the next boat.</summary>
    [ServerAction("pier_unlock_ship")]
    public static void AddBoat(Call call, int pier_id)
    {
        var (pier, row) = (call.PierOf(pier_id), call.Boat);
        int berth = pier.Ships.Count;
        // The number of boats is also the index of the next one: with two boats, unlock[2] and
        // price[2] apply and the new boat gets Id 3. The price list must therefore be as long as
        // the unlock list.
        call.Require(berth < row.unlock.Length && call.Player.Level >= row.unlock[berth], $"There is no berth {berth + 1} yet");
        call.Take(row.price_type, row.price[berth]);
        pier.Ships.Add(new PierShip { Id = berth + 1 });
        call.Tell(pier, pier.Ships[berth]);
    }

    /// <param name="addition_item_id">what makes its luck better; 0 = nothing</param>
    [ServerAction("pier_transport")]
    public static void Send(Call call, int pier_id, int ship_id, int island_config_id, int addition_item_id = 0)
    {
        var pier = call.PierOf(pier_id);
        var boat = call.BoatOf(pier, ship_id);
        call.Require(boat.IsIdle && call.IsIslandOpen(island_config_id) && call.IdleWorkers() >= call.Boat.worker_num, $"Boat {ship_id} cannot leave for {island_config_id}");
        var island = call.Tables.Find<IslandConfig>(island_config_id)!;
        call.Take(ItemIds.Gold, island.gold_cost);
        if (addition_item_id != 0)
        {
            call.Require(island.probability_add.Contains(addition_item_id), $"{addition_item_id} is of no use there");
            call.Take(addition_item_id, 1);
        }
        boat.IslandConfigId = island.id;
        boat.StartTime = call.Now;
        // Without an academy record for the island the factor is 1, which leaves the trip at its
        // plain length.
        boat.FinishTime = call.Now + Trips.TimeTo(island, call.AcademyOf(island.id)?.TripTimeFactor(call.Tables.Find<AcademyConfig>(island.id)) ?? 1);
        boat.AdditionItemId = addition_item_id;
        // Noted at departure, because Cargo goes by this mark and not by the buffs that run when
        // the boat is unloaded.
        boat.BuffStatus = Buffs.OutputFactor(call.RunningBuffs, call.Tables.Find<LaboratoryConfig>, Trips.Pier) == 1 ? 0 : 1;
        call.Happened(new Did(GoalKind.Sail, Trips.Pier, Group: island.id));
        call.Tell(pier, boat);
    }

    /// <param name="status">1 = an advert pays</param>
    /// <param name="cost_id">the item that pays; 0 = gems do</param>
    [ServerAction("pier_speed")]
    public static void BringBack(Call call, int pier_id, int ship_id, int status, int cost_id = 0, int ad_id = 0)
    {
        var pier = call.PierOf(pier_id);
        var boat = call.BoatOf(pier, ship_id);
        call.Require(boat.IsAway(call.Now), $"Boat {ship_id} is not away");
        // Payment comes before the finish time is moved, as the price in gems is worked out from
        // the trip as it still stands.
        call.PayToSkip(boat.GemsToSkip(call.Tables.Find<IslandConfig>(boat.IslandConfigId)!, call.Now), status, cost_id, ad_id, AdsUIType.Island, ship_id);
        boat.FinishTime = call.Now;
        call.Tell(pier, boat);
    }

    [ServerAction("pier_claim")]
    public static void Unload(Call call, int pier_id, int ship_id)
    {
        var pier = call.PierOf(pier_id);
        var boat = call.BoatOf(pier, ship_id);
        call.Require(boat.IsBack(call.ClientNow), $"Boat {ship_id} has brought nothing");
        var unloaded = new PierShip { Id = boat.Id };
        // Cargo rolls its dice anew whenever it is enumerated. Copying it once into this list
        // makes what is awarded and what is shown the same.
        unloaded.Rewards.AddRange(call.Cargo(boat));
        // Rewards of zero stay in the reply but are not awarded.
        foreach (var reward in unloaded.Rewards.Where(static it => it.ItemNum > 0)) call.Award(reward.ItemId, reward.ItemNum);
        // A fresh boat with the same Id takes the same place in the list, so the trip cannot be
        // claimed twice and the berth numbers hold.
        pier.Ships[pier.Ships.IndexOf(boat)] = new PierShip { Id = boat.Id };
        call.Tell(pier, unloaded);
    }

    /// <summary>For who only looks at the windows: one boat at the pier, one away, one back.</summary>
    private static void FillBerths(Call call)
    {
        (call.Kept.Id, call.Kept.Islands) = (1, [1, 2]);
        // Both trips go to islands opened just above. This one began an hour ago and has two hours
        // left, while the next ends right now.
        call.Kept.Ships.Add(new PierShip { Id = 1, IslandConfigId = 2, StartTime = call.Now - Calendar.Hour, FinishTime = call.Now + 2 * Calendar.Hour, AdditionItemId = 10550 });
        call.Kept.Ships.Add(new PierShip { Id = 2, IslandConfigId = 1, StartTime = call.Now - Calendar.Hour, FinishTime = call.Now, AdditionItemId = 10552 });
        call.Kept.Ships.Add(new PierShip { Id = 3 });
    }

    extension(Call call)
    {
        /// <summary>Workers who row.</summary>
        public int CrewsAway => call.Kept.Ships.Count(it => it.IsAway(call.Now)) * (call.Boat.worker_num);

        /// <param name="target">an island; 0 or the pier = any</param>
        public int BoatsAwayTo(int target) =>
            call.Kept.Ships.Count(it => !it.IsIdle && new Did(GoalKind.Sail, Trips.Pier, Group: it.IslandConfigId).IsAbout(target));

        // The list of islands is null until one has been opened, which counts as closed.
        public bool IsIslandOpen(int island) => call.Kept.Islands?.Contains(island) == true;

        /// <summary>The pier under the number that the client has for it.</summary>
        public Player.Pier PierOf(int id)
        {
            call.Require(id != 0 && call.Kept.Id == id && call.StandsAtHome(Trips.Pier), $"There is no pier {id}");
            return call.Kept;
        }

        private MapBuildingConfig Boat => call.Tables.Find<MapBuildingConfig>(IslandConfigEx.ship_id)!;

        // Callers change this object in place and store nothing afterwards, so they rely on
        // getting the same one each time.
        private Player.Pier Kept => call.Get<Player.Pier>(Key);

        private PierShip BoatOf(Player.Pier pier, int id)
        {
            var boat = pier.Ships.Find(it => it.Id == id);
            call.Require(boat != null, $"There is no boat {id}");
            return boat;
        }

        // Sends a pier that holds this one boat, not the whole list.
        private void Tell(Player.Pier pier, PierShip changed) => call.Reply(Key, new Player.Pier { Id = pier.Id, Ships = { changed } });

        /// <summary>What the laboratory makes of the luck that a boat takes along.</summary>
        private float LaboratoryLuck => call.Tables.All<LaboratoryConfig>()
            .Where(static it => (BuffType)it.type == BuffType.OutputBonus && it.target.Contains(Trips.Pier)).Aggregate(1f, static (all, it) => all * it.Factor);

        private IEnumerable<StructIDNum> Cargo(PierShip boat)
        {
            var island = call.Tables.Find<IslandConfig>(boat.IslandConfigId)!;
            int academy = call.AcademyOf(island.id)?.Worth(AcademyUpgrade.PierRare, call.Tables.Find<AcademyConfig>(island.id)) ?? 0;
            int[] odds = Trips.OddsAt(island, academy, call.Tables.Find<ItemExProbabilityUpConfig>(boat.AdditionItemId), boat.BuffStatus == 1 ? call.LaboratoryLuck : 1);
            // One roll for each chance: 30 wins on 0 to 29, 0 never wins and 100 always does.
            // Rolls match the island's rewards by index, so there must be at least as many chances
            // as rewards.
            bool[] lucky = [.. odds.Select(static it => Random.Shared.Next(100) < it)];
            foreach (var (i, reward) in island.reward.Index())
                yield return new StructIDNum { ItemId = reward.id, ItemNum = lucky[i] ? Random.Shared.Next(reward.num_min, reward.num_max + 1) : reward.defalut_num };
            // The last roll decides on the extra box, which is left out when the island's drop
            // list has no row.
            if (lucky[^1] && call.Tables.Find<OrderRewardConfig>(island.reward_drop_list) is { } box)
                foreach (var extra in box.Contents) yield return extra;
        }
    }
}
