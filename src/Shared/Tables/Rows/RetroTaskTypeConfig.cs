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
    [ProtoMember(5, IsPacked = true), Holds<GoalKind>(First = true)] public int[] target_ids { get; set; } = [];    // then what it is about; no more: whatever it is

    public override int Key => id;

    public GoalKind Kind => (GoalKind)target_ids[0];

    /// <summary>The rows that it is about; none = any.</summary>
    public ReadOnlySpan<int> Targets => target_ids.AsSpan(1);
}

[ProtoContract]
public sealed class RetroTaskTypeList : IRowList<RetroTaskTypeConfig>
{
    [ProtoMember(1)] public List<RetroTaskTypeConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(RetroTaskTypeList))]
partial class TableModel;
