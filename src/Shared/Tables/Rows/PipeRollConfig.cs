using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>The games of pipes on a map.</summary>
[ProtoContract]
public sealed class PipeRollConfig : TableRow<int, PipeRollConfig, PipeRollList>
{
    [ProtoMember(1), RefersTo<MapConfig>] public int id { get; set; }
    [ProtoMember(2, IsPacked = true), RefersTo<PipeRollListConfig>] public int[] customs { get; set; } = [];    // its levels, one after the other

    public override int Key => id;
}

[ProtoContract]
public sealed class PipeRollList : IRowList<PipeRollConfig>
{
    [ProtoMember(1)] public List<PipeRollConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(PipeRollList))]
partial class TableModel;
