using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A kind of target on an event map that is open again.</summary>
[ProtoContract]
public sealed class RetroTaskTypeConfig : TableRow<int, RetroTaskTypeConfig, RetroTaskTypeList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), Asset] public List<string> icon { get; set; } = [];
    [ProtoMember(3), TextKey("retrotask.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(4), TextKey("retrotask.desc.{0}")] public string desc { get; set; } = "";

    public override int Key => id;
}

[ProtoContract]
public sealed class RetroTaskTypeList : IRowList<RetroTaskTypeConfig>
{
    [ProtoMember(1)] public List<RetroTaskTypeConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(RetroTaskTypeList))]
partial class TableModel;
