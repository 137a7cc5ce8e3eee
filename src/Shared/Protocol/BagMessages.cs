using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(Package))]
[ProtoSerializable(typeof(PrizeList))]
[ProtoSerializable(typeof(DropOut))]
[ProtoSerializable(typeof(RankDropOut))]
[ProtoSerializable(typeof(TurnTable))]
partial class MessageModel;

/// <summary>An id with a number: rewards, costs, drops and many lists of the features.</summary>
[ProtoContract]
public sealed class StructIDNum : Extensible
{
    [ProtoMember(1)] public int ItemId { get; set; }
    [ProtoMember(2)] public int ItemNum { get; set; }
}

/// <summary>Counts of the bag; items that are not listed keep theirs.</summary>
[ProtoContract]
public sealed class Package : Extensible
{
    [ProtoMember(1)] public List<PackageItem> PackageItemLists { get; } = [];
}

[ProtoContract]
public sealed class PackageItem : Extensible
{
    /// <summary>Above 20000 a building held in the bag.</summary>
    [ProtoMember(1)] public int ItemId { get; set; }

    /// <summary>How many there are now, not how many came.</summary>
    [ProtoMember(2)] public int Count { get; set; }
}

/// <summary>A reward that waits to be put on the map.</summary>
[ProtoContract]
public sealed class Prize : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>An item, a building or a chest.</summary>
    [ProtoMember(2)] public int ResourceId { get; set; }

    [ProtoMember(3)] public int Count { get; set; }

    /// <summary>The list that shows it: 1 prizes, 2 gifts.</summary>
    [ProtoMember(4)] public int PrizeType { get; set; }
}

/// <summary>All prizes that wait; replaces the list.</summary>
[ProtoContract]
public sealed class PrizeList : Extensible
{
    [ProtoMember(1)] public List<Prize> Prizes { get; } = [];
}

/// <summary>What an action dropped, to be shown; the counts come in <see cref="Package"/> and <see cref="Player"/>.</summary>
[ProtoContract]
public sealed class DropOut : Extensible
{
    [ProtoMember(1)] public List<StructIDNum> ItemDrops { get; } = [];

    /// <summary>How to show it.</summary>
    [ProtoMember(2)] public int Type { get; set; }
}

[ProtoContract]
public sealed class RankDropOut : Extensible
{
    [ProtoMember(1)] public List<StructIDNum> ItemDrops { get; } = [];
    [ProtoMember(2)] public int Type { get; set; }
}

[ProtoContract]
public sealed class TurnTable : Extensible
{
    /// <summary>Despite its name the index of the result.</summary>
    [ProtoMember(1)] public int Cost { get; set; }
}
