using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A level of the game of pipes: water has to run from all springs to all drains.</summary>
[ProtoContract]
public sealed class PipeRollListConfig : TableRow<int, PipeRollListConfig, PipeRollListList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public List<sub_pipe_rool_list> pipe_rool_list { get; set; } = [];    // line by line
    [ProtoMember(3)] public int x { get; set; }    // pipes in a line
    [ProtoMember(4)] public int y { get; set; }    // lines
    [ProtoMember(5, IsPacked = true), RefersTo<PipeRollItemConfig>] public int[] rev_point { get; set; } = [];    // the kinds that are springs
    [ProtoMember(6, IsPacked = true), RefersTo<PipeRollItemConfig>] public int[] terminus { get; set; } = [];    // the kinds that are drains
    [ProtoMember(7), RefersTo<MapBuildingConfig>] public int build_res_id { get; set; }    // the buildings that show them

    public override int Key => id;

    [ProtoContract]
    public sealed class sub_pipe_rool_list
    {
        [ProtoMember(1), RefersTo<PipeRollItemConfig>] public int id { get; set; }    // the kind of pipe
        [ProtoMember(2)] public int type { get; set; }    // how it lies at the start
    }
}

[ProtoContract]
public sealed class PipeRollListList : IRowList<PipeRollListConfig>
{
    [ProtoMember(1)] public List<PipeRollListConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(PipeRollListList))]
partial class TableModel;
