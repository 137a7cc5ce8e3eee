/*
 * Holds what a boat trip to an island needs and yields: the level and cost to open it, the length
 * and price of a trip, and the rewards. Rows are looked up by id. Costs, rewards and chest
 * positions are nested messages, while extras to take along and the Captain's Box refer to other
 * tables by id.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>An island that boats from the pier sail to.</summary>
[ProtoContract]
public sealed class IslandConfig : TableRow<int, IslandConfig, IslandList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), TextKey("island.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(3), TextKey("island.desc.{0}")] public string desc { get; set; } = "";
    [ProtoMember(4), Asset("itemicon", "island{0}")] public List<string> res_name { get; set; } = [];
    [ProtoMember(5), Asset("island", "{0}")] public List<string> res_bg_name { get; set; } = [];
    [ProtoMember(6), Asset("island", "{0}")] public List<string> res_pic_name { get; set; } = [];
    [ProtoMember(7)] public int unlock_level { get; set; }
    /// <summary>
    /// Paid to open the island, apart from gold_cost, which is due again for each trip.
    /// </summary>
    [ProtoMember(8)] public List<sub_unlock_cost> unlock_cost { get; set; } = [];
    [ProtoMember(9)] public int trip_time { get; set; }    // seconds
    [ProtoMember(10)] public int gold_cost { get; set; }    // for each trip
    [ProtoMember(11)] public List<sub_reward> reward { get; set; } = [];
    [ProtoMember(12, IsPacked = true), RefersTo<ItemExProbabilityUpConfig>] public int[] probability_add { get; set; } = [];    // what may be taken along
    /// <summary>
    /// A single OrderRewardConfig id, whereas IslandChestConfig.reward lists several to pick from.
    /// </summary>
    [ProtoMember(13), RefersTo<OrderRewardConfig>] public int reward_drop_list { get; set; }    // in the Captain's Box
    /// <summary>
    /// Covers trip_time in full, so it is not a price per second or minute.
    /// </summary>
    [ProtoMember(14)] public int skip_gem_cost { get; set; }    // for the whole trip
    [ProtoMember(15)] public List<sub_chest_pos> chest_pos { get; set; } = [];    // where chests may drift by

    public override int Key => id;

    [ProtoContract]
    public sealed class sub_unlock_cost
    {
        [ProtoMember(1), Goods] public int id { get; set; }
        [ProtoMember(2)] public int num { get; set; }
    }

    /// <summary>
    /// One possible reward, with its own range of amounts and its own chance.
    /// </summary>
    [ProtoContract]
    public sealed class sub_reward
    {
        [ProtoMember(1), Goods] public int id { get; set; }
        [ProtoMember(2)] public int num_min { get; set; }
        [ProtoMember(3)] public int num_max { get; set; }
        /// <summary>
        /// On a scale to 100, not a fraction: 25 means one trip in four.
        /// </summary>
        [ProtoMember(4)] public int probability { get; set; }    // percent
        [ProtoMember(5)] public int defalut_num { get; set; }
    }

    /// <summary>
    /// Has the same shape as IslandChestConfig.sub_position but is a separate type, so values have
    /// to be copied over field by field.
    /// </summary>
    [ProtoContract]
    public sealed class sub_chest_pos
    {
        [ProtoMember(1)] public int x { get; set; }
        [ProtoMember(2)] public int y { get; set; }
    }
}

[ProtoContract]
public sealed class IslandList : IRowList<IslandConfig>
{
    [ProtoMember(1)] public List<IslandConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(IslandList))]
partial class TableModel;
