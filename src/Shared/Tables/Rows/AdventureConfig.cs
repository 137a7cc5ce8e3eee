using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A goal of the adventure.</summary>
[ProtoContract]
public sealed class AdventureConfig : TableRow<int, AdventureConfig, AdventureList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), TextKey("adventure.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(3), TextKey("adventure.desc.{0}")] public string desc { get; set; } = "";
    [ProtoMember(4), Asset("itemicon", "adventure{0}")] public List<string> icon { get; set; } = [];
    [ProtoMember(6, IsPacked = true), Holds<GoalKind>(First = true)] public int[] target_ids { get; set; } = [];    // then what it is about; no more: whatever it is
    [ProtoMember(7)] public int target_num { get; set; }
    [ProtoMember(8)] public int score { get; set; }    // what reaching it adds to the adventure
    [ProtoMember(9)] public int order { get; set; }

    public override int Key => id;

    public GoalKind Kind => (GoalKind)target_ids[0];

    /// <summary>The rows that it is about; none = any.</summary>
    public ReadOnlySpan<int> Targets => target_ids.AsSpan(1);
}

[ProtoContract]
public sealed class AdventureList : IRowList<AdventureConfig>
{
    [ProtoMember(1)] public List<AdventureConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(AdventureList))]
partial class TableModel;
