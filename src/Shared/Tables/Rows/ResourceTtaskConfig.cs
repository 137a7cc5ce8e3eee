/*
 * Holds, by map id, clearing targets that each name a single resource row and a count, where
 * ResourceTaskConfig counts by resource group. Rewards pair with targets by index, and last_reward
 * stands apart from them. The row list is registered with TableModel for protobuf.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What there is to clear on a map, resource by resource. Nothing in the game asks for it.</summary>
[ProtoContract]
public sealed class ResourceTtaskConfig : TableRow<int, ResourceTtaskConfig, ResourceTtaskList>
{
    [ProtoMember(1), RefersTo<MapConfig>] public int id { get; set; }
    [ProtoMember(2), Asset] public List<string> icon { get; set; } = [];
    [ProtoMember(3), TextKey] public string name { get; set; } = "";
    [ProtoMember(4), TextKey] public string describle { get; set; } = "";
    [ProtoMember(5)] public List<sub_achieve_target> achieve_target { get; set; } = [];
    /// <summary>
    /// Field 6 is tmp_id in ResourceTaskConfig, whose rewards are field 7, so bytes written for one
    /// table can't be read as the other.
    /// </summary>
    [ProtoMember(6, IsPacked = true), RefersTo<OrderRewardConfig>] public int[] reward { get; set; } = [];    // by target
    [ProtoMember(7), RefersTo<OrderRewardConfig>] public int last_reward { get; set; }

    public override int Key => id;

    [ProtoContract]
    public sealed class sub_achieve_target
    {
        [ProtoMember(1), RefersTo<MapResourceConfig>] public int resource_id { get; set; }
        [ProtoMember(2)] public int count { get; set; }
    }
}

[ProtoContract]
public sealed class ResourceTtaskList : IRowList<ResourceTtaskConfig>
{
    [ProtoMember(1)] public List<ResourceTtaskConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ResourceTtaskList))]
partial class TableModel;
