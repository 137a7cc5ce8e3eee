using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What friends are allowed. There is one row.</summary>
[ProtoContract]
public sealed class FriendConfig : TableRow<int, FriendConfig, FriendList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int open_lv { get; set; }
    [ProtoMember(3)] public int friend_cap { get; set; }    // without the one that everybody has
    [ProtoMember(4)] public int apply_aging { get; set; }    // seconds that an application stays
    [ProtoMember(9)] public int gift_cap { get; set; }
    [ProtoMember(10)] public int currency_cap { get; set; }    // clovers
    [ProtoMember(15), Asset] public List<string> chest_res { get; set; } = [];    // a gift's balloon
    [ProtoMember(16), Asset] public List<string> chest_res_npc { get; set; } = [];

    public override int Key => id;

    public static FriendConfig? Instance => GetRow(1);
}

[ProtoContract]
public sealed class FriendList : IRowList<FriendConfig>
{
    [ProtoMember(1)] public List<FriendConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(FriendList))]
partial class TableModel;
