/*
 * Answers what happens to animals, wells, feed and yards on a map. The handlers make a new
 * AnimalFarm, whose constructor first lets all work up to now, so that checks and changes start
 * from the current state. Changes end with Tell, which goes on once more and sends the result;
 * only taking a building up leaves that out.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Animals and wells: what they have made is collected, and the rest of a cycle can be skipped.</summary>
internal static class Animals
{

    /// <summary>
    /// The farm is the owner's, while the reply goes to whoever is looking.
    /// </summary>
    [Hears]
    public static void OnShown(Call call, Shown shown) => new AnimalFarm(shown.Owner, shown.MapId).Tell(call);

    [Hears]
    public static void OnPlaced(Call call, Placed placed)
    {
        var row = call.Tables.Find<MapBuildingConfig>(placed.Building.ResourceId)!;
        // Filled before Look, because making the farm can already let animals eat from it, and a
        // trough whose LeftCost falls below 1 is removed.
        if (row.IsFeed)
            placed.Building.LeftCost = row.total_cost;
        Look(call, placed.MapId, row);
    }

    /// <summary>
    /// Making the farm lists a finished animal that is not in it yet, and a stored one of the same
    /// kind passes on its TotalProductNum.
    /// </summary>
    [Hears]
    public static void OnBuilt(Call call, Built built) => Look(call, built.MapId, call.Tables.Find<MapBuildingConfig>(built.Building.ResourceId)!);

    /// <summary>Nothing is carried away that carries something.</summary>
    [Hears]
    public static void OnTakenUp(Call call, TakenUp taken)
    {
        var building = taken.Building;
        if (building.Status > 0 || !Matters(call.Tables.Find<MapBuildingConfig>(building.ResourceId)!))
            return;
        // Made before the check, so that a cycle which has ended meanwhile counts as something to
        // give.
        var farm = new AnimalFarm(call, taken.MapId);
        var one = farm.Find(building.ItemId);
        // Yards keep eggs in Outputs, animals their finished cycles in ProductNum; either one
        // refuses the move.
        call.Require(building.Outputs is not { Length: > 0 } && one is not { ProductNum: > 0 }, $"{building.ItemId} has something to give first");
        if (one != null)
            farm.Remove(one, forGood: false);
    }

    /// <param name="claim_count">What the player has seen: what is newer waits for the next time.</param>
    [ServerAction("get_livestock_product")]
    public static void Collect(Call call, int item_id, int map_id, int claim_count)
    {
        var farm = new AnimalFarm(call, map_id);
        var one = farm.Reach(item_id);
        // With 3 ready and 2 seen, 2 are collected and 1 stays. A claim of zero or less is refused
        // below.
        var count = Math.Min(claim_count, one.ProductNum);
        call.Require(count > 0, $"{item_id} has nothing to give");

        // ProductNum counts cycles, not items: 2 cycles of 3 pieces give 6.
        one.ProductNum -= count;
        var products = farm.ProductsOf(one.ResourceId, count);
        // the icons over the others fly by themselves
        if (farm.KindOf(one.ResourceId).Kind == BuildType.AutoOutputCycle)
            call.Drop(DropOutType.Mine, [products]);
        else
            call.Give(products.ItemId, products.ItemNum);
        call.Happened(new Did(GoalKind.Collect, products.ItemId, products.ItemNum));
        farm.Tell(call);
    }

    [ServerAction("get_eggs")]
    public static void CollectEggs(Call call, int map_id, int item_id)
    {
        // Comes before the look into the yard, as it may lay more eggs there.
        var farm = new AnimalFarm(call, map_id);
        var yard = call.Map(map_id).Reach(item_id, OBJECT_TYPE.BUILD);
        call.Require(yard.Outputs is { Length: > 0 }, $"There are no eggs in {item_id}");

        // Outputs holds one building id for each laying: 5, 5, 7 gives two cycles of 5 and one of
        // 7.
        call.Collect(yard.Outputs.CountBy(hen => hen).Select(eggs => farm.ProductsOf(eggs.Key, eggs.Value)));
        // Emptied before Tell, so that hens find room in the yard when the farm goes on.
        yard.Outputs = null;
        farm.Tell(call);
    }

    /// <param name="cost_type">Gems or a mash.</param>
    [ServerAction("livestock_speed")]
    public static void Skip(Call call, int item_id, int cost_type, int map_id)
    {
        var farm = new AnimalFarm(call, map_id);
        var one = farm.Reach(item_id);
        var kind = farm.KindOf(one.ResourceId);
        var left = kind.EndOf(one) - call.Now;
        call.Require(left > 0, $"{item_id} has nothing to skip");

        // A mash offered for a well ends in the other branch, where anything but gems is refused.
        if (cost_type == ItemIds.WarmMash && kind.IsAnimal)
            call.Take(ItemIds.WarmMash, 1);
        else
        {
            var price = kind.PriceOf(left, call.Tables.Find<ItemConfig>(kind.Product));
            call.Require(cost_type == ItemIds.Gem && price > 0, $"{item_id} cannot be hurried with {cost_type}");
            call.Take(ItemIds.Gem, price);
        }
        // Moves the end of the cycle to now. GoOn accepts an end equal to now, so Tell can finish
        // the cycle at once.
        one.LastProductStartTime -= left;
        farm.Tell(call);
    }

    /// <summary>An animal that has given all leaves a chest.</summary>
    [ServerAction("livestock_receive_award")]
    public static void OpenGoldChest(Call call, int item_id, int map_id)
    {
        var farm = new AnimalFarm(call, map_id);
        var old = farm.Reach(item_id);
        call.Require(farm.KindOf(old.ResourceId).IsGoldChest(old), $"{item_id} is not old enough");

        call.Drop(DropOutType.Chest, call.Tables.Find<MapChestConfig>(call.Tables.Find<MapBuildingConfig>(old.ResourceId)!.TurnsInto)?.Contents ?? []);
        farm.Remove(old, forGood: true);
        // The building has to go as well, or the next farm would list it as a new animal.
        call.Map(map_id).Remove(call.Map(map_id).Reach(item_id, OBJECT_TYPE.BUILD));
        farm.Tell(call);
    }

    private static void Look(Call call, int mapId, MapBuildingConfig row)
    {
        if (Matters(row))
            new AnimalFarm(call, mapId).Tell(call);
    }

    /// <summary>Whether it is one of them, or something that they work with.</summary>
    private static bool Matters(MapBuildingConfig row) => Producer.Is(row) || row.IsFeed || row.type == (int)BuildType.PoultryYard;
}
