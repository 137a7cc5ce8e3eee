/*
 * Works out the lowest player level at which each item can be had and holds recipes and errands
 * against it. Run first fills the shared levels from the rewards of role levels and the things on
 * maps, then lets buildings make items from what is known until a whole round improves nothing.
 * Only then are the levels final, so the checks that use them have to come after that loop.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>
/// Finds recipes that open before their player can have what goes into them, or whose work is worth nothing to who orders it, and neighbours
/// who ask for such things.
/// </summary>
internal sealed class RecipeChecks
{
    /// <summary>
    /// Compares as later than the level at which a recipe opens, so an item nobody can have is
    /// caught by the same comparison as one that comes too late.
    /// </summary>
    private const int Never = int.MaxValue;

    private readonly Source[] sources;
    private readonly Problems problems;
    // the level from which on an item can be had
    private readonly Dictionary<int, int> levels = new() { [ItemIds.Gem] = 1, [ItemIds.Gold] = 1, [ItemIds.Energy] = 1 };

    private RecipeChecks(Source[] sources, Problems problems)
    {
        this.sources = sources;
        this.problems = problems;
    }

    public static Step Step(Source[] sources)
    {
        Source[] read = [.. sources.Where(it => it.IsIn("tables") || it.Path.StartsWith("maps/") && it.Name is "objects" or "letters")];
        return new Step("recipes", read, output => new RecipeChecks(read, output.Problems).Run());
    }

    private void Run()
    {
        var recipes = Read<ItemComposeConfig>();
        var items = Read<ItemConfig>();
        var buildings = Read<MapBuildingConfig>();
        var resources = Read<MapResourceConfig>();
        foreach (var (_, row) in Read<RoleLevelConfig>().Rows.Values)
            foreach (int item in ((RoleLevelConfig)row).reward_id) Find(item, ((RoleLevelConfig)row).id);
        foreach (var (_, row) in Read<MapConfig>().Rows.Values) FindOn((MapConfig)row);

        // what is made may go into something else that is made
        while (buildings.Rows.Values.Select(it => (MapBuildingConfig)it.Row).Where(it => it.price.Length > 0).Sum(MadeIn) > 0) { }

        foreach (var (line, row) in recipes.Rows.Values)
        {
            var recipe = (ItemComposeConfig)row;
            int opens = UnlockOf(recipe.id);
            foreach (int item in recipe.cost_id.Where(it => LevelOf(it) > opens))
                Tell(line, LevelOf(item) == Never ? $"nobody can have {item}" : $"{recipe.id} opens at level {opens}, but {item} can be had from level {LevelOf(item)} on");
        }

        var orders = Read<ItemOrderConfig>();
        foreach (var (line, row) in recipes.Rows.Values)
        {
            var recipe = (ItemComposeConfig)row;
            // Two parts worth 3 experience each and one worth 4 make 10, so an order that pays 9
            // is told and one that pays 10 passes. Parts that nobody orders count as 0.
            int parts = recipe.cost_id.Zip(recipe.cost_num).Sum(it => ExpFor(it.First) * it.Second);
            if (orders.Rows.ContainsKey(recipe.id) && ExpFor(recipe.id) < parts) Tell(line, $"an order pays {ExpFor(recipe.id)} experience for {recipe.id}, but {parts} for what goes into it");
        }

        var goals = Read<TaskSubConfig>();
        foreach (var (line, row) in Read<TaskMainConfig>().Rows.Values)
        {
            if (row is not TaskMainConfig { Kind: TaskKind.Neighbour } errand) continue;
            // An errand that starts by level is asked at the first number of its condition; any
            // other counts as asked at level 1, so its items must be there from the start.
            int asked = errand.Start == TaskStart.Level ? errand.condition.FirstOrDefault() : 1;
            foreach (int item in errand.sub_task_ids.Select(it => goals.Rows.TryGetValue(it, out var goal) ? (TaskSubConfig)goal.Row : null).Where(static it => it?.Kind == GoalKind.HandIn).Select(static it => it!.Target))
                if (LevelOf(item) > asked) problems.Add("content/tables/TaskMain.json", line, $"{errand.id} asks at level {asked} for {item}, which can be had from level {LevelOf(item)} on");
        }

        int ExpFor(int item) => orders.Rows.TryGetValue(item, out var order) ? ((ItemOrderConfig)order.Row).exp_num : 0;

        // how many of its products can be had earlier than was known
        int MadeIn(MapBuildingConfig building) => building.compose_item_id.SelectMany(Yield).Count(product =>
        {
            // A recipe needs everything in it, so the latest part decides: parts from levels 2 and
            // 6 give 6. Without a recipe any one of melt_from will do, so the earliest decides,
            // here 2. An empty list gives 1.
            int needs = recipes.Rows.TryGetValue(product, out var recipe) ? ((ItemComposeConfig)recipe.Row).cost_id.Select(LevelOf).DefaultIfEmpty(1).Max()
                : building.melt_from.Select(LevelOf).DefaultIfEmpty(1).Min();
            // The product also waits for the building and for its own unlock: needs 3, building 5
            // and item 4 make level 5. Find answers true only when that is earlier than known, so
            // the count falls to zero once nothing improves, and the loop in Run ends.
            return needs != Never && Find(product, Math.Max(needs, Math.Max(building.unlock.FirstOrDefault(), UnlockOf(product))));
        });

        // what is grown as a resource is cleared for its goods
        int[] Yield(int product) => resources.Rows.TryGetValue(product, out var grown) ? ((MapResourceConfig)grown.Row).output_id : [product];

        // Items come before buildings, so an id in both tables takes the item's unlock; an id in
        // neither is open from level 1.
        int UnlockOf(int id) => items.Rows.TryGetValue(id, out var item) ? ((ItemConfig)item.Row).unlock
            : buildings.Rows.TryGetValue(id, out var building) ? ((MapBuildingConfig)building.Row).unlock.FirstOrDefault() : 1;
    }

    private void Tell(int line, string mistake) => problems.Add("content/tables/ItemCompose.json", line, mistake);

    private int LevelOf(int item) => levels.GetValueOrDefault(item, Never);

    private bool Find(int item, int level)
    {
        if (LevelOf(item) <= level) return false;
        levels[item] = level;
        return true;
    }

    /// <summary>What grows, stands and lies on a map can be had as soon as it opens.</summary>
    private void FindOn(MapConfig map)
    {
        if ((MapType)map.type is not (MapType.HOME or MapType.NORMAL)) return;
        var kinds = new MapKinds(sources);
        var things = MapThings.Of(map.id, kinds, sources);
        foreach (var thing in things.All)
            foreach (int item in kinds.Find<MapResourceConfig>(thing.Row)?.output_id ?? kinds.Find<MapChestConfig>(thing.Row)?.output_id ?? []) Find(item, map.unlock);
    }

    private TableSource Read<T>() => TableSource.Read<T>(sources);
}
