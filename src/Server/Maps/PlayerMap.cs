using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A map as one player has made it: what its file says, and what has changed since. <see cref="Call.Map"/> has it.</summary>
internal sealed class PlayerMap
{
    /// <summary>From here on the server counts the things that it puts on a map. Below lie those of the map's file and the client's own.</summary>
    public const int FirstNewId = 1_000_000;

    private readonly Call call;
    private readonly MapFile file;
    private readonly RiftMapData? form;
    private readonly MapData changed;
    private readonly MapDelete gone;
    private readonly InfiniteList regrowing;
    private readonly Dictionary<int, MapItem> items;
    private readonly FogTiles fog;
    private MapData? told;

    public PlayerMap(Call call, int mapId)
    {
        this.call = call;
        call.Require(call.IsMapOpen(mapId), $"Map {mapId} is not open");
        file = call.Tables.FindMap(mapId)!;
        changed = call.Get<MapData>($"map_data.{mapId}");
        gone = call.Get<MapDelete>($"map_delete.{mapId}");
        regrowing = call.Get<InfiniteList>($"infinite_list.{mapId}");
        changed.MapId = mapId;

        form = call.FormOf(mapId);
        items = file.Objects.ToDictionary(it => it.id, AsMade);
        foreach (var id in gone.ItemIdLists ?? [])
            items.Remove(id);
        foreach (var item in changed.mapItems)
            items[item.ItemId] = item;

        var kept = Convert.FromBase64String(changed.FogData);
        if (kept.Length == file.Fog.Length)
            changed.FogWidth = file.FogWidth;
        fog = new FogTiles(kept.Length == file.Fog.Length ? kept : file.FogOver(kept, changed.FogWidth), file.FogWidth);
    }

    public int Id => changed.MapId;

    /// <summary>What is on it now.</summary>
    public IReadOnlyCollection<MapItem> Items => items.Values;

    /// <summary>Buildings at which nothing is left to be done.</summary>
    public IEnumerable<MapItem> FinishedBuildings => Items.Where(static it => it is { ResourceType: (int)OBJECT_TYPE.BUILD, Status: 0 });

    public byte[] Fog => fog.Bytes;

    /// <summary>Tiles of land that nobody has seen yet.</summary>
    public int FogLeft => file.Land.Count(tile => !fog.IsClear(tile));

    /// <summary>The thing of this kind that the player wants to do something with. It must be there, out of the thick fog, and free.</summary>
    public MapItem Reach(int itemId, OBJECT_TYPE type)
    {
        var item = items.GetValueOrDefault(itemId);
        call.Require(item?.ResourceType == (int)type, $"There is no {type} {itemId} on map {Id}");
        call.Require(IsInThinFog(item), $"{itemId} lies in the fog");
        call.Require(!IsLocked(itemId), $"Something else is in front of {itemId}");
        return item;
    }

    /// <summary>Whether no fog lies on it.</summary>
    public bool IsClear(MapItem thing) => fog.IsClear(TileOf(thing));

    /// <summary>Whether <see cref="Reach"/> finds it.</summary>
    public bool IsInReach(MapItem item) => IsInThinFog(item) && !IsLocked(item.ItemId);

    public MapItem? Find(int itemId) => items.GetValueOrDefault(itemId);

    public bool Contains(Cell cell) => file.Contains(cell);

    /// <summary>Keeps what has become of an item, or a new one, without a word: the player sees it already.</summary>
    public void Keep(MapItem item)
    {
        items[item.ItemId] = item;
        changed.mapItems.AddOnce(item);
    }

    /// <summary>Keeps what has become of an item, or a new one, and tells the player.</summary>
    public void Change(MapItem item)
    {
        Keep(item);
        told = call.Reply<MapData>("map_change");
        told.MapId = Id;
        told.mapItems.AddOnce(item);
    }

    public void Remove(MapItem item)
    {
        items.Remove(item.ItemId);
        changed.mapItems.Remove(item);
        told?.mapItems.Remove(item);
        // whom a client has brought along under a number of its own leaves no trace
        if (file.Find(item.ItemId) != null || item.ItemId >= FirstNewId) gone.ItemIdLists = [.. gone.ItemIdLists ?? [], item.ItemId];
        var reply = call.Reply<MapDelete>("map_delete");
        reply.ItemIdLists = [.. reply.ItemIdLists ?? [], item.ItemId];
    }

