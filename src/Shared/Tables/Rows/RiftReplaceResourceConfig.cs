using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>Which resources a rift swaps for another.</summary>
[ProtoContract]
public sealed class RiftReplaceResourceConfig : TableRow<int, RiftReplaceResourceConfig, RiftReplaceResourceList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int res_replace_id { get; set; }    // the set it belongs to
    [ProtoMember(3, IsPacked = true)] public int[] series { get; set; } = [];    // types of resources

    public override int Key => id;
}

[ProtoContract]
public sealed class RiftReplaceResourceList : IRowList<RiftReplaceResourceConfig>
{
    [ProtoMember(1)] public List<RiftReplaceResourceConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(RiftReplaceResourceList))]
partial class TableModel;
