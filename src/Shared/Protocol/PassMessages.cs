using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(BattlePass))]
[ProtoSerializable(typeof(BattlePassReward))]
partial class MessageModel;

/// <summary>How far the player is in this season's pass. What has not changed may be missing.</summary>
[ProtoContract]
public sealed class BattlePass : Extensible
{
    /// <summary>The season's row.</summary>
    [ProtoMember(1)] public int ConfigId { get; set; }

    /// <summary>From 1.</summary>
    [ProtoMember(2)] public int PassLevel { get; set; }

    /// <summary>All stars of the season.</summary>
    [ProtoMember(3)] public int PassExp { get; set; }

    /// <summary>0 free, 1 bought, 2 the top pass.</summary>
    [ProtoMember(4)] public int IsPay { get; set; }

    [ProtoMember(5)] public List<BattlePassReward> BattlePassRewards { get; } = [];

    [ProtoMember(6)] public int FinishTime { get; set; }
}

/// <summary>What the player has taken of a level's rewards.</summary>
[ProtoContract]
public sealed class BattlePassReward : Extensible
{
    /// <summary>The level's row. Those of levels that come round again go on after the last one.</summary>
    [ProtoMember(1)] public int ConfigId { get; set; }

    [ProtoMember(2)] public bool FreeReceived { get; set; }
    [ProtoMember(3)] public bool PayReceived { get; set; }
}
