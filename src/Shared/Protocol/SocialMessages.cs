using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(Social))]
[ProtoSerializable(typeof(SocialLike))]
[ProtoSerializable(typeof(SocialUserInfo))]
[ProtoSerializable(typeof(NoteList))]
partial class MessageModel;

/// <summary>The player's friends, applications and gifts.</summary>
[ProtoContract]
public sealed class Social : Extensible
{
    /// <summary>Gifts that may still be sent today.</summary>
    [ProtoMember(1)] public int GiftCount { get; set; }

    [ProtoMember(2)] public int GiftRefreshTime { get; set; }

    /// <summary>When other players are recommended.</summary>
    [ProtoMember(3)] public int RecommendTime { get; set; }

    [ProtoMember(4)] public List<SocialUserList> FriendLists { get; } = [];

    /// <summary>Applications that the player has sent.</summary>
    [ProtoMember(5)] public List<SocialUserList> ApplyToes { get; } = [];

    /// <summary>Applications that others have sent to the player.</summary>
    [ProtoMember(6)] public List<SocialUserList> ApplyFroms { get; } = [];

    [ProtoMember(7)] public List<SocialUserList> RecommendLists { get; } = [];
    [ProtoMember(8)] public List<SocialUserList> HelpLists { get; } = [];
    [ProtoMember(9)] public List<SocialGiftList> SocialGiftLists { get; } = [];
}

/// <summary>One player in any of the lists, despite its name.</summary>
[ProtoContract]
public sealed class SocialUserList : Extensible
{
    [ProtoMember(1)] public int UserId { get; set; }
    [ProtoMember(2)] public int Avatar { get; set; }
    [ProtoMember(3)] public int Level { get; set; }

    /// <summary>When the friendship or the application began.</summary>
    [ProtoMember(4)] public int AddTime { get; set; }

    /// <summary>The player has sent this friend a gift today.</summary>
    [ProtoMember(5)] public bool SendGift { get; set; }

    [ProtoMember(6)] public int SendGiftTime { get; set; }
    [ProtoMember(7)] public string UserName { get; set; } = "";

    /// <summary>This friend asks for help.</summary>
    [ProtoMember(8)] public bool Help { get; set; }
}

/// <summary>One gift from a friend, despite its name.</summary>
[ProtoContract]
public sealed class SocialGiftList : Extensible
{
    [ProtoMember(1)] public int UserId { get; set; }
    [ProtoMember(2)] public int ReceiveTime { get; set; }
    [ProtoMember(3)] public bool IsClaimed { get; set; }
    [ProtoMember(4)] public int Avatar { get; set; }
    [ProtoMember(5)] public string UserName { get; set; } = "";
}

/// <summary>What others see of an island and its owner at a glance.</summary>
[ProtoContract]
public sealed class SocialLike : Extensible
{
    [ProtoMember(1)] public int LikeCount { get; set; }

    /// <summary>The player who asks has liked the island already.</summary>
    [ProtoMember(2)] public bool IsLike { get; set; }

    [ProtoMember(3)] public string UserName { get; set; } = "";
    [ProtoMember(4)] public int Avatar { get; set; }
    [ProtoMember(5)] public int Level { get; set; }

    /// <summary>The owner's guestbook has a line that the owner has not seen.</summary>
    [ProtoMember(6)] public bool IsNewMessage { get; set; }

    [ProtoMember(7)] public string Introduction { get; set; } = "";

    /// <summary>How the like sign looks.</summary>
    [ProtoMember(8)] public int Appearance { get; set; }
}

/// <summary>What another player shows of what they have achieved.</summary>
[ProtoContract]
public sealed class SocialUserInfo : Extensible
{
    [ProtoMember(1)] public List<AchievementInfo> AchievementInfoes { get; } = [];
    [ProtoMember(2, IsPacked = true)] public int[]? Medals { get; set; }
    [ProtoMember(3)] public int UserId { get; set; }
}

[ProtoContract]
public sealed class NoteList : Extensible
{
    [ProtoMember(1)] public List<Note> Notes { get; } = [];
}

/// <summary>Somebody thanks the player for help.</summary>
[ProtoContract]
public sealed class Note : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int UserId { get; set; }

    /// <summary>2 = its reward has been taken: the note goes.</summary>
    [ProtoMember(3)] public int NoteRewardStatus { get; set; }

    [ProtoMember(4)] public int Avatar { get; set; }
    [ProtoMember(5)] public string UserName { get; set; } = "";
}