    /// <summary>What the answer tells of this map waits in the client until that has shown what led to it: a wheel that turns, a board that falls into place.</summary>
    public void ShowLater() => call.Reply<MapData>("map_change").AttachCode = call.Reply<MapDelete>("map_delete").AttachCode = 1;

    /// <summary>Whether a thing has room where it says it is: open land without fog, on which nothing else stands.</summary>
    public bool HasRoomFor(MapItem thing)
    {
        var place = FootprintOf(thing);
        return place.Cells.All(cell => !file.IsBlocked(cell) && fog.IsClear(cell.FogTile))
            && !InTheWayOf(thing).Any();
    }

    /// <summary>What stands where a thing says it is.</summary>
    public IEnumerable<MapItem> InTheWayOf(MapItem thing)
    {
        var place = FootprintOf(thing);
        return Items.Where(it => it != thing && FootprintOf(it).Overlaps(place) && !call.Tables.Ground.MakesWay((OBJECT_TYPE)it.ResourceType, it.ResourceId));
    }

    /// <summary>Puts a new building on the map, at its first stage. The player may move it.</summary>
    public MapItem Build(int building, Cell at) => Add(new()
    {
        ResourceId = building,
        ResourceType = (int)OBJECT_TYPE.BUILD,
        Status = call.Tables.Find<MapBuildingConfig>(building)!.FirstStage,
        LeftCost = call.Tables.Find<MapBuildingConfig>(building)!.total_cost,
        CanEdit = true,
    }, at);

    public MapItem PutChest(MapChestConfig chest, Cell at) =>
        Add(new() { ResourceId = chest.show_model_id, ResourceType = (int)OBJECT_TYPE.CHEST, ChestId = chest.id }, at);

    public MapItem PutResource(MapResourceConfig resource, Cell at) =>
        Add(new() { ResourceId = resource.id, ResourceType = (int)OBJECT_TYPE.RESOURCE, LeftCost = resource.cost }, at);

    /// <summary>An id that nothing on this map has or ever had.</summary>
    public int NewId() => Math.Max(FirstNewId, items.Keys.Concat(gone.ItemIdLists ?? []).Max() + 1);

    /// <summary>Whatever the player can come to from here on, as long as they have not finished a task.</summary>
    /// <param name="task">gates that wait for one after it stay shut; 0 = all that wait for a task</param>
    public IEnumerable<MapItem> Ahead(int task)
    {
        var reached = Expedition.Play(new([.. Fog], file.FogWidth), [.. Items.Select(it => new Landmark(it.ItemId, TileOf(it), KeepsFog(it),
            CanGo: !(WaitsForTask(it.ItemId) && (task == 0 || TaskRules.Follows(file.Find(it.ItemId)!.lock_task_id, task, call.Tables.Find<TaskMainConfig>))) && call.Tables.Find<MapResourceConfig>(it.ResourceId) is not { mine_type: 0 }, it.ResourceType == (int)OBJECT_TYPE.BUILD, LocksOf(it.ItemId)))], file.IsShore);
        return Items.Where(it => reached.Contains(it.ItemId));
    }

    /// <summary>Those of these kinds that keep the fog around them until they are built.</summary>
    public IEnumerable<MapItem> UnbuiltAmong(int[] kinds) => Items.Where(it => kinds.Contains(it.ResourceId) && IsUnbuilt(it));

    /// <summary>Lifts the fog around a thing that was just cleared, as far as nothing else holds it.</summary>
    public void OpenFog(MapItem cleared)
    {
        var held = Items.Where(it => it != cleared && KeepsFog(it)).Select(TileOf).ToHashSet();
        KeepFog(fog.Open(TileOf(cleared), tile => !held.Contains(tile) && !file.IsShore(tile)).Count);
    }

