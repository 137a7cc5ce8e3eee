using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What prizes are worth that a player has won before, in the coin of the map that is open again.</summary>
[ProtoContract]
public sealed class RetroActivityChangeConfig : TableRow<int, RetroActivityChangeConfig, RetroActivityChangeList>
{
    [ProtoMember(1), RefersTo<MapConfig>] public int id { get; set; }
    [ProtoMember(2)] public List<sub_change> change { get; set; } = [];

    public override int Key => id;

    /// <summary>Coins for a piece; 0 = it stays what it is.</summary>
    public int WorthOf(int item) => change.Find(it => it.change_id == item)?.change_num ?? 0;

    [ProtoContract]
    public sealed class sub_change
    {
        [ProtoMember(1), Goods] public int change_id { get; set; }
        [ProtoMember(2)] public int change_num { get; set; }    // coins for a piece
    }
}

[ProtoContract]
public sealed class RetroActivityChangeList : IRowList<RetroActivityChangeConfig>
{
    [ProtoMember(1)] public List<RetroActivityChangeConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(RetroActivityChangeList))]
partial class TableModel;
