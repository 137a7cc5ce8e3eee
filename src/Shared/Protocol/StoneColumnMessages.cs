using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(StoneColumnList))]
partial class MessageModel;

/// <summary>Rings of turning stones: all of a map, or those that have changed.</summary>
[ProtoContract]
public sealed class StoneColumnList : Extensible
{
    [ProtoMember(1)] public List<StoneColumnItem> StoneColumnItems { get; } = [];
}

[ProtoContract]
public sealed class StoneColumnItem : Extensible
{
    /// <summary>The ring, on its map.</summary>
    [ProtoMember(1)] public int ItemId { get; set; }

    /// <summary>1 = every column shows the right sign, and has sunk.</summary>
    [ProtoMember(2)] public int IsRight { get; set; }

    [ProtoMember(3)] public List<StoneColumn> StoneColumns { get; } = [];
}

[ProtoContract]
public sealed class StoneColumn : Extensible
{
    /// <summary>Its place in the ring, from 0.</summary>
    [ProtoMember(1)] public int StoneId { get; set; }

    /// <summary>The sign that it shows, 1 to 4.</summary>
    [ProtoMember(2)] public int StoneStatus { get; set; }
}