    /// <summary>Takes over what the client has opened among these tiles. What is clear stays clear.</summary>
    /// <returns>Whether any was opened.</returns>
    public bool OpenFog(byte[] seen, IEnumerable<Cell> tiles)
    {
        call.Require(seen.Length == Fog.Length, $"The fog of map {Id} has {Fog.Length} tiles, not {seen.Length}");
        var shown = new FogTiles(seen, file.FogWidth);
        var opened = tiles.Where(tile => shown.IsClear(tile) && !fog.IsClear(tile)).ToList();
        foreach (var tile in opened)
            fog.Open(tile, _ => false);
        KeepFog(opened.Count);
        return opened.Count > 0;
    }

    /// <summary>When it will have grown back; what is full-grown has a time that is over.</summary>
    public int GrowsUntil(int itemId) => regrowing.Infinites.Find(it => it.ItemId == itemId)?.RepairTime ?? 0;

    public void Regrow(int itemId, int until)
    {
        regrowing.Infinites.RemoveAll(it => it.ItemId == itemId);
        var growing = new Infinite { MapId = Id, ItemId = itemId, RepairTime = until };
        regrowing.Infinites.Add(growing);
        call.Reply<InfiniteList>("infinite_list").Infinites.Add(growing);
    }

    private MapItem Add(MapItem thing, Cell at)
    {
        thing.ItemId = NewId();
        thing.X = at.x;
        thing.Y = at.y;
        Change(thing);
        return thing;
    }

    private Footprint FootprintOf(MapItem item) =>
        new(new(item.X, item.Y), call.Tables.Ground.SizeOf((OBJECT_TYPE)item.ResourceType, item.ResourceId, (OBJ_ROTATE)item.Rotate));

    private static Cell TileOf(MapItem item) => new Cell(item.X, item.Y).FogTile;

    private MapItem AsMade(MapObject made)
    {
        int row = form == null ? made.resource_id : call.Tables.ChangingIslands.ResourceOf(made, file.Width, form);
        return new()
        {
            ItemId = made.id,
            ResourceId = row,
            ResourceType = (int)made.type,
            X = made.logic_pos.x,
            Y = made.logic_pos.y,
            Rotate = (int)made.rotate,
            Status = made.status,
            CanEdit = made.can_edit,
            ChestId = made.chest_id,
            LeftCost = made.type switch
            {
                OBJECT_TYPE.RESOURCE => call.Tables.Find<MapResourceConfig>(row)!.cost,
                OBJECT_TYPE.BUILD => call.Tables.Find<MapBuildingConfig>(row)?.total_cost ?? 0,
                _ => 0,
            },
        };
    }

    /// <summary>What has to be cleared keeps the fog around it, but not what grows again: nobody gets rid of that.</summary>
    private bool KeepsFog(MapItem item) =>
        item.ResourceType == (int)OBJECT_TYPE.RESOURCE && call.Tables.Find<MapResourceConfig>(item.ResourceId) is not { GrowsAgain: true } || IsUnbuilt(item);

    /// <summary>A bridge or a lighthouse keeps the fog around it until it is built.</summary>
    private bool IsUnbuilt(MapItem item) =>
        item.ResourceType == (int)OBJECT_TYPE.BUILD && call.Tables.Find<MapBuildingConfig>(item.ResourceId)?.unlock_fog > 0;

    private bool IsInThinFog(MapItem item) => fog.IsInReach(TileOf(item), tile => Items.Any(it => TileOf(it) == tile && IsUnbuilt(it)));

    private bool IsLocked(int itemId) => LocksOf(itemId).Any(items.ContainsKey) || WaitsForTask(itemId);

    private IEnumerable<int> LocksOf(int itemId) => file.Find(itemId) is { } made ? (made.lock_gameobject_ids ?? []).Append(made.lock_gameobject_id) : [];

    private bool WaitsForTask(int itemId) => file.Find(itemId) is { } made
        && (made.lock_task_id > 0 && !call.HasTask(made.lock_task_id) && !call.HasFinished(made.lock_task_id) || made.lock_own_task_id > 0 && call.HasTask(made.lock_own_task_id));

    private void KeepFog(int lifted)
    {
        if (lifted == 0)
            return;
        (changed.FogData, changed.FogWidth) = (Convert.ToBase64String(Fog), file.FogWidth);
        call.Happened(new Did(GoalKind.LiftFog, Id, lifted));
    }
}
