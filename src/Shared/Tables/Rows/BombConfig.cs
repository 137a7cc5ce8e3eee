using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A use of powder: 1 the Popper, 2 the airship's drops, 3 its last one, 4 the barrel.</summary>
[ProtoContract]
public sealed class BombConfig : TableRow<int, BombConfig, BombList>
{
    public const int AirshipDrop = 2, LastAirshipDrop = 3;

    /// <summary>What an airship has with it, the last one included.</summary>
    public const int AirshipDrops = 5;

    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int type { get; set; }    // sent to the server
    [ProtoMember(3), RefersTo<ItemConfig>] public int cost_id { get; set; }
    [ProtoMember(4)] public int cost_num { get; set; }    // gems
    [ProtoMember(5)] public int power { get; set; }

    public override int Key => id;
}

[ProtoContract]
public sealed class BombList : IRowList<BombConfig>
{
    [ProtoMember(1)] public List<BombConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(BombList))]
partial class TableModel;
