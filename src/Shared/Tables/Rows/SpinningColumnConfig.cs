using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A stone column that turns from sign to sign, 1 to 4 and around again.</summary>
[ProtoContract]
public sealed class SpinningColumnConfig : TableRow<int, SpinningColumnConfig, SpinningColumnList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int pre_status { get; set; }    // the sign at the beginning
    [ProtoMember(3)] public int correct_status { get; set; }    // the right one
    [ProtoMember(4), RefersTo<MapBuildingConfig>] public int config_id { get; set; }    // its model, and what a turn costs

    public override int Key => id;
}

[ProtoContract]
public sealed class SpinningColumnList : IRowList<SpinningColumnConfig>
{
    [ProtoMember(1)] public List<SpinningColumnConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(SpinningColumnList))]
partial class TableModel;
