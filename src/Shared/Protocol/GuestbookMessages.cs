using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(SocialLikeMessageList))]
partial class MessageModel;

/// <summary>A page of an island's guestbook; an empty one says that there is nothing further.</summary>
[ProtoContract]
public sealed class SocialLikeMessageList : Extensible
{
    [ProtoMember(1)] public List<SocialLikeMessage> SocialLikeMessages { get; } = [];
}

/// <summary>A line in the guestbook of an island.</summary>
[ProtoContract]
public sealed class SocialLikeMessage : Extensible
{
    [ProtoMember(1)] public int FromUserId { get; set; }
    [ProtoMember(2)] public string Message { get; set; } = "";
    [ProtoMember(3)] public int LikeCount { get; set; }
    [ProtoMember(4)] public int CreatedTime { get; set; }

    /// <summary>The player who asks has liked it.</summary>
    [ProtoMember(5)] public bool IsLike { get; set; }

    [ProtoMember(6)] public string UserName { get; set; } = "";
    [ProtoMember(7)] public int Avatar { get; set; }
    [ProtoMember(8)] public string Status { get; set; } = "";
    [ProtoMember(9)] public int Id { get; set; }
}
