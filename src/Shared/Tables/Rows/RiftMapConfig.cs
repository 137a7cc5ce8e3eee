/*
 * Links a map, by its id, to a set of resource swaps.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A map that the rift changes.</summary>
[ProtoContract]
public sealed class RiftMapConfig : TableRow<int, RiftMapConfig, RiftMapList>
{
    [ProtoMember(1), RefersTo<MapConfig>] public int id { get; set; }
    /// <summary>
    /// Matches the res_replace_id column of RiftReplaceResourceConfig, not its id, so several rows
    /// there can form one set.
    /// </summary>
    [ProtoMember(2)] public int res_replace_id { get; set; }    // the set of RiftReplaceResource

    public override int Key => id;
}

[ProtoContract]
public sealed class RiftMapList : IRowList<RiftMapConfig>
{
    [ProtoMember(1)] public List<RiftMapConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(RiftMapList))]
partial class TableModel;
