using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(Cooperative))]
[ProtoSerializable(typeof(CooperativeBaseInfo))]
[ProtoSerializable(typeof(CooperativeMemberList))]
[ProtoSerializable(typeof(CooperativeNewMessage))]
[ProtoSerializable(typeof(CooperativeInvitedUserIdList))]
[ProtoSerializable(typeof(CooperativeSendAllTime))]
[ProtoSerializable(typeof(CooperativeAttributes))]
[ProtoSerializable(typeof(CooperativeAvatar))]
[ProtoSerializable(typeof(CooperativeSearchList))]
[ProtoSerializable(typeof(CooperativeMessageList))]
partial class MessageModel;

/// <summary>A cooperative, as its members see it and as a search finds it.</summary>
[ProtoContract]
public sealed class Cooperative : Extensible
{
    /// <summary>0 = none.</summary>
    [ProtoMember(1)] public int Id { get; set; }

    [ProtoMember(2)] public string Name { get; set; } = "";
    [ProtoMember(3)] public string Description { get; set; } = "";

    /// <summary>0 = closed, 1 = open to all, 2 = on application.</summary>
    [ProtoMember(4)] public int OpenType { get; set; }

    [ProtoMember(5)] public int OpenLevel { get; set; }
    [ProtoMember(6)] public string Lang { get; set; } = "";

    /// <summary>Six parts of the badge, joined by "|".</summary>
    [ProtoMember(7)] public string BadgeAndFlag { get; set; } = "";

    [ProtoMember(8)] public List<CooperativeMember> CooperativeMembers { get; } = [];
    [ProtoMember(9)] public int ExitTimes { get; set; }
    [ProtoMember(10, IsPacked = true)] public int[]? InvitedUserIds { get; set; }
    [ProtoMember(11)] public int AverageLevel { get; set; }

    /// <summary>A friend of the player is a member.</summary>
    [ProtoMember(12)] public bool IsFriend { get; set; }

    /// <summary>When a message has last gone to all members.</summary>
    [ProtoMember(13)] public int SendAllMessageTime { get; set; }

    [ProtoMember(14)] public int MemberCount { get; set; }

    /// <summary>Posts up to this number may reserve tasks.</summary>
    [ProtoMember(15)] public int Reserve { get; set; }

    /// <summary>Members see each other's week.</summary>
    [ProtoMember(16)] public bool StatisticsDisplay { get; set; }

    /// <summary>The division.</summary>
    [ProtoMember(17)] public int CurrentLevel { get; set; }
}

[ProtoContract]
public sealed class CooperativeMember : Extensible
{
    [ProtoMember(1)] public int UserId { get; set; }
    [ProtoMember(2)] public int Level { get; set; }

    /// <summary>The post; 1 is the highest.</summary>
    [ProtoMember(4)] public int Purview { get; set; }

    [ProtoMember(5)] public int HelpCount { get; set; }
    [ProtoMember(6)] public int Avatar { get; set; }
    [ProtoMember(7)] public int JoinTime { get; set; }
    [ProtoMember(8)] public string UserName { get; set; } = "";

    /// <summary>The member asks for help.</summary>
    [ProtoMember(9)] public bool Help { get; set; }

    /// <summary>The player has sent this member a gift today.</summary>
    [ProtoMember(10)] public bool SendGift { get; set; }

    [ProtoMember(11)] public int SendGiftTime { get; set; }

    /// <summary>The member takes part in the cooperative's activity.</summary>
    [ProtoMember(12)] public bool IsJoinMatch { get; set; }
}

/// <summary>A cooperative's settings have changed.</summary>
[ProtoContract]
public sealed class CooperativeBaseInfo : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public string Name { get; set; } = "";
    [ProtoMember(3)] public string Description { get; set; } = "";
    [ProtoMember(4)] public int OpenType { get; set; }
    [ProtoMember(5)] public int OpenLevel { get; set; }
    [ProtoMember(6)] public string Lang { get; set; } = "";
    [ProtoMember(7)] public string BadgeAndFlag { get; set; } = "";
}

