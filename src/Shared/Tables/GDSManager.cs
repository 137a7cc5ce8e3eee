/*
 * Loads and empties as one group the tables listed in startUp, and checks the references of some
 * of them. Init hands the whole list to Table.LoadAll before it calls TableHost.Loaded, while
 * Clear walks the same list. Check keeps its own, shorter list, so a table added to startUp is not
 * checked until its CheckSelf call is added there too.
 */
namespace QuayMeadow.Shared;

/// <summary>The tables that the client needs from the first moment of play. All others load on their first lookup.</summary>
public static class GDSManager
{
    private static readonly Table[] startUp =
    [
        ChapterConfig.Table, GemBuyingConfig.Table, GlobalConfig.Table, i18nConfig.Table, ItemCollectionConfig.Table,
        ItemComposeConfig.Table, ItemComposeAutoConfig.Table, ItemConfig.Table, ItemOrderConfig.Table, MapBuildingConfig.Table,
        MapBuildingCostConfig.Table, MapChestConfig.Table, MapChestModelConfig.Table, MapConfig.Table, MapResourceConfig.Table,
        NPCConfig.Table, OrderBusinessmanConfig.Table, PaymentConfig.Table, RoleLevelConfig.Table, SignInConfig.Table,
        StoryConfig.Table, TaskMainConfig.Table, TaskSubConfig.Table, UserAgreementConfig.Table, BombConfig.Table,
        WordFilterConfig.Table, MapBuildingDecorateConfig.Table, ItemRecycleConfig.Table, RiftKeyConfig.Table,
        RiftReplaceResourceConfig.Table, LaboratoryConfig.Table, SpecialCollectionConfig.Table, AchievementConfig.Table,
        CoopShopItemConfig.Table, ActivityShopItemConfig.Table, MapCropsModelConfig.Table, HomeLikeAppearanceConfig.Table,
    ];

    public static void Init()
    {
        // The tables go in before Loaded is called, so whatever that call sets off comes after
        // them.
        Table.LoadAll(startUp);
        TableHost.Loaded();
    }

    public static void Clear()
    {
        // Only the start-up tables are emptied here; one that came in by its first lookup is not
        // in this list.
        foreach (var table in startUp)
            table.Clear();
    }

    /// <summary>Looks for references to rows that do not exist; true when there are any.</summary>
    public static bool Check()
    {
        // An array rather than a chain of ||, which would stop at the first true: here all eight
        // checks run even when the first one fails.
        bool[] failed =
        [
            MapBuildingConfig.CheckSelf(), MapChestConfig.CheckSelf(), MapChestModelConfig.CheckSelf(), MapConfig.CheckSelf(),
            MapResourceConfig.CheckSelf(), StoryConfig.CheckSelf(), MapCropsModelConfig.CheckSelf(), ItemConfig.CheckSelf(),
        ];
        return failed.Contains(true);
    }
}
