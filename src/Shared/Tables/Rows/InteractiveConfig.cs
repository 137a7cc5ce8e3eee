using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What a building does when it is tapped: one action after the other.</summary>
[ProtoContract]
public sealed class InteractiveConfig : TableRow<int, InteractiveConfig, InteractiveList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), RefersTo<MapConfig>] public int map_id { get; set; }
    [ProtoMember(3, IsPacked = true), RefersTo<InteractiveTypeConfig>] public int[] interactive_que { get; set; } = [];
    [ProtoMember(4, IsPacked = true)] public int[] interval_time { get; set; } = [];    // seconds after the action of the same place

    public override int Key => id;
}

[ProtoContract]
public sealed class InteractiveList : IRowList<InteractiveConfig>
{
    [ProtoMember(1)] public List<InteractiveConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(InteractiveList))]
partial class TableModel;
