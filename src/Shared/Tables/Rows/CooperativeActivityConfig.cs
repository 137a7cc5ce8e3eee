/*
 * Gathers the goals and prizes of one week in a cooperative season: point targets, ranks within a
 * group and global ranks. The three lists have entry types of their own, and their reward fields
 * do not all mean the same.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A week of a cooperative season.</summary>
[ProtoContract]
public sealed class CooperativeActivityConfig : TableRow<int, CooperativeActivityConfig, CooperativeActivityList>
{
    /// <summary>
    /// The key is this id alone; to find week 2 of a season, match season_id and week_index.
    /// </summary>
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int season_id { get; set; }
    /// <summary>
    /// An entry may be the id of an item or of a building, so look in both tables.
    /// </summary>
    [ProtoMember(3, IsPacked = true), RefersTo<ItemConfig, MapBuildingConfig>] public int[] season_task_target { get; set; } = [];    // in the first week
    [ProtoMember(5)] public int week_index { get; set; }    // from 1
    [ProtoMember(9)] public List<sub_target> target { get; set; } = [];
    [ProtoMember(10)] public List<sub_rank_group> rank_group { get; set; } = [];
    /// <summary>
    /// Each entry reaches up to the next one's start: ranks 1 to 3, 4 to 10, then 11 on. Rank 5
    /// thus falls under the second.
    /// </summary>
    [ProtoMember(11)] public List<sub_rank_global> rank_global { get; set; } = [];    // from rank 1, 4 and 11 on

    public override int Key => id;

    [ProtoContract]
    public sealed class sub_target
    {
        [ProtoMember(1)] public int target_point { get; set; }
        [ProtoMember(2), RefersTo<OrderRewardConfig>] public int reward { get; set; }
    }

    [ProtoContract]
    public sealed class sub_rank_group
    {
        [ProtoMember(1)] public int index { get; set; }
        [ProtoMember(2), RefersTo<OrderRewardConfig>] public int reward { get; set; }
        [ProtoMember(3)] public int rank_score { get; set; }
    }

    [ProtoContract]
    public sealed class sub_rank_global
    {
        [ProtoMember(1)] public int index { get; set; }
        /// <summary>
        /// An amount, whereas reward in sub_target and sub_rank_group is the id of an
        /// OrderRewardConfig row; do not look this one up there.
        /// </summary>
        [ProtoMember(2)] public int reward { get; set; }    // pieces of the item that all of them give
        [ProtoMember(3), TextKey] public string i18n_key { get; set; } = "";
    }
}

[ProtoContract]
public sealed class CooperativeActivityList : IRowList<CooperativeActivityConfig>
{
    [ProtoMember(1)] public List<CooperativeActivityConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(CooperativeActivityList))]
partial class TableModel;
