/*
 * Carries out the player's orders to put up, move, store and sell buildings on a PlayerMap. Build
 * and PlacePrize work at home alone and end in Put. Move, Store and Sell take whatever map
 * call.Map yields and begin with Lift, which picks out a building that may be edited; Store and
 * Sell then go through TakeUp. Other code hears of arriving buildings through Placed and of
 * leaving ones through TakenUp.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A building came to a map: bought, out of the bag, or as a prize.</summary>
/// <param name="IsNew">It has not come out of the bag.</param>
internal readonly record struct Placed(int MapId, MapItem Building, bool IsNew);

/// <summary>A building is about to leave its map, into the bag or for gold. Whoever keeps something in it refuses, or clears it away.</summary>
internal readonly record struct TakenUp(int MapId, MapItem Building);

/// <summary>The player arranges the island: puts up, moves, stores and sells.</summary>
internal static class Placing
{
    /// <summary>One from the bag costs nothing more.</summary>
    [ServerAction("build")]
    public static void Build(Call call, int map_id, int x, int y, int resource_id)
    {
        var map = call.Home(map_id);
        // One in the bag is used up first; only with none there does the player pay. Those
        // standing are counted before Put adds another, so the first of its kind is priced with 0.
        bool isNew = call.Count(resource_id) == 0;
        if (isNew)
            Buy(call, resource_id, map.Items.Count(it => it.ResourceType == (int)OBJECT_TYPE.BUILD && it.ResourceId == resource_id));
        else
            call.Take(resource_id, 1);
        Put(call, map, resource_id, new(x, y), isNew);
    }

    [ServerAction("prize_place")]
    public static void PlacePrize(Call call, int map_id, int x, int y, int prize_id)
    {
        var map = call.Home(map_id);
        var won = Put(call, map, call.TakePrize(prize_id), new(x, y));
        // nobody wins a building site
        if (call.Tables.Find<MapBuildingConfig>(won.ResourceId) is { IsBuiltInSteps: true }) Construction.Finish(call, map, won);
    }

    [ServerAction("move")]
    public static void Move(Call call, int map_id, int x, int y, int item_id, int rotate)
    {
        var map = call.Map(map_id);
        var building = Lift(call, map, item_id);
        // Keeping the present rotation passes even for a building that cannot be turned, so a
        // plain move needs no rotatable row.
        call.Require(
            rotate == building.Rotate || (rotate is 0 or 1 && call.Tables.Find<MapBuildingConfig>(building.ResourceId) is { rotatable: not 0 }),
            $"{building.ResourceId} cannot be turned");

        // HasRoomFor reads the place from the building itself, so the new one has to be set first.
        // It leaves that building out of the obstacles: a shift by one tile onto its own old
        // ground is allowed.
        building.X = x;
        building.Y = y;
        building.Rotate = rotate;
        call.Require(map.HasRoomFor(building), $"There is no room for {item_id} at {x},{y}");
        map.Change(building);
    }

    [ServerAction("pack_up")]
    public static void Store(Call call, int map_id, int item_id)
    {
        var map = call.Map(map_id);
        var building = Lift(call, map, item_id);
        call.Require(call.Tables.Find<MapBuildingConfig>(building.ResourceId) is { storable: not 0 }, $"{building.ResourceId} cannot be stored");

        TakeUp(call, map, building);
        call.Give(building.ResourceId, 1);
    }

    [ServerAction("sell_building")]
    public static void Sell(Call call, int map_id, int item_id)
    {
        var map = call.Map(map_id);
        var building = Lift(call, map, item_id);
        // A missing row counts as price 0, which the next check refuses.
        var price = call.Tables.Find<MapBuildingConfig>(building.ResourceId)?.sale_price ?? 0;
        call.Require(price > 0, $"Nobody buys {building.ResourceId}");

        TakeUp(call, map, building);
        call.Give(ItemIds.Gold, price);
    }

    private static PlayerMap Home(this Call call, int mapId)
    {
        call.Require(mapId == MapIds.Home, "One builds at home alone");
        return call.Map(mapId);
    }

    private static void Buy(Call call, int id, int standing)
    {
        var building = call.Tables.Find<MapBuildingConfig>(id);
        call.Require(building != null && BuildingShop.Sells(building, call.Player.Level, standing, call.Now), $"{id} is not for sale");
        call.Take(building.price_type, BuildingShop.Price(building, standing));
    }

    /// <summary>A building, or a chest.</summary>
    public static MapItem Put(Call call, PlayerMap map, int id, Cell at, bool isNew = true)
    {
        // The chest table decides first, so an id found in both tables becomes a chest, and for a
        // chest no Placed is raised.
        var chest = call.Tables.Find<MapChestConfig>(id);
        call.Require(chest != null || call.Tables.Find<MapBuildingConfig>(id) != null, $"{id} is nothing to put up");
        var placed = chest != null ? map.PutChest(chest, at) : map.Build(id, at);
        // By now the thing is on the map, but HasRoomFor does not count it as standing in its own
        // way.
        call.Require(map.HasRoomFor(placed), $"There is no room for {id} at {at}");
        if (chest == null)
            call.Happened(new Placed(map.Id, placed, isNew));
        return placed;
    }

    private static MapItem Lift(Call call, PlayerMap map, int itemId)
    {
        var building = map.Reach(itemId, OBJECT_TYPE.BUILD);
        call.Require(building.CanEdit, $"{itemId} stays where it is");
        return building;
    }

    private static void TakeUp(Call call, PlayerMap map, MapItem building)
    {
        // Announced before the removal, while the building is still among the map's items.
        call.Happened(new TakenUp(map.Id, building));
        map.Remove(building);
    }
}
