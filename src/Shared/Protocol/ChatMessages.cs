using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(Chats))]
[ProtoSerializable(typeof(ChatsList))]
[ProtoSerializable(typeof(CoopMsgList))]
[ProtoSerializable(typeof(CoopMsgDelete))]
[ProtoSerializable(typeof(CoopHelpList))]
[ProtoSerializable(typeof(ResourceHelpList))]
[ProtoSerializable(typeof(ResourceHelpRecordList))]
partial class MessageModel;

/// <summary>One line of a cooperative's chat, despite its name: somebody's words or a notice.</summary>
[ProtoContract]
public sealed class Chats : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>Who speaks, or whom the notice is about.</summary>
    [ProtoMember(2)] public int UserId { get; set; }

    /// <summary>The <see cref="QuayMeadow.Shared.SOCKET_REQUEST_ID"/> that it travels under.</summary>
    [ProtoMember(3)] public int Type { get; set; }

    /// <summary>The words, the name of an emoji, or what a notice names.</summary>
    [ProtoMember(4)] public string ChatsContent { get; set; } = "";

    /// <summary>The new post that a notice tells of.</summary>
    [ProtoMember(5)] public int Position { get; set; }

    [ProtoMember(6)] public int CreateTime { get; set; }
    [ProtoMember(7)] public string UserName { get; set; } = "";

    /// <summary>The speaker's post when it was said.</summary>
    [ProtoMember(8)] public int CurrentPosition { get; set; }

    [ProtoMember(9)] public int Avatar { get; set; }
}

/// <summary>What has been said before.</summary>
[ProtoContract]
public sealed class ChatsList : Extensible
{
    [ProtoMember(1)] public List<Chats> Chats { get; } = [];
}

/// <summary>The applications that wait for an answer.</summary>
[ProtoContract]
public sealed class CoopMsgList : Extensible
{
    [ProtoMember(1)] public List<Chats> Chats { get; } = [];
}

/// <summary>An application has been answered.</summary>
[ProtoContract]
public sealed class CoopMsgDelete : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }
}

/// <summary>All members who ask for help with ship or trains.</summary>
[ProtoContract]
public sealed class CoopHelpList : Extensible
{
    [ProtoMember(1)] public List<CoopHelp> CoopHelps { get; } = [];
}

[ProtoContract]
public sealed class CoopHelp : Extensible
{
    [ProtoMember(1)] public int UserId { get; set; }
    [ProtoMember(2)] public int CreateTime { get; set; }
}

/// <summary>Requests for goods that are new or have changed; the others stay.</summary>
[ProtoContract]
public sealed class ResourceHelpList : Extensible
{
    [ProtoMember(1)] public List<ResourceHelp> ResourceHelps { get; } = [];
}

/// <summary>A member asks the others for goods.</summary>
[ProtoContract]
public sealed class ResourceHelp : Extensible
{
    [ProtoMember(1)] public int UserId { get; set; }
    [ProtoMember(2)] public int ResourceId { get; set; }
    [ProtoMember(3)] public int HelpedNum { get; set; }
    [ProtoMember(4)] public int CreateTime { get; set; }

    /// <summary>When the member may ask again.</summary>
    [ProtoMember(5)] public int CdTime { get; set; }
}

/// <summary>Who has given what to the player's own request.</summary>
[ProtoContract]
public sealed class ResourceHelpRecordList : Extensible
{
    [ProtoMember(1)] public List<ResourceHelpRecord> ResourceHelpRecords { get; } = [];
}

[ProtoContract]
public sealed class ResourceHelpRecord : Extensible
{
    [ProtoMember(1)] public int UserId { get; set; }
    [ProtoMember(2)] public string UserName { get; set; } = "";
    [ProtoMember(3)] public int Level { get; set; }
    [ProtoMember(4)] public int Avatar { get; set; }
    [ProtoMember(5)] public int ItemId { get; set; }
    [ProtoMember(6)] public int ItemNum { get; set; }
}
