/*
 * Runs the home island's fields and animals. Collect brings in what is ripe or laid, Think puts
 * missing troughs on the plan, Feed places those in store through the builder, and Sow fills free
 * fields, first for the plan and then for the stock. Collecting comes before sowing in a round,
 * since harvested fields are then free again. Hungry is the common measure behind Think and Feed.
 */
using Player;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>Fields and animals.</summary>
internal sealed class Farm(Session session, Builder builder)
{
    /// <summary>Pieces that a field gives.</summary>
    public const int Harvest = 4;

    /// <summary>Pieces of a crop in store; more would only cost seed.</summary>
    private const int Enough = 16;

    /// <summary>Meals that should be left when the player goes.</summary>
    private const int MealsForAnAnimal = 3;

    private Call Look => session.Look;

    private List<CropData> Crops => Look.Get<CropList>($"crop_list.{MapIds.Home}").CropDatas;

    /// <summary>
    /// Only buildings with Status 0 count. The query runs anew at each use, so loops that send
    /// requests copy it first.
    /// </summary>
    private IEnumerable<(MapItem Item, MapBuildingConfig Row)> Buildings =>
        Look.Map(MapIds.Home).Items.Where(static it => it is { ResourceType: (int)OBJECT_TYPE.BUILD, Status: 0 }).Select(it => (it, Look.Tables.Find<MapBuildingConfig>(it.ResourceId)!));

    public void Collect()
    {
        var fields = Buildings.Where(static it => it.Row.type == (int)BuildType.Plant).Select(static it => it.Item.ItemId).ToHashSet();
        // A ripe crop is left out when its field is not among the Status 0 buildings.
        int[] ripe = [.. Crops.Where(it => it.IsRipe(Look.Now) && fields.Contains(it.ItemId)).Select(static it => it.ItemId)];
        if (ripe.Length > 0) session.Do("harvest", ("map_id", MapIds.Home), ("item_id", ripe));

        var farm = new AnimalFarm(session.Glance(), MapIds.Home);
        foreach (var (item, row) in Buildings.Where(static it => Producer.Is(it.Row)).ToList())
        {
            var one = farm.Find(item.ItemId)!;
            // A gold chest goes before ordinary products, and a building gets at most one of the
            // two requests in a call.
            if (farm.KindOf(row.id).IsGoldChest(one)) session.Do("livestock_receive_award", ("map_id", MapIds.Home), ("item_id", item.ItemId));
            else if (one.ProductNum > 0) session.Do("get_livestock_product", ("map_id", MapIds.Home), ("item_id", item.ItemId), ("claim_count", one.ProductNum));
        }
        var map = session.Glance();
        // The object itself is dropped; only what its constructor does to this glance can matter
        // to the loop below, which reads Outputs from the same glance. A new glance is needed
        // because the loop above has sent requests.
        _ = new AnimalFarm(map, MapIds.Home);
        foreach (var yard in map.Map(MapIds.Home).Items.Where(static it => it.Outputs is { Length: > 0 }).ToList())
            session.Do("get_eggs", ("map_id", MapIds.Home), ("item_id", yard.ItemId));
    }

    /// <summary>Wants a trough for animals that will have eaten theirs before the player comes again.</summary>
    public void Think(Plan plan)
    {
        foreach (int feed in Hungry()) plan.Want(feed, 1);
    }

    public void Feed()
    {
        foreach (int feed in Hungry().Where(it => Look.Count(it) > 0).ToList()) builder.Put(feed);
    }

    /// <param name="plan">what is wanted</param>
    /// <param name="until">seconds until the player looks again</param>
    public void Sow(Plan plan, int until)
    {
        var busy = Crops.Where(static it => it.IsPlanted).Select(static it => it.ItemId).ToHashSet();
        var free = new Queue<int>(Buildings.Where(it => it.Row.type == (int)BuildType.Plant && !busy.Contains(it.Item.ItemId)).Select(static it => it.Item.ItemId));
        // Rounds up to whole fields of four pieces: 5 pieces take (5 + 3) / 4 = 2 fields, and 8
        // take 2 as well. The plan's order decides who gets fields when they run short.
        foreach (var (crop, count) in plan.Sow) SowOn(free, crop, (count + Harvest - 1) / Harvest);

        // what is left grows what there is least of
        int[] known = [.. Look.Tables.ItemIds.Where(it => Look.Tables.Find<ItemConfig>(it)!.unlock <= Look.Player.Level && Look.Tables.MakersOf(it).Any(static row => row.type == (int)BuildType.Plant)
            && Look.Tables.Find<ItemComposeConfig>(it)!.cost_time <= until)];
        // Tops up the scarcest crop two fields at a time. Growing fields count as four pieces, so
        // 4 in store and 2 fields make 12, and two more fields make 20, which is enough. If gold
        // does not reach for the scarcest, the loop ends.
        while (free.Count > 0 && known.Length > 0 && known.MinBy(Stock) is var rarest && Stock(rarest) < Enough && SowOn(free, rarest, 2)) { }

        int Stock(int crop) => Look.Count(crop) + Crops.Count(it => it.CropId == crop) * Harvest;
    }

    private bool SowOn(Queue<int> free, int crop, int fields)
    {
        int price = Look.Tables.Find<ItemComposeConfig>(crop)!.cost_num[0];
        // The tightest of three limits wins: 5 fields wanted, 3 free and 50 gold at a price of 20
        // give 2. The queue is shared by all calls within one Sow, so a field taken here is not
        // offered twice.
        fields = Math.Min(Math.Min(fields, free.Count), Look.Count(ItemIds.Gold) / price);
        return fields > 0 && session.Do("seed", ("map_id", MapIds.Home), ("crop_id", crop), ("item_id", Enumerable.Range(0, fields).Select(_ => free.Dequeue()).ToArray()));
    }

    private IEnumerable<int> Hungry()
    {
        var look = session.Glance();
        var farm = new AnimalFarm(look, MapIds.Home);
        var buildings = look.Map(MapIds.Home).Items.Where(static it => it is { ResourceType: (int)OBJECT_TYPE.BUILD, Status: 0 }).ToList();
        // Groups animals by feed, whose id is also the ResourceId of its trough. Four animals need
        // 12 meals, so troughs with 11 left in all make that feed hungry.
        return buildings.Select(it => look.Tables.Find<MapBuildingConfig>(it.ResourceId)!).Where(static it => it.IsAnimal).CountBy(it => farm.KindOf(it.id).Feed)
            .Where(it => buildings.Where(trough => trough.ResourceId == it.Key).Sum(static trough => trough.LeftCost) < it.Value * MealsForAnAnimal).Select(static it => it.Key);
    }
}
