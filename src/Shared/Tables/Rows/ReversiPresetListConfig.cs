using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>How one tile of a deal lies at the start. Tiles that a list leaves out are up to chance.</summary>
[ProtoContract]
public sealed class ReversiPresetListConfig : TableRow<int, ReversiPresetListConfig, ReversiPresetListList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public string note { get; set; } = "";
    [ProtoMember(3)] public int preset_list_id { get; set; }
    [ProtoMember(4, IsPacked = true)] public int[] position { get; set; } = [];    // column, row
    [ProtoMember(5), Holds<ReversiGridStat>] public int chess_type { get; set; }

    public override int Key => id;
}

[ProtoContract]
public sealed class ReversiPresetListList : IRowList<ReversiPresetListConfig>
{
    [ProtoMember(1)] public List<ReversiPresetListConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ReversiPresetListList))]
partial class TableModel;
