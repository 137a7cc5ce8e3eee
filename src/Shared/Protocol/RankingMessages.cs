using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(RankActivityInfo))]
[ProtoSerializable(typeof(RankList))]
[ProtoSerializable(typeof(CooperativeActivityStart))]
partial class MessageModel;

/// <summary>The player's state in the ranking that runs.</summary>
[ProtoContract]
public sealed class RankActivityInfo : Extensible
{
    [ProtoMember(1)] public int RankActivityId { get; set; }
    [ProtoMember(2)] public int Score { get; set; }
    [ProtoMember(3)] public int EndTime { get; set; }
    [ProtoMember(4)] public bool HasMarathonReward { get; set; }
    [ProtoMember(5)] public int GroupRank { get; set; }
    [ProtoMember(6)] public int GlobalRank { get; set; }
    [ProtoMember(7)] public bool HasGroupReward { get; set; }
    [ProtoMember(8)] public bool HasGlobalReward { get; set; }

    /// <summary>The ranking is closed: nobody's score changes any more.</summary>
    [ProtoMember(9)] public bool IsEnd { get; set; }

    [ProtoMember(10, IsPacked = true)] public int[]? TargetClaimedIds { get; set; }

    /// <summary>Counts towards the targets instead of <see cref="Score"/> when the ranking has a shop.</summary>
    [ProtoMember(11)] public int ShopScore { get; set; }

    /// <summary>The player's places, the first being 1; 0 where the server does not tell them beside the lists.</summary>
    [ProtoMember(12)] public int GroupPlace { get; set; }

    /// <inheritdoc cref="GroupPlace"/>
    [ProtoMember(13)] public int GlobalPlace { get; set; }

    /// <summary>The server wants to hear when the player has seen how it ended.</summary>
    [ProtoMember(14)] public bool AwaitsLook { get; set; }
}

[ProtoContract]
public sealed class RankList : Extensible
{
    [ProtoMember(1)] public List<RankInfo> RankLists { get; } = [];
}

[ProtoContract]
public sealed class RankInfo : Extensible
{
    [ProtoMember(1)] public int UserId { get; set; }
    [ProtoMember(2)] public string UserName { get; set; } = "";
    [ProtoMember(3)] public int Score { get; set; }
    [ProtoMember(4)] public int RankIndex { get; set; }
}

/// <summary>A new activity of the cooperatives has begun.</summary>
[ProtoContract]
public sealed class CooperativeActivityStart : Extensible
{
    [ProtoMember(1)] public bool IsStart { get; set; }
}
