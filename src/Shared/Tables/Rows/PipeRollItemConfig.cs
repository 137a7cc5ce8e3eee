using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A kind of pipe, and where it is open as it turns.</summary>
[ProtoContract]
public sealed class PipeRollItemConfig : TableRow<int, PipeRollItemConfig, PipeRollItemList>
{
    /// <summary>The kind that is no pipe.</summary>
    public const int Blank = 1;

    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public List<sub_direction> direction { get; set; } = [];

    public override int Key => id;

    /// <summary>1: open to the next pipe of the line (x), to the one before (x1), to the line below (z), to the line above (z1).</summary>
    [ProtoContract]
    public sealed class sub_direction
    {
        [ProtoMember(1)] public int x { get; set; }
        [ProtoMember(2)] public int z { get; set; }
        [ProtoMember(3)] public int x1 { get; set; }
        [ProtoMember(4)] public int z1 { get; set; }
    }
}

[ProtoContract]
public sealed class PipeRollItemList : IRowList<PipeRollItemConfig>
{
    [ProtoMember(1)] public List<PipeRollItemConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(PipeRollItemList))]
partial class TableModel;
