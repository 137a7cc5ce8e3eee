/*
 * Holds the clearing targets of a map and their rewards, keyed by the map's id, and registers its
 * row list with TableModel for protobuf. Targets, the resources that represent them and their
 * rewards sit in three lists joined by index: achieve_target[2] goes with tmp_id[2] and reward[2].
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What there is to clear on a map, and what it pays.</summary>
[ProtoContract]
public sealed class ResourceTaskConfig : TableRow<int, ResourceTaskConfig, ResourceTaskList>
{
    /// <summary>
    /// Doubles as the table key, so two rows for the same map would share a key.
    /// </summary>
    [ProtoMember(1), RefersTo<MapConfig>] public int id { get; set; }
    [ProtoMember(2), Asset] public List<string> icon { get; set; } = [];
    [ProtoMember(3), TextKey("resourcetask.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(4), TextKey("resourcetask.desc.{0}")] public string describle { get; set; } = "";
    [ProtoMember(5)] public List<sub_achieve_target> achieve_target { get; set; } = [];
    // by target: the resource that stands for its group, and the reward
    [ProtoMember(6, IsPacked = true), RefersTo<MapResourceConfig>(Required = true), ParallelTo(nameof(achieve_target))]
    public int[] tmp_id { get; set; } = [];
    /// <summary>
    /// When a target is added, removed or moved, change tmp_id and this array at the same index, or
    /// later targets pair with the wrong resource and reward.
    /// </summary>
    [ProtoMember(7, IsPacked = true), RefersTo<OrderRewardConfig>(Required = true), ParallelTo(nameof(achieve_target))]
    public int[] reward { get; set; } = [];
    [ProtoMember(8), RefersTo<OrderRewardConfig>(Required = true)] public int last_reward { get; set; }    // for all targets together

    public override int Key => id;

    [ProtoContract]
    public sealed class sub_achieve_target
    {
        [ProtoMember(1)] public int group_id { get; set; }    // of resources
        [ProtoMember(2)] public int count { get; set; }
    }
}

[ProtoContract]
public sealed class ResourceTaskList : IRowList<ResourceTaskConfig>
{
    [ProtoMember(1)] public List<ResourceTaskConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ResourceTaskList))]
partial class TableModel;
