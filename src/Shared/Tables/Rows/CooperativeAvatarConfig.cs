using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A part of a cooperative's badge or flag.</summary>
[ProtoContract]
public sealed class CooperativeAvatarConfig : TableRow<int, CooperativeAvatarConfig, CooperativeAvatarList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int type { get; set; }    // badge: 1 frame, 2 emblem, 3 background; flag: 4, 5
    [ProtoMember(3), Asset] public List<string> icon { get; set; } = [];
    [ProtoMember(4), TextKey] public string desc { get; set; } = "";    // how to get it
    [ProtoMember(5), Asset] public List<string> frame { get; set; } = [];    // on the Cooperative Hall
    [ProtoMember(7)] public int target { get; set; }    // progress that unlocks it; 0: free

    public override int Key => id;
}

[ProtoContract]
public sealed class CooperativeAvatarList : IRowList<CooperativeAvatarConfig>
{
    [ProtoMember(1)] public List<CooperativeAvatarConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(CooperativeAvatarList))]
partial class TableModel;
