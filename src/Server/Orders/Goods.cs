using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What can be made on a player's island as it stands, and how much of it from one visit to the next.</summary>
internal sealed class Goods(Call call)
{
    private const int Visit = 4 * Calendar.Hour;

    private readonly ILookup<int, MapItem> standing = call.Map(MapIds.Home).FinishedBuildings.ToLookup(static it => it.ResourceId);

    /// <summary>What can be cleared at home now, or will have grown back.</summary>
    private readonly HashSet<int> inReach = [.. call.Map(MapIds.Home).Items
        .Where(it => it.ResourceType == (int)OBJECT_TYPE.RESOURCE && call.Map(MapIds.Home).IsInReach(it)).Select(static it => it.ResourceId)];

    // what others wait for, with all that it still takes
    private readonly Dictionary<int, int> promised = [];

    /// <summary>How many of an item the player can make until the next visit; 0 = none, however long it takes.</summary>
    public int Most(int item) => !IsUnlocked(item) ? 0 : call.Tables.MakersOf(item).Where(Stands).Where(maker => StuffFor(maker, item).All(CanGet)).Sum(maker =>
    {
        int rounds = Math.Max(1, Visit / Math.Max(1, SecondsFor(maker, item)));
        // a workshop makes no more than its queue holds
        return maker.CountOf(item) * standing[maker.id].Sum(it => maker.type == (int)BuildType.Compose ? Math.Min(rounds, maker.PlacesOf(it.QueueNum)) : rounds);
    });

    /// <summary>What is there, or can be made, goes to these first.</summary>
    public void Promise(IEnumerable<StructIDNum> lines)
    {
        promised.Clear();
        foreach (var line in lines) Promise(line.ItemId, line.ItemNum);
    }

    /// <summary>How many of an item the player can have to spare so many seconds from now, with what lies in the bag and without spending energy.</summary>
    public int Within(int seconds, int item) => Free(item)
        + (IsUnlocked(item) ? call.Tables.MakersOf(item).Where(Stands).Sum(maker => MadeWithin(seconds, maker, item)) : 0);

    private void Promise(int item, int count)
    {
        int missing = Math.Min(count, count - Free(item));
        promised[item] = promised.GetValueOrDefault(item) + count;
        if (missing < 1 || call.Tables.Find<ItemComposeConfig>(item) is not { } recipe || !call.Tables.MakersOf(item).Any(static it => it.type == (int)BuildType.Compose)) return;
        foreach (var (stuff, each) in recipe.cost_id.Zip(recipe.cost_num)) Promise(stuff, missing * each);
    }

    private int Free(int item) => call.Count(item) - promised.GetValueOrDefault(item);

    private int MadeWithin(int seconds, MapBuildingConfig maker, int item)
    {
        int each = SecondsFor(maker, item);
        if (each < 1 || each > seconds) return 0;
        if (maker.type != (int)BuildType.Compose) return StuffFor(maker, item).Length > 0 ? 0 : seconds / each * maker.CountOf(item) * standing[maker.id].Count();

        var recipe = call.Tables.Find<ItemComposeConfig>(item)!;
        int pieces = Math.Min(seconds / each, standing[maker.id].Max(it => maker.PlacesOf(it.QueueNum)));
        // the first piece is begun when there is enough for all
        while (pieces > 0 && recipe.cost_id.Zip(recipe.cost_num).Any(cost => Within(seconds - pieces * each, cost.First) < pieces * cost.Second)) pieces--;
        return pieces;
    }

    /// <summary>A well fills by itself, and has a pace of its own.</summary>
    private int SecondsFor(MapBuildingConfig maker, int item) =>
        call.Tables.Find<ItemComposeConfig>(item)?.cost_time ?? call.Tables.Find<ItemComposeAutoConfig>(item)?.cost_time ?? maker.melt_cd;

    private bool Stands(MapBuildingConfig building) => standing.Contains(building.id);

    private bool IsUnlocked(int item) => call.Tables.Find<ItemConfig>(item) is { } row && row.unlock <= call.Player.Level;

    private bool CanGet(int item) => Most(item) > 0 || IsUnlocked(item) && call.Tables.Find<ItemConfig>(item)!.type != ItemConfig.MadeGoods && call.Tables.SourcesOf(item).Any(CanClear);

    /// <summary>Some things grow only where a building has them grow; the others last until they are cleared away.</summary>
    private bool CanClear(int resource) => inReach.Contains(resource) || call.Tables.MakersOf(resource).Any(Stands);

    /// <summary>Fields and animals need nothing that could be missing: seed is paid in gold, and there is always feed.</summary>
    private int[] StuffFor(MapBuildingConfig maker, int item) => (BuildType)maker.type switch
    {
        BuildType.Plant or BuildType.Poultry or BuildType.Livestock => [],
        BuildType.Melt => maker.melt_from,
        _ => call.Tables.Find<ItemComposeConfig>(item)?.cost_id ?? [],
    };
}
