using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(Player))]
[ProtoSerializable(typeof(SingleUse))]
[ProtoSerializable(typeof(Gift))]
[ProtoSerializable(typeof(AirshipInfo))]
partial class MessageModel;

/// <summary>The player's own record.</summary>
[ProtoContract]
public sealed class Player : Extensible
{
    [ProtoMember(1)] public int UserId { get; set; }
    [ProtoMember(2)] public int Exp { get; set; }
    [ProtoMember(3)] public int Level { get; set; }
    [ProtoMember(4)] public int GoldNum { get; set; }
    [ProtoMember(5)] public int GemNum { get; set; }

    /// <summary>Energy as counted at <see cref="PowerRefreshTime"/>.</summary>
    [ProtoMember(6)] public int PowerNum { get; set; }

    /// <summary>0 = energy does not come back.</summary>
    [ProtoMember(7)] public int PowerRefreshTime { get; set; }

    [ProtoMember(8)] public int CurrentMap { get; set; }
    [ProtoMember(9)] public string UserName { get; set; } = "";
    [ProtoMember(10)] public int ChangePower { get; set; }

    /// <summary>What <see cref="Action"/> gained; the totals above contain it already.</summary>
    [ProtoMember(11)] public List<StructIDNum> ChangePlayers { get; } = [];

    /// <summary>The action that produced this record.</summary>
    [ProtoMember(12)] public string Action { get; set; } = "";

    /// <summary>By kind of advert its status; a kind not listed has status 0.</summary>
    [ProtoMember(13)] public List<StructIDNum> AdStatus { get; } = [];

    [ProtoMember(14)] public int VipEndTime { get; set; }
    [ProtoMember(15)] public bool VipFree { get; set; }
    [ProtoMember(16)] public bool VipShow { get; set; }
    [ProtoMember(17)] public int Code { get; set; }
    [ProtoMember(18)] public int Avatar { get; set; }

    /// <summary>The medal shown in each slot of the profile, 0 = empty.</summary>
    [ProtoMember(19, IsPacked = true)] public int[]? Medals { get; set; }

    [ProtoMember(20)] public bool IsJoinCoopActivity { get; set; }
}

/// <summary>One-off counters.</summary>
[ProtoContract]
public sealed class SingleUse : Extensible
{
    [ProtoMember(1)] public int BuyPowerCount { get; set; }
    [ProtoMember(2)] public int BombUnlock { get; set; }
}

/// <summary>The gift packs on offer: one or two rows of the payment table.</summary>
[ProtoContract]
public sealed class Gift : Extensible
{
    [ProtoMember(1, IsPacked = true)] public int[]? GiftIds { get; set; }
    [ProtoMember(2)] public int EndTime { get; set; }
}

[ProtoContract]
public sealed class AirshipInfo : Extensible
{
    [ProtoMember(1)] public int AppearTime { get; set; }
}
