using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>What the player wants, thought through to the seed and the tree. What is wanted first gets what there is.</summary>
internal sealed class Plan
{
    private readonly Call look;
    private readonly HashSet<int> standing;
    private readonly Dictionary<int, int> coming = [], kept = [];

    public Plan(Call look)
    {
        this.look = look;
        standing = [.. look.Map(MapIds.Home).Items.Where(static it => it is { ResourceType: (int)OBJECT_TYPE.BUILD, Status: 0 }).Select(static it => it.ResourceId)];
        foreach (var item in look.Get<Player.Package>("package").PackageItemLists) coming[item.ItemId] = item.Count;
        foreach (var piece in look.QueueOf(MapIds.Home)) coming[piece.ResourceId] = coming.GetValueOrDefault(piece.ResourceId) + 1;
        foreach (var crop in look.Get<Player.CropList>($"crop_list.{MapIds.Home}").CropDatas) coming[crop.CropId] = coming.GetValueOrDefault(crop.CropId) + Farm.Harvest;
    }

    /// <summary>Pieces by item, the most urgent first: to be sown, to be made of others, and to be cleared for.</summary>
    public OrderedDictionary<int, int> Sow { get; } = [];
    public OrderedDictionary<int, int> Make { get; } = [];
    public OrderedDictionary<int, int> Gather { get; } = [];

    /// <summary>Buildings without which something that is wanted cannot be made.</summary>
    public HashSet<int> Lacking { get; } = [];

    /// <summary>How many of an item are still to be got.</summary>
    public int Missing(int item) => Sow.GetValueOrDefault(item) + Make.GetValueOrDefault(item) + Gather.GetValueOrDefault(item);

    /// <summary>How many of an item the player may give away.</summary>
    public int Spare(int item) => Math.Max(0, look.Count(item) - kept.GetValueOrDefault(item));

    public bool Stands(MapBuildingConfig building) => standing.Contains(building.id);

    /// <summary>Whether all of it may go for something that nobody waits for.</summary>
    public bool Spares(IEnumerable<(int Item, int Count)> cost, Call now) => cost.All(it => Spare(it.Item) >= it.Count && now.Count(it.Item) >= it.Count);

    /// <summary>Wants to have so many.</summary>
    public void Want(int item, int count) => Want(item, count, Want);

    private void Want(int item, int count, Action<int, int> wantStuff)
    {
        int has = Math.Min(count, coming.GetValueOrDefault(item));
        coming[item] = coming.GetValueOrDefault(item) - has;
        Get(item, count - has, wantStuff);
    }

    /// <summary>The same, and parts neither with them nor with what they are made of.</summary>
    public void Keep(int item, int count)
    {
        kept[item] = kept.GetValueOrDefault(item) + count;
        Want(item, count, Keep);
    }

    /// <summary>Wants so many more than there are.</summary>
    public void Get(int item, int count) => Get(item, count, Want);

    private void Get(int item, int count, Action<int, int> wantStuff)
    {
        if (count < 1 || look.Tables.Find<ItemConfig>(item)?.unlock > look.Player.Level) return;
        if (look.Tables.MakersOf(item).FirstOrDefault(Stands) is not { } maker)
        {
            if (look.Tables.SourcesOf(item).Any()) Add(Gather, item, count);
            else Lacking.UnionWith(look.Tables.MakersOf(item).Select(static it => it.id));
            return;
        }
        switch ((BuildType)maker.type)
        {
            case BuildType.Plant:
                Add(Sow, item, count);
                break;
            case BuildType.Melt:
                Add(Make, item, count);
                int ore = maker.melt_from[0];
                wantStuff(ore, count * maker.melt_point / look.Tables.Find<ItemConfig>(ore)!.energy_value);
                break;
            case BuildType.Compose or BuildType.PanFried when look.Tables.Find<ItemComposeConfig>(item) is { } recipe:
                Add(Make, item, count);
                foreach (var (stuff, needed) in recipe.cost_id.Zip(recipe.cost_num)) wantStuff(stuff, needed * count);
                break;
        }
    }

    private static void Add(OrderedDictionary<int, int> to, int item, int count) => to[item] = to.GetValueOrDefault(item) + count;
}
