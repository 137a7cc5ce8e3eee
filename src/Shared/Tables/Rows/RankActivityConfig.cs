using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A contest between players.</summary>
[ProtoContract]
public sealed class RankActivityConfig : TableRow<int, RankActivityConfig, RankActivityList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), Holds<RankActivityType>] public int type { get; set; }
    [ProtoMember(3), Asset] public List<string> icon { get; set; } = [];
    [ProtoMember(4), TextKey] public string name { get; set; } = "";
    [ProtoMember(5, IsPacked = true), Goods] public int[] achieve_ids { get; set; } = [];    // to be found while it runs
    [ProtoMember(6), Goods] public int achieve_reward { get; set; }    // for all of them
    [ProtoMember(7)] public int is_consume { get; set; }
    [ProtoMember(9), RefersTo<ItemConfig>] public int rank_item { get; set; }    // stands for a point
    [ProtoMember(12), TextKey] public List<string> btn_tips { get; set; } = [];    // on the first tab, then two lines above the lists
    [ProtoMember(13), Asset] public List<string> reward_icon { get; set; } = [];
    [ProtoMember(14), TextKey] public string rank_not_open_tips { get; set; } = "";    // until the player has enter_group_score
    // stories that guide the player: on the home island, on the first tab, at the boxes, at each list's reward
    [ProtoMember(15), RefersTo<StoryConfig>] public int fte_enter { get; set; }
    [ProtoMember(16), RefersTo<StoryConfig>] public int fte_tag1_reward { get; set; }
    [ProtoMember(17), RefersTo<StoryConfig>] public int fte_reward_single { get; set; }
    [ProtoMember(18), RefersTo<StoryConfig>] public int fte_group { get; set; }
    [ProtoMember(19), RefersTo<StoryConfig>] public int fte_global { get; set; }
    [ProtoMember(20)] public int show_shop { get; set; }    // whether there is a shop for what is collected
    [ProtoMember(21), Goods] public int shop_cost_item_id { get; set; }    // what the shop takes
    [ProtoMember(22)] public bool disable_group { get; set; }    // only the world counts
    [ProtoMember(23)] public int enter_group_score { get; set; }
    [ProtoMember(24)] public List<sub_target> target { get; set; } = [];    // the lowest first
    [ProtoMember(25)] public List<sub_rank_group> rank_group { get; set; } = [];    // the best places first
    [ProtoMember(26)] public List<sub_rank_global> rank_global { get; set; } = [];

    public override int Key => id;

    /// <summary>Bundle and asset of what is collected.</summary>
    public string[] Icon => IconOf(show_shop != 0 ? shop_cost_item_id : rank_item);

    /// <summary>Bundle and asset of what stands beside a player's score.</summary>
    public string[] RankingItemIcon => IconOf(rank_item);

    /// <summary>What the places around the player bring.</summary>
    public IEnumerable<RankBand> GroupBands => rank_group.Select(static it => new RankBand(it.index, it.reward, it.i18n_key));

    /// <summary>What the places in the world bring.</summary>
    public IEnumerable<RankBand> WorldBands => rank_global.Select(static it => new RankBand(it.index, it.reward, it.i18n_key));

    private static string[] IconOf(int item) => [.. ItemConfig.GetRow(item)?.icon ?? ["itemicon", "555"]];

    [ProtoContract]
    public sealed class sub_target
    {
        [ProtoMember(1)] public int target_point { get; set; }
        [ProtoMember(2), RefersTo<OrderRewardConfig>(Required = true)] public int reward { get; set; }
        [ProtoMember(3)] public string param { get; set; } = "";    // key of its title; of a marathon the number of its box, 1 to 4
    }

    [ProtoContract]
    public sealed class sub_rank_group
    {
        [ProtoMember(1)] public int index { get; set; }    // places above it, all bands so far together
        [ProtoMember(2), RefersTo<OrderRewardConfig>(Required = true)] public int reward { get; set; }
        [ProtoMember(3), TextKey] public string i18n_key { get; set; } = "";
    }

    [ProtoContract]
    public sealed class sub_rank_global
    {
        [ProtoMember(1)] public int index { get; set; }
        [ProtoMember(2), RefersTo<OrderRewardConfig>(Required = true)] public int reward { get; set; }
        [ProtoMember(3), TextKey] public string i18n_key { get; set; } = "";
    }
}

/// <summary>Places of a contest that bring the same.</summary>
/// <param name="End">places above it, all bands so far together</param>
/// <param name="Reward">a row of <see cref="OrderRewardConfig"/></param>
/// <param name="Name">key of its name</param>
public readonly record struct RankBand(int End, int Reward, string Name);

public enum RankActivityType
{
    /// <summary>Points come from what players do anyway.</summary>
    Targets = 1,

    /// <summary>Points come from a board of orders, each with a deadline.</summary>
    Marathon = 2,
}

[ProtoContract]
public sealed class RankActivityList : IRowList<RankActivityConfig>
{
    [ProtoMember(1)] public List<RankActivityConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(RankActivityList))]
partial class TableModel;
