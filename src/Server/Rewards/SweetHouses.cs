using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// A house of sweets gives a turn of its wheel every few hours, and another one for an advert. After a turn its sweets stay where they are
/// until the player comes again.
/// </summary>
internal static class SweetHouses
{
    private const string Key = "candy_data_list";
    private const int Prizes = 1303;

    [Hears]
    public static void OnEntered(Call call, Entered entered)
    {
        if (!entered.IsAgain)
            foreach (var building in call.Map(entered.MapId).Items.Where(it => IsHouse(call, it))) LayOut(call, StateOf(call, entered.MapId, building), building.ResourceId);
        Tell(call, entered.MapId);
    }

    [Hears]
    public static void OnPlaced(Call call, Placed placed)
    {
        if (IsHouse(call, placed.Building)) Tell(call, placed.MapId);
    }

    /// <param name="ad_draw">1: the client says that an advert was watched.</param>
    [ServerAction("candy_draw")]
    public static void Draw(Call call, int map_id, int item_id, int ad_draw)
    {
        var building = call.Map(map_id).Reach(item_id, OBJECT_TYPE.BUILD);
        call.Require(IsHouse(call, building), $"{item_id} has no wheel");
        var house = StateOf(call, map_id, building);
        bool free = house.EndTime < call.ClientNow;
        call.Require(ad_draw == 0 ? free : !free && house.DrawCount == 1, "The wheel rests");
        (house.DrawCount, house.EndTime) = free ? (1, call.Now + call.Tables.Number("candy_house_time") * 60) : (2, house.EndTime);
        int slice = Random.Shared.Next(house.PoolItems.Count);
        var prize = house.PoolItems[slice];
        call.Award(prize.ItemId, prize.ItemNum);
        call.Reply("turn_table", new TurnTable { Cost = slice });
        Tell(call, map_id);
    }

    private static bool IsHouse(Call call, MapItem building) => building.Status == 0 && (BuildType?)call.Tables.Find<MapBuildingConfig>(building.ResourceId)?.type == BuildType.CandyHouse;

    private static CandyData StateOf(Call call, int mapId, MapItem building)
    {
        var house = call.Get<CandyData>($"{Key}.{mapId}.{building.ItemId}");
        (house.MapId, house.ItemId) = (mapId, building.ItemId);
        if (house.PoolItems.Count == 0) LayOut(call, house, building.ResourceId);
        return house;
    }

    private static void LayOut(Call call, CandyData house, int building)
    {
        house.PoolItems.Clear();
        StructIDNum[] sweets = [.. call.Tables.Find<OrderRewardConfig>(Prizes)!.Contents, .. call.PiecesFrom(building)];
        Random.Shared.Shuffle(sweets);
        house.PoolItems.AddRange(sweets);
    }

    /// <summary>Of all houses on a map: the client forgets those that are not named.</summary>
    private static void Tell(Call call, int mapId)
    {
        var told = call.Reply<CandyDataList>(Key).CandyDatas;
        told.Clear();
        told.AddRange(call.Map(mapId).Items.Where(it => IsHouse(call, it)).Select(it => StateOf(call, mapId, it)));
    }
}
