using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The server's own rows of the data tables: what happens to the client's does not touch them.</summary>
internal sealed class ServerTables(Func<string, byte[]?> readFile)
{
    private readonly Dictionary<int, MapFile?> mapFiles = [];

    private ILookup<int, MapBuildingConfig>? makers;
    private ILookup<int, int>? sources;

    public Table<string, GlobalConfig> Global { get; } = GlobalConfig.Open(readFile);
    public Table<int, ItemConfig> Item { get; } = ItemConfig.Open(readFile);
    public Table<int, ItemComposeConfig> ItemCompose { get; } = ItemComposeConfig.Open(readFile);
    public Table<int, ItemComposeAutoConfig> ItemComposeAuto { get; } = ItemComposeAutoConfig.Open(readFile);
    public Table<int, ItemOrderConfig> ItemOrder { get; } = ItemOrderConfig.Open(readFile);
    public Table<int, StoryConfig> Story { get; } = StoryConfig.Open(readFile);
    public Table<int, TaskMainConfig> TaskMain { get; } = TaskMainConfig.Open(readFile);
    public Table<int, TaskSubConfig> TaskSub { get; } = TaskSubConfig.Open(readFile);
    public Table<int, AchievementConfig> Achievement { get; } = AchievementConfig.Open(readFile);
    public Table<int, AchievementStageConfig> AchievementStage { get; } = AchievementStageConfig.Open(readFile);
    public Table<int, AdventureConfig> Adventure { get; } = AdventureConfig.Open(readFile);
    public Table<int, AdventureLevelConfig> AdventureLevel { get; } = AdventureLevelConfig.Open(readFile);
    public Table<int, AdventureRewardConfig> AdventureReward { get; } = AdventureRewardConfig.Open(readFile);
    public Table<int, ResourceTaskConfig> ResourceTask { get; } = ResourceTaskConfig.Open(readFile);
    public Table<int, MapConfig> Map { get; } = MapConfig.Open(readFile);
    public Table<int, MapResourceConfig> MapResource { get; } = MapResourceConfig.Open(readFile);
    public Table<int, MapBuildingConfig> MapBuilding { get; } = MapBuildingConfig.Open(readFile);
    public Table<int, MapBuildingDecorateConfig> MapBuildingDecorate { get; } = MapBuildingDecorateConfig.Open(readFile);
    public Table<int, MapBuildingCostConfig> MapBuildingCost { get; } = MapBuildingCostConfig.Open(readFile);
    public Table<int, EnergyPotLevelConfig> EnergyPotLevel { get; } = EnergyPotLevelConfig.Open(readFile);
    public Table<int, ItemPanFriedConfig> ItemPanFried { get; } = ItemPanFriedConfig.Open(readFile);
    public Table<int, AcademyConfig> Academy { get; } = AcademyConfig.Open(readFile);
    public Table<int, AcademyNeedsConfig> AcademyNeeds { get; } = AcademyNeedsConfig.Open(readFile);
    public Table<int, TrimmingConfig> Trimming { get; } = TrimmingConfig.Open(readFile);
    public Table<int, LaboratoryConfig> Laboratory { get; } = LaboratoryConfig.Open(readFile);
    public Table<int, MapChestConfig> MapChest { get; } = MapChestConfig.Open(readFile);
    public Table<int, MapChestModelConfig> MapChestModel { get; } = MapChestModelConfig.Open(readFile);
    public Table<int, NPCConfig> NPC { get; } = NPCConfig.Open(readFile);
    public Table<int, GloballySharedResourceConfig> GloballySharedResource { get; } = GloballySharedResourceConfig.Open(readFile);
    public Table<int, OrderBusinessmanConfig> OrderBusinessman { get; } = OrderBusinessmanConfig.Open(readFile);
    public Table<int, OrderRewardConfig> OrderReward { get; } = OrderRewardConfig.Open(readFile);
    public Table<int, IslandConfig> Island { get; } = IslandConfig.Open(readFile);
    public Table<int, IslandChestConfig> IslandChest { get; } = IslandChestConfig.Open(readFile);
    public Table<int, ItemExProbabilityUpConfig> ItemExProbabilityUp { get; } = ItemExProbabilityUpConfig.Open(readFile);
    public Table<int, BombConfig> Bomb { get; } = BombConfig.Open(readFile);
    public Table<int, RoleLevelConfig> RoleLevel { get; } = RoleLevelConfig.Open(readFile);
    public Table<int, RiftKeyConfig> RiftKey { get; } = RiftKeyConfig.Open(readFile);
    public Table<int, RiftMapConfig> RiftMap { get; } = RiftMapConfig.Open(readFile);
    public Table<int, RiftReplaceResourceConfig> RiftReplaceResource { get; } = RiftReplaceResourceConfig.Open(readFile);
    public Table<int, RankActivityConfig> RankActivity { get; } = RankActivityConfig.Open(readFile);
    public Table<int, ActivityMarketConfig> ActivityMarket { get; } = ActivityMarketConfig.Open(readFile);
    public Table<int, PaymentConfig> Payment { get; } = PaymentConfig.Open(readFile);
    public Table<int, GemBuyingConfig> GemBuying { get; } = GemBuyingConfig.Open(readFile);
    public Table<int, BusinessmanMarketConfig> BusinessmanMarket { get; } = BusinessmanMarketConfig.Open(readFile);
    public Table<int, BusinessmanMarketBlockConfig> BusinessmanMarketBlock { get; } = BusinessmanMarketBlockConfig.Open(readFile);
    public Table<string, WordFilterConfig> WordFilter { get; } = WordFilterConfig.Open(readFile);

