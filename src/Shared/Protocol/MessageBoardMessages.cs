using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(BoardMessage))]
[ProtoSerializable(typeof(BoardMessageList))]
[ProtoSerializable(typeof(MessageBoardInfo))]
[ProtoSerializable(typeof(MessageLikeUserList))]
[ProtoSerializable(typeof(MineLikeCount))]
partial class MessageModel;

/// <summary>A letter on one of the world's message boards.</summary>
[ProtoContract]
public sealed class BoardMessage : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int UserId { get; set; }
    [ProtoMember(3)] public int BoardId { get; set; }

    /// <summary>1 = a sentence and a word of the board, 2 = free text.</summary>
    [ProtoMember(4)] public int MessageType { get; set; }

    /// <summary>The text, or the ids of sentence and word joined by "|".</summary>
    [ProtoMember(5)] public string MessageContent { get; set; } = "";

    [ProtoMember(6)] public int CreatedAt { get; set; }

    /// <summary>The player who asks has liked it.</summary>
    [ProtoMember(7)] public bool IsLike { get; set; }

    [ProtoMember(8)] public string UserName { get; set; } = "";

    /// <summary>Likes that the writer has not seen yet.</summary>
    [ProtoMember(9)] public int NewLike { get; set; }

    [ProtoMember(10)] public int LikeCount { get; set; }

    /// <summary>The place on the board; 1 is the player's own letter, -1 = it has been taken down.</summary>
    [ProtoMember(11)] public int Index { get; set; }

    [ProtoMember(12)] public int Avatar { get; set; }
}

/// <summary>All letters of one board.</summary>
[ProtoContract]
public sealed class BoardMessageList : Extensible
{
    [ProtoMember(1)] public int BoardId { get; set; }
    [ProtoMember(2)] public List<BoardMessage> BoardMessages { get; } = [];
}

/// <summary>The player's own letters, and how others like them.</summary>
[ProtoContract]
public sealed class MessageBoardInfo : Extensible
{
    [ProtoMember(1)] public int TotalLikeCount { get; set; }

    /// <summary>Likes since the player has last looked.</summary>
    [ProtoMember(2)] public int NewLikeCount { get; set; }

    /// <summary>Whose they are: names, each followed by a comma.</summary>
    [ProtoMember(3)] public string NewLikeUserName { get; set; } = "";

    /// <summary>Stages whose reward has been taken.</summary>
    [ProtoMember(4)] public int RewardId { get; set; }

    [ProtoMember(5)] public List<BoardMessage> BoardMessages { get; } = [];
}

[ProtoContract]
public sealed class MessageLikeUser : Extensible
{
    [ProtoMember(1)] public int Avatar { get; set; }
    [ProtoMember(2)] public string UserName { get; set; } = "";
    [ProtoMember(3)] public int UserId { get; set; }
}

/// <summary>Who likes a letter or a line of a guestbook.</summary>
[ProtoContract]
public sealed class MessageLikeUserList : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public List<MessageLikeUser> MessageLikeUsers { get; } = [];
}

[ProtoContract]
public sealed class MineLikeCount : Extensible
{
    /// <summary>Likes that all letters of the player have ever got.</summary>
    [ProtoMember(1)] public int Count { get; set; }
}
