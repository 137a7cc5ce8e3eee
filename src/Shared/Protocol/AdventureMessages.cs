using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(Adventure))]
partial class MessageModel;

/// <summary>How far the player is with the adventure.</summary>
[ProtoContract]
public sealed class Adventure : Extensible
{
    /// <summary>Counts from the start of the first level; 0 = as before.</summary>
    [ProtoMember(1)] public int Score { get; set; }

    /// <summary>0 = as before.</summary>
    [ProtoMember(2)] public int Level { get; set; }

    /// <summary>The gifts of this level that have been claimed, by their places, the latest last; null = none.</summary>
    [ProtoMember(3, IsPacked = true)] public int[]? Rewards { get; set; }

    /// <summary>Goals that have begun: all of them, or those that have changed.</summary>
    [ProtoMember(4)] public List<AdventureItems> AdventureItems { get; } = [];
}

/// <summary>How far a goal of the adventure is.</summary>
[ProtoContract]
public sealed class AdventureItems : Extensible
{
    [ProtoMember(1)] public int ConfigId { get; set; }
    [ProtoMember(2)] public int Count { get; set; }
}
