using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// A finished workshop that the player can reach, with what it has to make, one piece after the other. Nothing is done while it
/// works: each piece has the time at which it is ready.
/// </summary>
internal sealed class Workshop
{
    private readonly Call call;
    private readonly int mapId;
    private readonly MapItem building;
    private readonly MapBuildingConfig row;
    private readonly List<ComposeItem> queue;
    private readonly List<AdQueueTime> lent;

    public Workshop(Call call, int mapId, int itemId)
    {
        (this.call, this.mapId) = (call, mapId);
        building = call.Map(mapId).Reach(itemId, OBJECT_TYPE.BUILD);
        row = call.Tables.Find<MapBuildingConfig>(building.ResourceId)!;
        call.Require(building.Status == 0 && row.type == (int)BuildType.Compose, $"{itemId} is no workshop");
        queue = call.QueueOf(mapId);
        lent = call.LentPlaces(mapId).AdQueueTimes;
    }

    private IEnumerable<ComposeItem> Pieces => queue.Where(it => it.ItemId == building.ItemId);

    private IEnumerable<ComposeItem> Unfinished => Pieces.Where(it => it.EndTime > call.Now);

    private AdQueueTime? LentPlace => lent.Find(it => it.ItemId == building.ItemId);

    /// <summary>Those that the player has for good.</summary>
    private int OwnPlaces => row.PlacesOf(building.QueueNum);

    private int Places => OwnPlaces + (LentPlace == null ? 0 : 1) + (call.AcademyOf(row.id)?.LevelQueue ?? 0);

    /// <summary>When the piece is ready that is being made.</summary>
    public int NextReady => Unfinished.Min(static it => it.EndTime);

    /// <summary>Nothing more can be begun, unless a place is lent.</summary>
    public bool IsFull => Pieces.Count() >= Places && LentPlace == null && HasPlaceToAdd;

    public void Begin(int product)
    {
        var recipe = call.Tables.Find<ItemComposeConfig>(product);
        call.Require(recipe != null && row.compose_item_id.Contains(product), $"{building.ItemId} does not make {product}");
        var unlock = call.Tables.Find<ItemConfig>(product)?.unlock ?? call.Tables.Find<MapBuildingConfig>(product)!.unlock.FirstOrDefault();
        var cost = Composing.CostOf(recipe, call.Tables.Find<ItemConfig>);
        var obstacle = Composing.FindObstacle(
            unlock <= call.Player.Level, cost, call.Count, Unfinished.Any() || call.IdleWorkers() >= row.worker_num, Pieces.Count() < Places);
        call.Require(obstacle == ComposeObstacle.None, $"{building.ItemId} cannot begin {product}: {obstacle}");

        foreach (var (item, count) in cost)
            call.Take(item, count);
        var piece = new ComposeItem
        {
            // a number that none before it had
            Id = queue.Select(it => it.Id + 1).Append(call.Now).Max(),
            ItemId = building.ItemId,
            ResourceId = product,
            EndTime = Unfinished.Select(it => it.EndTime).Append(call.Now).Max() + TimeFor(recipe),
        };
        queue.Add(piece);
        Tell(piece);
    }

    public void Collect()
    {
        var ready = Pieces.Where(it => it.EndTime <= call.ClientNow).ToList();
        call.Require(ready.Count > 0, $"Nothing is ready in {building.ItemId}");
        foreach (var piece in ready)
        {
            queue.Remove(piece);
            var count = row.CountOf(piece.ResourceId);
            call.Give(piece.ResourceId, count);
            call.Happened(new Did(GoalKind.Make, piece.ResourceId, count));
            piece.ProductionStatus = Composing.Collected;
            Tell(piece);
        }
        TakeBackPlace();
    }

    /// <summary>Ends the piece that is being made. Those after it come the sooner.</summary>
    /// <param name="pay">Gets the seconds that it would still take.</param>
    public void Finish(Action<int> pay)
    {
        var first = Unfinished.MinBy(it => it.EndTime);
        call.Require(first != null, $"{building.ItemId} does not work");
        var left = first.EndTime - call.Now;
        pay(left);
        foreach (var piece in Unfinished.ToList())
        {
            piece.EndTime -= left;
            Tell(piece);
        }
        TakeBackPlace();
    }

    public void BuyPlace()
    {
        call.Require(HasPlaceToAdd, $"{building.ItemId} has all places that it can have");
        call.Take(ItemIds.Gem, row.queue_unlock[OwnPlaces]);
        building.QueueNum = OwnPlaces + 1;
        call.Map(mapId).Change(building);
    }

    public void LendPlace()
    {
        call.Require(HasPlaceToAdd && LentPlace == null, $"{building.ItemId} has all places that it can have");
        lent.Add(new AdQueueTime { ItemId = building.ItemId, StartTime = call.Now, Status = 1 });
        call.Reply("ad_queue_time_list", call.LentPlaces(mapId));
    }

    /// <summary>A lent place whose time is over stays as long as something lies in it.</summary>
    public void TakeBackPlace()
    {
        if (LentPlace is not { } place || place.StartTime + call.Tables.Number("compose_temporary_time") > call.Now || Pieces.Count() >= Places)
            return;
        lent.Remove(place);
        call.Reply("ad_queue_time_list", call.LentPlaces(mapId));
    }

    private bool HasPlaceToAdd => OwnPlaces + (LentPlace == null ? 0 : 1) < row.queue_unlock.Length;

    private int TimeFor(ItemComposeConfig recipe) => Composing.Time(
        recipe,
        call.AcademyOf(row.id)?.ProductTimeFactor(call.Tables.Find<AcademyConfig>(row.id)) ?? 1,
        Buffs.TimeFactor(call.RunningBuffs, call.Tables.Find<LaboratoryConfig>, row.id));

    private void Tell(ComposeItem piece) => call.Reply<ComposeList>("compose_list").ComposeItems.Add(piece);
}
