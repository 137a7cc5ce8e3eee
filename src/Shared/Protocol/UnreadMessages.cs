/*
 * Declares message shapes for maps, notices, feedback and player lists, and registers the
 * top-level ones with the shared partial MessageModel. The element types NewMapNotice,
 * FeedbackMessage and BasePlayerInfo have no registration of their own and are reached through the
 * lists that hold them. On the wire a member is known by its ProtoMember number, not its name, so
 * a rename is harmless there while a new number or type breaks the format.
 */
using ProtoBuf;

namespace Player;

// Messages that the protocol reserves: they keep their numbers, and nobody sends or reads them.

[ProtoSerializable(typeof(MapChange))]
[ProtoSerializable(typeof(NewMapNoticeList))]
[ProtoSerializable(typeof(Notice))]
[ProtoSerializable(typeof(FeedbackList))]
[ProtoSerializable(typeof(NewFeedbackMessage))]
[ProtoSerializable(typeof(BasePlayerInfoList))]
[ProtoSerializable(typeof(IdNumStatus))]
[ProtoSerializable(typeof(CooperativeRankGlobalReward))]
partial class MessageModel;

[ProtoContract]
public sealed class MapChange : Extensible
{
    [ProtoMember(1)] public int MapId { get; set; }
    [ProtoMember(2)] public List<MapItem> mapItems { get; } = [];
    [ProtoMember(3)] public string FogData { get; set; } = "";
    /// <summary>
    /// Stays null when the field is absent, unlike the lists here, which start empty. Packed puts
    /// the values under one key: 1 and 300 become 22 03 01 AC 02.
    /// </summary>
    [ProtoMember(4, IsPacked = true)] public int[]? Buildings { get; set; }
    [ProtoMember(5)] public int AttachCode { get; set; }
}

[ProtoContract]
public sealed class NewMapNoticeList : Extensible
{
    [ProtoMember(1)] public List<NewMapNotice> NewMapNotices { get; } = [];
}

[ProtoContract]
public sealed class NewMapNotice : Extensible
{
    [ProtoMember(1)] public int MapId { get; set; }
    [ProtoMember(2)] public int BeginTime { get; set; }
    [ProtoMember(3)] public int EndTime { get; set; }
    [ProtoMember(4)] public string Title { get; set; } = "";
    [ProtoMember(5)] public string Content { get; set; } = "";
}

[ProtoContract]
public sealed class Notice : Extensible
{
    /// <summary>
    /// Numbering starts at 2, so the key byte is 0x12 (2 * 8 + 2); moving it to 1 would change the
    /// format.
    /// </summary>
    [ProtoMember(2)] public string Title { get; set; } = "";
    [ProtoMember(3)] public string Content { get; set; } = "";
}

[ProtoContract]
public sealed class FeedbackList : Extensible
{
    [ProtoMember(1)] public int TotalCount { get; set; }
    /// <summary>
    /// Has no setter, so a reader has to add to this instance.
    /// </summary>
    [ProtoMember(2)] public List<FeedbackMessage> FeedbackMessages { get; } = [];
}

[ProtoContract]
public sealed class FeedbackMessage : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int FromId { get; set; }
    [ProtoMember(3)] public int ToId { get; set; }
    [ProtoMember(4)] public string Content { get; set; } = "";
    [ProtoMember(5)] public int Timestamp { get; set; }
}

[ProtoContract]
public sealed class NewFeedbackMessage : Extensible
{
    [ProtoMember(1)] public int NewMessageCount { get; set; }
}

[ProtoContract]
public sealed class BasePlayerInfoList : Extensible
{
    [ProtoMember(1)] public List<BasePlayerInfo> BasePlayerInfoes { get; } = [];
}

/// <summary>
/// Numbered apart from its list: these numbers need only be unique within this type.
/// </summary>
[ProtoContract]
public sealed class BasePlayerInfo : Extensible
{
    [ProtoMember(1)] public int UserId { get; set; }
    [ProtoMember(2)] public int Avatar { get; set; }
    [ProtoMember(3)] public int Level { get; set; }
    [ProtoMember(4)] public string UserName { get; set; } = "";
}

[ProtoContract]
public sealed class IdNumStatus : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int Num { get; set; }
    /// <summary>
    /// A missing field leaves false, so a reader cannot tell it from a false that was sent.
    /// </summary>
    [ProtoMember(3)] public bool Status { get; set; }
}

[ProtoContract]
public sealed class CooperativeRankGlobalReward : Extensible
{
    [ProtoMember(1)] public int ItemId { get; set; }
    [ProtoMember(2)] public int ItemCount { get; set; }
}
