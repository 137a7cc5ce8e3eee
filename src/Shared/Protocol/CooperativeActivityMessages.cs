using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(CooperativeActivityDate))]
[ProtoSerializable(typeof(CooperativeSeasonInfo))]
[ProtoSerializable(typeof(CooperativeScore))]
[ProtoSerializable(typeof(CooperativeActivityReviews))]
[ProtoSerializable(typeof(CooperativeRankGroupInfo))]
[ProtoSerializable(typeof(CooperativeRankGroupScoreLogs))]
[ProtoSerializable(typeof(CooperativeRankGroupReward))]
[ProtoSerializable(typeof(CooperativeRankGlobalInfo))]
[ProtoSerializable(typeof(CooperativeShopExchangeInfo))]
partial class MessageModel;

/// <summary>When the week's activity and its season begin and end.</summary>
[ProtoContract]
public sealed class CooperativeActivityDate : Extensible
{
    [ProtoMember(1)] public int ActivityStartDate { get; set; }
    [ProtoMember(2)] public int ActivityEndDate { get; set; }

    /// <summary>0 = there is no season.</summary>
    [ProtoMember(3)] public int SeasonStartDate { get; set; }

    [ProtoMember(4)] public int SeasonEndDate { get; set; }
    [ProtoMember(5)] public int NextSeasonStartDate { get; set; }
    [ProtoMember(6)] public int SeasonId { get; set; }
    [ProtoMember(7)] public int ActivityId { get; set; }
    [ProtoMember(8)] public int NextActivityStartDate { get; set; }
}

/// <summary>One week of a cooperative.</summary>
[ProtoContract]
public sealed class CooperativeActivity : Extensible
{
    [ProtoMember(1)] public int ActivityId { get; set; }

    /// <summary>The division.</summary>
    [ProtoMember(2)] public int CurrentLevel { get; set; }

    [ProtoMember(3)] public int ActivityJoinNum { get; set; }
    [ProtoMember(4)] public int ChestClaimedNum { get; set; }
    [ProtoMember(5)] public bool IsJoin { get; set; }

    /// <summary>The group's reward waits.</summary>
    [ProtoMember(6)] public bool RankGroupReward { get; set; }

    [ProtoMember(7)] public int ActivityScore { get; set; }
}

/// <summary>The cooperative's weeks of this season.</summary>
[ProtoContract]
public sealed class CooperativeSeasonInfo : Extensible
{
    [ProtoMember(1)] public List<CooperativeActivity> CooperativeActivities { get; } = [];
}

/// <summary>The cooperative's points of this week.</summary>
[ProtoContract]
public sealed class CooperativeScore : Extensible
{
    [ProtoMember(1)] public int ActivityScore { get; set; }
}

/// <summary>How a cooperative has done so far.</summary>
[ProtoContract]
public sealed class CooperativeActivityReviews : Extensible
{
    [ProtoMember(1)] public List<CooperativeActivityReview> cooperative_activity_review { get; } = [];
}

/// <summary>How often it was at this place in this division.</summary>
[ProtoContract]
public sealed class CooperativeActivityReview : Extensible
{
    [ProtoMember(1)] public int Level { get; set; }
    [ProtoMember(2)] public int Rank { get; set; }
    [ProtoMember(3)] public int Count { get; set; }
}

/// <summary>The week's rivals, the first one first.</summary>
[ProtoContract]
public sealed class CooperativeRankGroupInfo : Extensible
{
    [ProtoMember(1)] public List<CooperativeRankGroup> CooperativeRankGroups { get; } = [];
}

[ProtoContract]
public sealed class CooperativeRankGroup : Extensible
{
    [ProtoMember(1)] public int CooperativeId { get; set; }
    [ProtoMember(2)] public string Name { get; set; } = "";
    [ProtoMember(3)] public string BadgeAndFlag { get; set; } = "";
    [ProtoMember(4)] public int ActivityScore { get; set; }
    [ProtoMember(5)] public int CoopLevel { get; set; }
}

/// <summary>How the group's points have grown: the replay of the week.</summary>
[ProtoContract]
public sealed class CooperativeRankGroupScoreLogs : Extensible
{
    [ProtoMember(1)] public List<CooperativeRankGroupScoreLog> cooperative_rank_group_score_log { get; } = [];
}

[ProtoContract]
public sealed class CooperativeRankGroupScoreLog : Extensible
{
    [ProtoMember(1)] public int CooperativeId { get; set; }
    [ProtoMember(2)] public int ActivityScore { get; set; }
}

/// <summary>What the week that has ended pays.</summary>
[ProtoContract]
public sealed class CooperativeRankGroupReward : Extensible
{
    [ProtoMember(1)] public List<StructIDNum> CoopRankGroupRewards { get; } = [];
    [ProtoMember(2)] public List<CooperativeRankGroupRewardChest> CooperativeRankGroupRewardChests { get; } = [];

    /// <summary>The division before this week.</summary>
    [ProtoMember(3)] public int OldLevel { get; set; }
}

[ProtoContract]
public sealed class CooperativeRankGroupRewardChest : Extensible
{
    [ProtoMember(1)] public List<StructIDNum> CoopRankChestRewards { get; } = [];
}

/// <summary>The best cooperatives of the world, the first one first.</summary>
[ProtoContract]
public sealed class CooperativeRankGlobalInfo : Extensible
{
    [ProtoMember(1)] public List<CooperativeRankGlobal> CooperativeRankGlobals { get; } = [];
}

[ProtoContract]
public sealed class CooperativeRankGlobal : Extensible
{
    [ProtoMember(1)] public int CooperativeId { get; set; }
    [ProtoMember(2)] public string Name { get; set; } = "";
    [ProtoMember(3)] public string BadgeAndFlag { get; set; } = "";

    /// <summary>In hundredths of a point.</summary>
    [ProtoMember(4)] public int SeasonScore { get; set; }

    [ProtoMember(5)] public int CoopLevel { get; set; }
}

/// <summary>How often the player has bought each offer of the cooperatives' shop.</summary>
[ProtoContract]
public sealed class CooperativeShopExchangeInfo : Extensible
{
    [ProtoMember(1)] public List<StructIDNum> ExchangeItems { get; } = [];
}