/// <summary>All members there are now.</summary>
[ProtoContract]
public sealed class CooperativeMemberList : Extensible
{
    [ProtoMember(1)] public int CooperativeId { get; set; }
    [ProtoMember(2)] public List<CooperativeMember> CooperativeMembers { get; } = [];
}

[ProtoContract]
public sealed class CooperativeNewMessage : Extensible
{
    /// <summary>Who has caused the messages.</summary>
    [ProtoMember(1)] public int UserId { get; set; }

    [ProtoMember(2)] public int NewCount { get; set; }
}

/// <summary>All whom a cooperative has invited.</summary>
[ProtoContract]
public sealed class CooperativeInvitedUserIdList : Extensible
{
    [ProtoMember(1)] public int CooperativeId { get; set; }
    [ProtoMember(2, IsPacked = true)] public int[]? UserIds { get; set; }
}

[ProtoContract]
public sealed class CooperativeSendAllTime : Extensible
{
    [ProtoMember(1)] public int CooperativeId { get; set; }
    [ProtoMember(2)] public int NextSendTime { get; set; }
}

/// <summary>What holds the player back from joining a cooperative.</summary>
[ProtoContract]
public sealed class CooperativeAttributes : Extensible
{
    /// <summary>How often the player has left one.</summary>
    [ProtoMember(1)] public int ExitTimes { get; set; }

    [ProtoMember(2)] public List<CooperativeAttributesKicked> CooperativeAttributesKickeds { get; } = [];
    [ProtoMember(3)] public int NextJoinTime { get; set; }
}

/// <summary>A cooperative that has removed the player.</summary>
[ProtoContract]
public sealed class CooperativeAttributesKicked : Extensible
{
    [ProtoMember(1)] public int CooperativeId { get; set; }
    [ProtoMember(2)] public int KickedTime { get; set; }
}

/// <summary>The parts of a badge that the cooperative may use.</summary>
[ProtoContract]
public sealed class CooperativeAvatar : Extensible
{
    [ProtoMember(1, IsPacked = true)] public int[]? AvatarIds { get; set; }
    [ProtoMember(2)] public List<CooperativeAvatarProgress> CooperativeAvatarProgresses { get; } = [];
}

[ProtoContract]
public sealed class CooperativeAvatarProgress : Extensible
{
    [ProtoMember(1)] public int AvatarId { get; set; }
    [ProtoMember(2)] public int Progress { get; set; }
}

[ProtoContract]
public sealed class CooperativeSearchList : Extensible
{
    [ProtoMember(1)] public List<Cooperative> Cooperatives { get; } = [];
}

[ProtoContract]
public sealed class CooperativeMessageList : Extensible
{
    [ProtoMember(1)] public List<CooperativeMessage> CooperativeMessages { get; } = [];
}

/// <summary>What the player hears from cooperatives.</summary>
[ProtoContract]
public sealed class CooperativeMessage : Extensible
{
    /// <summary>Of <see cref="MsgType"/>: two questions that wait for an answer, a member's words, and two notices.</summary>
    public const int Application = 1, Invitation = 2, ToAll = 3, Welcome = 4, SentAway = 5;

    [ProtoMember(1)] public int Id { get; set; }

    [ProtoMember(2)] public int MsgType { get; set; }

    [ProtoMember(3)] public int CooperativeId { get; set; }
    [ProtoMember(4)] public int FromUserId { get; set; }
    [ProtoMember(5)] public int CreatedAt { get; set; }
    [ProtoMember(6)] public string CoopName { get; set; } = "";
    [ProtoMember(7)] public string Message { get; set; } = "";
    [ProtoMember(8)] public string BadgeAndFlag { get; set; } = "";
    [ProtoMember(9)] public string UserName { get; set; } = "";
}