    public GroundRules Ground => field ??= new(MapResource.Find, MapBuilding.Find, MapChestModel.Find);

    public ChangingIslands ChangingIslands => field ??= new(AllOf(MapResource), AllOf(RiftReplaceResource).Values, RiftMap.Find);

    /// <param name="folder">The built content.</param>
    public static ServerTables Open(string folder) => new(path => Path.Combine(folder, path) is var file && File.Exists(file) ? File.ReadAllBytes(file) : null);

    public IEnumerable<int> MapIds => AllOf(Map).Keys;
    public IEnumerable<int> ItemIds => AllOf(Item).Keys;

    public IEnumerable<BombConfig> Bombs => AllOf(Bomb).Values;

    public IEnumerable<RiftKeyConfig> RiftKeys => AllOf(RiftKey).Values;

    public IEnumerable<ActivityMarketConfig> MazeTrades => AllOf(ActivityMarket).Values;

    public IEnumerable<MapBuildingConfig> Buildings => AllOf(MapBuilding).Values;

    public IEnumerable<IslandConfig> Islands => AllOf(Island).Values;

    public IEnumerable<IslandChestConfig> SeaChests => AllOf(IslandChest).Values;

    /// <summary>What the laboratory makes of the luck that a boat takes along.</summary>
    public float PierBuff => AllOf(Laboratory).Values.Where(static it => (BuffType)it.type == BuffType.OutputBonus && it.target.Contains(Trips.Pier)).Aggregate(1f, static (all, it) => all * it.Factor);

    public IEnumerable<StoryConfig> Stories => AllOf(Story).Values;

    public IEnumerable<TaskMainConfig> MainTasks => AllOf(TaskMain).Values;

    public IEnumerable<AchievementConfig> Achievements => AllOf(Achievement).Values;

    public IEnumerable<AdventureConfig> Adventures => AllOf(Adventure).Values;

    /// <summary>What orders may ask for.</summary>
    public IEnumerable<ItemOrderConfig> Orderable => AllOf(ItemOrder).Values;

    /// <summary>What the businessman's market may have.</summary>
    public IEnumerable<BusinessmanMarketConfig> MarketGoods => AllOf(BusinessmanMarket).Values;

    /// <summary>What no name may contain.</summary>
    public IEnumerable<string> ForbiddenWords => AllOf(WordFilter).Keys;

    /// <summary>A global constant; one that is missing or no number counts as 0.</summary>
    public int Number(string key) => GlobalConfig.Number(Global.Find(key));

    /// <summary>A global constant that is a list.</summary>
    public int[] Numbers(string key) => GlobalConfig.Numbers(Global.Find(key));

    public StoryStep[] StorySteps => field ??= StoryStep.ReadAll(readFile, Stories);

    /// <summary>The buildings that make an item, or have a resource grow. What can be won in one is no product of it.</summary>
    public IEnumerable<MapBuildingConfig> MakersOf(int product) => (makers ??= AllOf(MapBuilding).Values.Where(static it => (BuildType)it.type != BuildType.Lottery)
        .SelectMany(static it => it.compose_item_id, static (row, product) => (row, product)).ToLookup(static it => it.product, static it => it.row))[product];

    /// <summary>The resources that an item falls out of.</summary>
    public IEnumerable<int> SourcesOf(int item) => (sources ??= AllOf(MapResource).Values
        .SelectMany(static it => it.output_id, static (row, item) => (row, item)).ToLookup(static it => it.item, static it => it.row.id))[item];

    /// <summary>The files of a map, or null when the game came without them.</summary>
    public MapFile? FindMap(int mapId)
    {
        if (!mapFiles.TryGetValue(mapId, out var file))
            mapFiles[mapId] = file = MapFile.Read(readFile, mapId);
        return file;
    }

    private static OrderedDictionary<TKey, TRow> AllOf<TKey, TRow>(Table<TKey, TRow> table) where TKey : notnull where TRow : class
    {
        if (!table.IsLoaded)
            table.Load();
        return table.Rows;
    }
}
