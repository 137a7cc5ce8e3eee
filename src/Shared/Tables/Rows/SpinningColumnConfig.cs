using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What a stone column shows.</summary>
public enum SpinningColumnState { None = 0, Symbol_1 = 1, Symbol_2 = 2, Symbol_3 = 3, Symbol_4 = 4, Down = 5 }

/// <summary>A stone column that turns from sign to sign, and from the last one to the first.</summary>
[ProtoContract]
public sealed class SpinningColumnConfig : TableRow<int, SpinningColumnConfig, SpinningColumnList>
{
    /// <summary>How many signs a column has.</summary>
    public const int STATUS_COUNT = 4;

    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), Holds<SpinningColumnState>] public int pre_status { get; set; }    // the sign at the beginning
    [ProtoMember(3), Holds<SpinningColumnState>] public int correct_status { get; set; }    // the right one
    [ProtoMember(4), RefersTo<MapBuildingConfig>] public int config_id { get; set; }    // its model, and what a turn costs

    public override int Key => id;

    /// <summary>The sign that comes after another.</summary>
    public static int StatusAfter(int status) => status % STATUS_COUNT + 1;
}

[ProtoContract]
public sealed class SpinningColumnList : IRowList<SpinningColumnConfig>
{
    [ProtoMember(1)] public List<SpinningColumnConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(SpinningColumnList))]
partial class TableModel;
