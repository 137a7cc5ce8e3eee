using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A kind of building, which is also the item of that id in the bag. A stage is a building's status, from 1.</summary>
[ProtoContract]
public sealed class MapBuildingConfig : TableRow<int, MapBuildingConfig, MapBuildingList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), TextKey("building.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(3), TextKey("building.desc.{0}")] public string desc { get; set; } = "";
    [ProtoMember(4), Holds<BuildType>] public int type { get; set; }
    [ProtoMember(5)] public int tag { get; set; }    // page of the building shop, 1-6
    [ProtoMember(6)] public int group { get; set; }
    [ProtoMember(7)] public int flag_new { get; set; }
    [ProtoMember(8)] public int order { get; set; }    // higher values come first in the shop
    [ProtoMember(9)] public int is_track_display { get; set; }    // 1: no help buttons beside the cost
    [ProtoMember(10)] public int flag_remind { get; set; }    // 1: marked as new again whenever one more can be built
    [ProtoMember(11), Asset("b{0}", "b{0}")] public List<string> res_name { get; set; } = [];
    [ProtoMember(12), Asset] public List<PBstringArray> stage_res_name { get; set; } = [];    // by stage
    [ProtoMember(13)] public bool walkable { get; set; }
    [ProtoMember(14)] public int unlock_fog { get; set; }
    [ProtoMember(15), Asset] public List<string> mirror_res_name { get; set; } = [];    // only with it can the building be turned
    [ProtoMember(16), Asset] public List<string> simple_res_name { get; set; } = [];
    [ProtoMember(17), Asset] public List<string> simple_mirror_res_name { get; set; } = [];
    // what completing it changes on the map, and into what
    [ProtoMember(18, IsPacked = true), MapObject] public int[] change_id { get; set; } = [];
    [ProtoMember(19, IsPacked = true), LeftBehind, ParallelTo(nameof(change_id))] public int[] change_to_id { get; set; } = [];
    [ProtoMember(20, IsPacked = true), RefersTo<MapChestModelConfig>] public int[] chest_model_id { get; set; } = [];
    [ProtoMember(22), Asset("itemicon", "{0}")] public List<string> icon { get; set; } = [];
    [ProtoMember(23)] public int size_x { get; set; }
    [ProtoMember(24)] public int size_y { get; set; }
    [ProtoMember(25)] public int worker_num { get; set; }
    [ProtoMember(26), RefersTo<ItemConfig>] public int price_type { get; set; }
    [ProtoMember(27, IsPacked = true)] public int[] price { get; set; } = [];    // by the number already built
    // copies allowed from the level at the same place in unlock
    [ProtoMember(28, IsPacked = true)] public int[] max_num { get; set; } = [];
    [ProtoMember(29, IsPacked = true)] public int[] unlock { get; set; } = [];    // player levels
    [ProtoMember(30, IsPacked = true)] public int[] rewards { get; set; } = [];    // experience by stage
    // by copy, then by stage
    [ProtoMember(31), RefersTo<MapBuildingCostConfig>(Required = true)] public List<PBintArray> stage_cost { get; set; } = [];
    [ProtoMember(32)] public List<PBintArray> level_stage_reward { get; set; } = [];    // by level, then by stage
    [ProtoMember(33), RefersTo<MapBuildingCostConfig>(Required = true)] public List<PBintArray> level_stage_cost { get; set; } = [];
    [ProtoMember(35)] public int rotatable { get; set; }
    [ProtoMember(36)] public int storable { get; set; }
    [ProtoMember(37)] public int create_in_turn { get; set; }    // after one is placed, the next follows
    [ProtoMember(38)] public int create_turn_dir { get; set; }    // 1 along x, 2 along y, 0 along the longer side
    [ProtoMember(39)] public int store_in_turn { get; set; }
    [ProtoMember(40)] public int sale_price { get; set; }    // 0: cannot be sold
    [ProtoMember(41), RefersTo<ItemConfig>] public int output_icon { get; set; }
    // what it makes
    [ProtoMember(42, IsPacked = true), RefersTo<ItemConfig, MapResourceConfig, MapBuildingConfig>]
    public int[] compose_item_id { get; set; } = [];
    [ProtoMember(43, IsPacked = true), ParallelTo(nameof(compose_item_id))] public int[] compose_item_num { get; set; } = [];
    [ProtoMember(44)] public int total_cost { get; set; }
    [ProtoMember(45, IsPacked = true)] public int[] queue_unlock { get; set; } = [];    // gems for each further place in the queue
    [ProtoMember(46)] public int melt_point { get; set; }
    [ProtoMember(47)] public int melt_cd { get; set; }    // seconds of a cycle
    [ProtoMember(48, IsPacked = true), RefersTo<ItemConfig>] public int[] melt_from { get; set; } = [];    // what it takes in
    [ProtoMember(49), RefersTo<ItemConfig>] public int turntable_cost_item { get; set; }    // paid for each use
    [ProtoMember(50)] public int turntable_cost_count { get; set; }
    [ProtoMember(51, IsPacked = true)] public int[] turntable_random_cost { get; set; } = [];
    // times planted from which the model of the same place is shown
    [ProtoMember(53, IsPacked = true)] public int[] model_change_plant_times { get; set; } = [];
    [ProtoMember(54), Asset] public List<PBstringArray> plant_change_models { get; set; } = [];
    [ProtoMember(55), TextKey] public string click_tips { get; set; } = "";
    [ProtoMember(56)] public int market_limit_time_start { get; set; }
    [ProtoMember(57)] public int market_limit_time_end { get; set; }
    [ProtoMember(58), RefersTo<MapConfig>] public int goto_map_id { get; set; }
    [ProtoMember(59), RefersTo<InteractiveConfig>] public int interactive_id { get; set; }
    [ProtoMember(60), RefersTo<OrderRewardConfig>] public int box_drop_list_id { get; set; }
    [ProtoMember(61), RefersTo<GreetingCardConfig>] public int greeting_card_id { get; set; }

    public override int Key => id;

    /// <summary>Poultry and livestock, which walk about.</summary>
    public bool IsAnimal => (BuildType)type is BuildType.Poultry or BuildType.Livestock;

    /// <summary>It is shot at until it falls.</summary>
    public bool IsTarget => (BuildType)type is BuildType.Targeting or BuildType.Targeting_melt or BuildType.Targeting_gun or BuildType.Targeting_variant or BuildType.TargetingQuestion;

    /// <summary>Bees do, but their hives stay where they are.</summary>
    public bool WalksAbout => IsAnimal && id is not (20011 or 20012);

    /// <summary>Animals eat from it until it is empty.</summary>
    public bool IsFeed => (BuildType)type is BuildType.Food or BuildType.Food_;

    /// <summary>It comes to stand step by step. What is decorated, or repaired at a pier, has stages of another kind.</summary>
    public bool IsBuiltInSteps => stage_cost.Count + level_stage_cost.Count > 0 && (BuildType)type is not (BuildType.Decorate or BuildType.IslandShip);

    /// <summary>Its status tells how it looks.</summary>
    public bool HasStages => IsBuiltInSteps || (BuildType)type is BuildType.Decorate or BuildType.IslandShip;

    /// <summary>What it turns into itself when it changes; 0 = it stays what it is.</summary>
    public int TurnsInto => change_id.Zip(change_to_id).FirstOrDefault(static it => it.First == 0).Second;

    /// <summary>The stage at which it is put on a map; 0 = it stands finished.</summary>
    public int FirstStage => stage_cost.Count + level_stage_cost.Count > 0 || box_drop_list_id != 0 || (BuildType)type == BuildType.Decorate ? 1 : 0;

    /// <summary>Pieces that one of its products comes in; 0 for what it does not make.</summary>
    public int CountOf(int product)
    {
        int place = Array.IndexOf(compose_item_id, product);
        return place >= 0 && place < compose_item_num.Length ? compose_item_num[place] : 0;
    }

    /// <summary>Places in its queue that the player has for good: what costs nothing is there from the start.</summary>
    public int PlacesOf(int bought)
    {
        int free = 0;
        while (free < queue_unlock.Length && queue_unlock[free] == 0) free++;
        return Math.Max(bought, free);
    }

    public static bool CheckSelf() => SelfCheck.AnyFails(config.Values, row =>
        SelfCheck.Dangles(row.change_id, IsMapObject)
        | SelfCheck.Dangles(row.change_to_id, IsMapObject)
        | SelfCheck.Dangles(row.chest_model_id, MapChestModelConfig.config.ContainsKey)
        | SelfCheck.Dangles(row.compose_item_id.Where(id => id <= 89999), IsProduct)
        | (row.level_stage_cost.Count > 0 ? row.level_stage_cost : row.stage_cost)
            .SelectMany(copy => copy.Items).Any(cost => !MapBuildingCostConfig.config.ContainsKey(cost))
        | SelfCheck.LacksAsset(row.id, row.res_name, "MapBuilding")
        | SelfCheck.LacksAsset(row.id, row.mirror_res_name, "MapBuilding")
        | SelfCheck.LacksAsset(row.id, row.simple_res_name, "MapBuilding")
        | SelfCheck.AnyFails(row.stage_res_name, model => SelfCheck.LacksAsset(row.id, model.Items, "MapBuilding"))
        | SelfCheck.AnyFails(row.plant_change_models, model => SelfCheck.LacksAsset(row.id, model.Items, "MapBuilding"))
        | SelfCheck.LacksIcon(row.id, row.icon, "MapBuilding"));

    private static bool IsMapObject(int id) => config.ContainsKey(id) || MapResourceConfig.config.ContainsKey(id)
        || MapChestConfig.config.ContainsKey(id) || NPCConfig.config.ContainsKey(id);

    private static bool IsProduct(int id) => ItemConfig.config.ContainsKey(id) || MapResourceConfig.config.ContainsKey(id)
        || config.ContainsKey(id);
}

[ProtoContract]
public sealed class MapBuildingList : IRowList<MapBuildingConfig>
{
    [ProtoMember(1)] public List<MapBuildingConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(MapBuildingList))]
partial class TableModel;
