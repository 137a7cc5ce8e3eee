using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A board of tiles with two sides, and what stands around it.</summary>
[ProtoContract]
public sealed class ReversiConfig : TableRow<int, ReversiConfig, ReversiList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public string note { get; set; } = "";
    [ProtoMember(3), RefersTo<MapConfig>] public int map_id { get; set; }
    [ProtoMember(4), Holds<ReversiTriggerType>] public int trigger_type { get; set; }
    [ProtoMember(5)] public int trigger_parameter { get; set; }    // the building at which it starts, or the story after which it does
    [ProtoMember(6), RefersTo<MapBuildingConfig>] public int chess_id { get; set; }    // its tiles
    [ProtoMember(7)] public List<PBintArray> chessboard { get; set; } = [];    // 0: no tile there
    [ProtoMember(8, IsPacked = true)] public int[] preset_list_id { get; set; } = [];    // one of them is drawn for each deal
    [ProtoMember(9), RefersTo<MapBuildingConfig>] public int restart_id { get; set; }    // deals anew
    [ProtoMember(10), RefersTo<MapBuildingConfig>] public int reset_id { get; set; }    // puts the last deal back

    public override int Key => id;
}

public enum ReversiTriggerType { None = 0, Build = 1, Story = 2 }

[ProtoContract]
public sealed class ReversiList : IRowList<ReversiConfig>
{
    [ProtoMember(1)] public List<ReversiConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ReversiList))]
partial class TableModel;
