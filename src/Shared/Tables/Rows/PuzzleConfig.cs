using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A picture in pieces. Cells and pieces are numbered row by row, from the upper left.</summary>
[ProtoContract]
public sealed class PuzzleConfig : TableRow<int, PuzzleConfig, PuzzleList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2, IsPacked = true)] public int[] row_column { get; set; } = [];    // rows, columns
    [ProtoMember(3)] public int init_count { get; set; }    // pieces that are there from the start
    [ProtoMember(4), RefersTo<OrderRewardConfig>] public int drop_out_id { get; set; }    // for who finishes it
    [ProtoMember(5), Asset] public List<string> icon_light { get; set; } = [];    // the picture
    [ProtoMember(6), Asset] public List<string> icon_dark { get; set; } = [];    // what lies behind the pieces

    public override int Key => id;

    public int Rows => row_column.ElementAtOrDefault(0);
    public int Columns => row_column.ElementAtOrDefault(1);
    public int PieceCount => Rows * Columns;
}

[ProtoContract]
public sealed class PuzzleList : IRowList<PuzzleConfig>
{
    [ProtoMember(1)] public List<PuzzleConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(PuzzleList))]
partial class TableModel;
