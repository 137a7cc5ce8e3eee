/*
 * Turns the plan's list of products into running work, and collects what is finished. Work calls
 * Begin once per piece, which looks for a standing building that can make the product and starts
 * it by composing, melting or frying. Cook and Extend stand apart from that path: one burns
 * surplus food for energy, the other buys places in a queue. Nothing is remembered here between
 * calls; each decision is read from the session's current snapshot.
 */
using Player;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>All that makes goods of others: workshops, furnaces and the pan.</summary>
internal sealed class Workshops(Session session)
{
    /// <summary>Where a fair cook takes a dish off the fire, and after how many milliseconds.</summary>
    private const int Golden = 12, Moment = 1500;

    private Call Look => session.Look;

    public void Collect()
    {
        // One call is posted per workshop, however many of its pieces are finished, hence the
        // Distinct.
        foreach (int workshop in Look.QueueOf(MapIds.Home).Where(it => it.EndTime <= Look.Now).Select(static it => it.ItemId).Distinct().ToList())
            session.Do("getting_production", ("map_id", MapIds.Home), ("item_id", workshop));
    }

    public void Work(Plan plan)
    {
        foreach (var (product, count) in plan.Make)
        {
            // Stops at the first piece that cannot be begun and goes on with the next product,
            // which may need other goods or another building.
            for (int i = 0; i < count && Begin(product); i++) { }
        }
    }

    /// <summary>Spends gems on a further place for who has the fewest.</summary>
    public void Extend()
    {
        // Workshops that already have every place are left out, so the index below stays within
        // queue_unlock.
        var next = Standing(BuildType.Compose).Where(it => PlacesOf(it) < RowOf(it).queue_unlock.Length).OrderBy(PlacesOf).FirstOrDefault();
        // The present number of places is the index of the next price: with 3 places,
        // queue_unlock[3] gems are due.
        if (next != null && RowOf(next).queue_unlock[PlacesOf(next)] <= Look.Count(ItemIds.Gem))
            session.Do("add_queue_num", ("map_id", MapIds.Home), ("item_id", next.ItemId), ("ad_id", 0));
    }

    /// <summary>Turns food that is left over into energy.</summary>
    public void Cook(Plan plan, int left)
    {
        // Only furnaces whose first product is energy are used as stoves.
        foreach (var stove in Standing(BuildType.Melt).Where(it => RowOf(it).compose_item_id[0] == ItemIds.Energy).ToList())
        {
            int[] food = RowOf(stove).melt_from;
            // Picks the food of which most is in store, as long as more than left remains both
            // there and in the plan's surplus. When no food qualifies the default 0 fails the
            // test, and a full or refusing stove ends the loop through Melt.
            while (food.Where(it => plan.Spare(it) > left && Look.Count(it) > left).DefaultIfEmpty().MaxBy(Look.Count) is > 0 and var item && Melt(stove, item)) { }
        }
    }

    private bool Begin(int product)
    {
        foreach (var maker in Look.Tables.MakersOf(product))
        {
            // Every standing building of a kind is tried before the next kind of maker, so one
            // busy workshop does not hold up the product.
            foreach (var building in Standing((BuildType)maker.type).Where(it => it.ResourceId == maker.id).ToList())
            {
                bool begun = (BuildType)maker.type switch
                {
                    BuildType.Compose => CanBegin(building, maker, product) && session.Do("compose", ("map_id", MapIds.Home), ("item_id", building.ItemId), ("product_id", product)),
                    BuildType.Melt => Melt(building, maker.melt_from[0]),
                    BuildType.PanFried => Fry(building, product),
                    _ => false,
                };
                if (begun) return true;
            }
        }
        return false;
    }

    private bool CanBegin(MapItem building, MapBuildingConfig row, int product)
    {
        var pieces = Look.QueueOf(MapIds.Home).FindAll(it => it.ItemId == building.ItemId);
        // A worker is needed only to set an idle workshop going: if one of its pieces is still
        // being made, the number of idle workers does not matter. Finished pieces that were not
        // collected still take up places, so Collect should run before Work.
        return Composing.FindObstacle(true, CostOf(product), Look.Count, pieces.Exists(it => it.EndTime > Look.Now) || Look.IdleWorkers() >= row.worker_num,
            pieces.Count < PlacesOf(building)) == ComposeObstacle.None;
    }

    /// <summary>Puts in one piece.</summary>
    private bool Melt(MapItem furnace, int ingredient)
    {
        // Null means that no record exists for this furnace, which counts as free. Otherwise one
        // free pass is enough.
        var heat = Look.Get<MeltList>($"melt_list.{MapIds.Home}").MeltItems.Find(it => it.ItemId == furnace.ItemId);
        return Look.Count(ingredient) > 0 && (heat == null || Enumerable.Range(0, Melting.Passes).Any(pass => heat.IsFree(pass, Look.Now)))
            && session.Do("melt", ("map_id", MapIds.Home), ("item_id", furnace.ItemId), ("ingredients_id", ingredient));
    }

    private bool Fry(MapItem pan, int dish)
    {
        if (CostOf(dish).Exists(it => Look.Count(it.Item) < it.Count)) return false;
        (string, object) map = ("map_id", MapIds.Home), building = ("building_id", pan.ItemId);
        // The three steps depend on each other, and a refusal stops the chain and makes the result
        // false. The mac is worked out from the pan, the map, the score and the time, so these
        // must be the same values as in the fields that are sent.
        return session.Do("pan_fried_start", map, building, ("item_id", dish))
            && session.Do("pan_fried_save", map, building, ("score_index", Golden), ("milliseconds", Moment), ("mac", TokenSeal.Of(TokenSeal.KeyOf(session.Token), pan.ItemId, MapIds.Home, Golden, Moment)))
            && session.Do("pan_fried_receive", map, building);
    }

    private List<(int Item, int Count)> CostOf(int product) => Composing.CostOf(Look.Tables.Find<ItemComposeConfig>(product)!, Look.Tables.Find<ItemConfig>);

    private MapBuildingConfig RowOf(MapItem building) => Look.Tables.Find<MapBuildingConfig>(building.ResourceId)!;

    private int PlacesOf(MapItem workshop) => RowOf(workshop).PlacesOf(workshop.QueueNum);

    /// <summary>
    /// Counts only buildings with Status 0. The query is lazy, so callers that post actions while
    /// going through it make a list first.
    /// </summary>
    private IEnumerable<MapItem> Standing(BuildType type) =>
        Look.Map(MapIds.Home).Items.Where(it => it is { ResourceType: (int)OBJECT_TYPE.BUILD, Status: 0 } && RowOf(it).type == (int)type);
}
