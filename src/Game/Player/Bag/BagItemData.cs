namespace QuayMeadow.Game;

public enum BagItemType { item, building, chest }

/// <summary>An item, building or chest as every window shows it: its name, picture and prices.</summary>
public sealed class BagItemData
{
    private const int LivingCycle = 24;
    private readonly MapBuildingConfig? building_config;
    private readonly MapChestModelConfig? chest_model_config;

    public BagItemData(int id)
    {
        Id = id;
        switch (id)
        {
            case < BagDataManager.BUILD_BEGIN:
                ItemConfig = Shared.ItemConfig.GetRow(id);
                break;
            case < BagDataManager.CHEST_BEGIN:
                type = BagItemType.building;
                building_config = MapBuildingConfig.GetRow(id);
                break;
            default:
                type = BagItemType.chest;
                chest_model_config = MapChestConfig.GetRow(id) is { } chest ? MapChestModelConfig.GetRow(chest.show_model_id) : null;
                break;
        }
    }

    public int Id { get; }
    public BagItemType type { get; }

    /// <summary>Null for a building or a chest.</summary>
    public ItemConfig? ItemConfig { get; }

    public string Name => UtilsFunc.I18n(ItemConfig?.name ?? building_config?.name ?? chest_model_config?.name ?? "");

    /// <summary>As goods stand on a stall: "Biscuit x5".</summary>
    public string NameWithCount(int count) => count > 1 ? $"{Name} x{count}" : Name;

    /// <summary>A piece of a set says where there are more.</summary>
    public string Desc => (ItemConfig?.desc ?? building_config?.desc) is not { } key ? ""
        : ItemSources.WordsFor(Id) is { } source ? $"{UtilsFunc.I18n(key)}\n{source}"
        : UtilsFunc.I18n(key);

    /// <summary>Bundle and asset.</summary>
    public string[] icon => [.. ItemConfig?.icon ?? building_config?.icon ?? chest_model_config?.icon ?? []];

    /// <summary>The player level from which on it can be had.</summary>
    public int unlock => ItemConfig?.unlock ?? building_config?.unlock.FirstOrDefault() ?? 0;

    public int GoldValue => ItemConfig?.cost_gold ?? 0;

    /// <summary>Gems for one; 0 when it has no price of its own.</summary>
    public int GemCost() => ItemConfig?.level ?? building_config?.price.FirstOrDefault() ?? 0;

    public int GemCostNotZero() => GemCost() is var cost and not 0 ? cost : GlobalConfig.Number("taskprop_clean_time");

    /// <summary>What a building makes first.</summary>
    public int GetComposeId() => building_config switch
    {
        null => 0,
        { type: LivingCycle } => building_config.output_icon,
        _ => building_config.compose_item_id.FirstOrDefault(),
    };

    public bool IsAddPower() => ItemConfig != null && (Id == ItemIds.Energy || ItemConfig.power_value > 0);
}
