using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(Pier))]
partial class MessageModel;

/// <summary>A pier, or only those of its boats and chests that have changed.</summary>
[ProtoContract]
public sealed class Pier : Extensible
{
    /// <summary>The building on its map.</summary>
    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>Islands that boats may sail to.</summary>
    [ProtoMember(2, IsPacked = true)] public int[]? Islands { get; set; }

    [ProtoMember(3)] public List<PierShip> Ships { get; } = [];
    [ProtoMember(4)] public List<PierChest> Chests { get; } = [];
    [ProtoMember(5)] public int BuffStatus { get; set; }
}

[ProtoContract]
public sealed class PierShip : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>Where it has been sent; 0 = it lies at the pier.</summary>
    [ProtoMember(2)] public int IslandConfigId { get; set; }

    [ProtoMember(3)] public int StartTime { get; set; }

    /// <summary>When it is back; 0 = it lies at the pier.</summary>
    [ProtoMember(4)] public int FinishTime { get; set; }

    /// <summary>What it has taken along for better luck; 0 = nothing.</summary>
    [ProtoMember(5)] public int AdditionItemId { get; set; }

    /// <summary>What it has just brought: one entry for each reward of the island, also where there was none, then the Captain's Box.</summary>
    [ProtoMember(6)] public List<StructIDNum> Rewards { get; } = [];

    /// <summary>1 = the laboratory has made what it took along better.</summary>
    [ProtoMember(7)] public int BuffStatus { get; set; }
}

/// <summary>A chest that drifts on the sea.</summary>
[ProtoContract]
public sealed class PierChest : Extensible
{
    /// <summary>What becomes of one that the player has tapped: some are free, others are paid for or drift on.</summary>
    public const int Free = 0, Bought = 1, LeftAlone = 2;

    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>Its row.</summary>
    [ProtoMember(2)] public int ConfigId { get; set; }

    /// <summary>How often it was taken on the day when it was taken last.</summary>
    [ProtoMember(3)] public int Count { get; set; }

    /// <summary>When it was taken last; 0 = never.</summary>
    [ProtoMember(4)] public int ClaimTime { get; set; }

    /// <summary>What has just been in it.</summary>
    [ProtoMember(5)] public List<StructIDNum> Rewards { get; } = [];
}
