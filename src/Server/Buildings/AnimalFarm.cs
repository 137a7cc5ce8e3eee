using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// The animals and wells of one map, as far as they have come by now, with what they live on. Nobody counts while nobody looks:
/// whoever asks for it brings it up to date.
/// </summary>
internal sealed class AnimalFarm : IFarm
{
    private readonly Call call;
    private readonly PlayerMap map;
    private readonly List<LivestockData> animals, stored;

    public AnimalFarm(Call call, int mapId)
    {
        this.call = call;
        map = call.Map(mapId);
        animals = call.Get<LivestockDataList>($"livestock_data_list.{mapId}").LivestockDatas;
        stored = call.Get<LivestockDataList>("livestock_stored").LivestockDatas;
        Settle();
        GoOn();
    }

    /// <summary>Finished ones, the oldest first.</summary>
    private IEnumerable<(MapItem Item, MapBuildingConfig Row)> Buildings =>
        from item in map.FinishedBuildings
        let row = call.Tables.Find<MapBuildingConfig>(item.ResourceId)
        where row != null
        orderby item.ItemId
        select (item, row);

    private IEnumerable<MapItem> Yards => Buildings.Where(it => it.Row.type == (int)BuildType.PoultryYard).Select(it => it.Item);

    private IEnumerable<MapItem> Feed => Buildings.Where(it => it.Row.IsFeed).Select(it => it.Item);

    public LivestockData? Find(int itemId) => animals.Find(it => it.ItemId == itemId);

    /// <summary>The one that the player wants to do something with.</summary>
    public LivestockData Reach(int itemId)
    {
        map.Reach(itemId, OBJECT_TYPE.BUILD);
        var found = Find(itemId);
        call.Require(found != null, $"{itemId} does not give anything by itself");
        return found;
    }

    public Producer KindOf(int building)
    {
        var row = call.Tables.Find<MapBuildingConfig>(building)!;
        var product = row.compose_item_id.FirstOrDefault();
        return new Producer(row, call.Tables.Find<ItemComposeConfig>(product), call.Tables.Find<ItemComposeAutoConfig>(product));
    }

    /// <summary>What so many cycles bring.</summary>
    public StructIDNum ProductsOf(int building, int cycles)
    {
        var kind = KindOf(building);
        var pieces = Growth.PiecesOf(kind.ProductsOfACycle, Buffs.OutputFactor(call.RunningBuffs, call.Tables.Find<LaboratoryConfig>, building));
        return new StructIDNum { ItemId = kind.Product, ItemNum = pieces * cycles };
    }

    /// <summary>It has left the map. In the bag it grows no younger.</summary>
    public void Remove(LivestockData one, bool forGood)
    {
        animals.Remove(one);
        if (!forGood)
            stored.Add(one);
    }

    /// <summary>Goes on with what has changed meanwhile. The client counts on by itself, so it hears of all that its count depends on.</summary>
    public void Tell(Call whom)
    {
        GoOn();
        whom.Reply<LivestockDataList>("livestock_data_list").LivestockDatas.AddRange(animals);
        foreach (var item in Feed.Concat(Yards).ToList())
            map.Change(item);
    }

    bool IFarm.Eat(int feed)
    {
        if (Feed.FirstOrDefault(it => it.ResourceId == feed) is not { } trough)
            return false;
        if (--trough.LeftCost < 1)
            map.Remove(trough);
        return true;
    }

    bool IFarm.Lay(int hen)
    {
        if (Yards.FirstOrDefault(it => (it.Outputs?.Length ?? 0) < Producer.YardRoom) is not { } yard)
            return false;
        yard.Outputs = [.. yard.Outputs ?? [], hen];
        return true;
    }

    /// <summary>Those who are new on the map.</summary>
    private void Settle()
    {
        foreach (var (item, _) in Buildings.Where(it => Producer.Is(it.Row) && !animals.Exists(one => one.ItemId == it.Item.ItemId)))
        {
            var old = stored.Find(it => it.ResourceId == item.ResourceId);
            if (old != null)
                stored.Remove(old);
            animals.Add(new LivestockData { ItemId = item.ItemId, ResourceId = item.ResourceId, TotalProductNum = old?.TotalProductNum ?? 0 });
        }
    }

    /// <summary>Lets all work up to now. Who ends a cycle first eats first.</summary>
    private void GoOn()
    {
        var working = new PriorityQueue<LivestockData, (int End, int ItemId)>();
        foreach (var one in animals)
            Wait(one);
        while (working.TryDequeue(out var next, out _))
        {
            if (KindOf(next.ResourceId).Finish(next, call.Now, this))
                Wait(next);
        }
        foreach (var one in animals)
            KindOf(one.ResourceId).Begin(one, call.Now, this);

        void Wait(LivestockData one)
        {
            var end = KindOf(one.ResourceId).EndOf(one);
            if (end > 0 && end <= call.Now)
                working.Enqueue(one, (end, one.ItemId));
        }
    }
}
