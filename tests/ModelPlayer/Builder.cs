using Player;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>Buys what the tasks ask for, then what else the shop has, the cheapest first, finds room for it, and builds it step by step.</summary>
internal sealed class Builder(Session session, Rewards rewards)
{
    /// <summary>Sites at which the player works at a time.</summary>
    private const int Sites = 3;

    /// <summary>Pages of the shop with what a farm lives on; the others are for pleasure.</summary>
    private const int LastUsefulPage = 4;

    private readonly HashSet<int> tooLarge = [];

    private Call Look => session.Look;

    private PlayerMap Home => Look.Map(MapIds.Home);

    /// <summary>What waits for its next step, what the shop sold before long repairs.</summary>
    private IEnumerable<(MapItem Site, MapBuildingConfig Row)> Open => Home.Items.Where(static it => it is { ResourceType: (int)OBJECT_TYPE.BUILD, Status: > 0 })
        .Select(it => (Site: it, Row: Look.Tables.Find<MapBuildingConfig>(it.ResourceId)!)).Where(it => it.Row.IsBuiltInSteps && it.Row.unlock.FirstOrDefault() <= Look.Player.Level && Home.IsInReach(it.Site))
        .OrderByDescending(it => rewards.Aims.Any(aim => aim.Goal.Kind is GoalKind.Build or GoalKind.Repair && aim.Goal.Target == it.Row.id)).ThenByDescending(static it => it.Site.CanEdit).ThenBy(static it => it.Site.ItemId);

    public void Think(Plan plan)
    {
        foreach (var (site, row) in Open.Take(Sites))
        {
            foreach (var (item, count) in CostOf(site, row)) plan.Keep(item, count);
        }
    }

    public void Build()
    {
        while (Open.Take(Sites).FirstOrDefault(it => CostOf(it.Site, it.Row).All(cost => Look.Count(cost.Item) >= cost.Count)) is { Site: not null } next)
            session.Do("upgrade", ("map_id", MapIds.Home), ("item_id", next.Site.ItemId), ("status", next.Site.Status));
    }

    public void Buy(Plan plan)
    {
        foreach (int gift in Look.Get<Package>("package").PackageItemLists.Where(it => it.Count > 0 && Look.Tables.Find<MapBuildingConfig>(it.ItemId) is { IsFeed: false }).Select(static it => it.ItemId).ToList())
        {
            while (Look.Count(gift) > 0 && Put(gift)) { }
        }
        while (Next(plan) is { } next && next.Price <= Look.Count(ItemIds.Gold) && Put(next.Row.id)) { }
    }

    /// <summary>What holds up the sites, and what the player saves for.</summary>
    public void Complain(Plan plan)
    {
        foreach (var (site, row) in Open.Take(Sites))
        {
            foreach (var (item, count) in CostOf(site, row).Where(it => Look.Count(it.Item) < it.Count)) session.Diary.Wait($"{Names.Of(row.id)}: {Names.Of(item)}");
        }
        if (Next(plan) is { } next) session.Diary.Wait($"{Names.Of(next.Row.id)}: gold");
    }

    /// <summary>Puts a building where there is room for it, out of the bag or the shop.</summary>
    public bool Put(int building)
    {
        if (FindRoom(building) is { } at) return session.Do("build", ("map_id", MapIds.Home), ("x", at.x), ("y", at.y), ("resource_id", building));
        session.Diary.Wait($"{Names.Of(building)}: room");
        tooLarge.Add(building);
        return false;
    }

    /// <summary>There may be room by now for what had none.</summary>
    public void LookForRoom() => tooLarge.Clear();

    public Cell? FindRoom(int building)
    {
        var thing = new MapItem { ResourceId = building, ResourceType = (int)OBJECT_TYPE.BUILD };
        foreach (int distance in Enumerable.Range(0, 64))
        {
            // around the yard, in growing squares
            foreach (var cell in Ring(new Cell(14, 12), distance))
            {
                (thing.X, thing.Y) = (cell.x, cell.y);
                if (Home.HasRoomFor(thing)) return cell;
            }
        }
        return null;
    }

    private static IEnumerable<Cell> Ring(Cell middle, int distance)
    {
        for (int x = -distance; x <= distance; x++)
        {
            for (int y = -distance; y <= distance; y += Math.Abs(x) == distance ? 1 : Math.Max(1, 2 * distance)) yield return middle + new Cell(x, y);
        }
    }

    /// <summary>Who has enough sites begins another one only when the others wait for it.</summary>
    private (MapBuildingConfig Row, int Price)? Next(Plan plan)
    {
        bool isBusy = Open.Count(static it => it.Site.CanEdit) >= Sites;
        var asked = rewards.Aims.Where(static it => it.Goal.Kind is GoalKind.Build or GoalKind.Place).Select(static it => it.Goal.Target).ToHashSet();
        asked.UnionWith(plan.Lacking);
        var standing = Home.Items.Where(static it => it.ResourceType == (int)OBJECT_TYPE.BUILD).CountBy(static it => it.ResourceId).ToDictionary();
        return Look.Tables.All<MapBuildingConfig>().Where(it => (it.tag is > 0 and <= LastUsefulPage || it.compose_item_id.Length > 0 || asked.Contains(it.id)) && it.price_type == ItemIds.Gold && !tooLarge.Contains(it.id) && BuildingShop.Sells(it, Look.Player.Level, standing.GetValueOrDefault(it.id), Look.Now)
                && (!isBusy || it.type == (int)BuildType.Worker || plan.Lacking.Contains(it.id) && !standing.ContainsKey(it.id)))
            .Select(it => (Row: it, Price: BuildingShop.Price(it, standing.GetValueOrDefault(it.id)))).OrderByDescending(it => asked.Contains(it.Row.id)).ThenByDescending(it => it.Row.type == (int)BuildType.Worker).ThenBy(static it => it.Price).Cast<(MapBuildingConfig, int)?>().FirstOrDefault();
    }

    private IEnumerable<(int Item, int Count)> CostOf(MapItem site, MapBuildingConfig row)
    {
        var cost = Look.Tables.Find<MapBuildingCostConfig>(Construction.StepsOf(Look, Home, row).CostOf(site.Status))!;
        return cost.cost_ids.Zip(cost.cost_nums);
    }
}
