using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(MailList))]
partial class MessageModel;

/// <summary>Letters that are new or have changed; the others stay.</summary>
[ProtoContract]
public sealed class MailList : Extensible
{
    [ProtoMember(1)] public List<Mail> Mails { get; } = [];
}

/// <summary>A letter. Its texts are keys of texts; one without an entry is shown as it is.</summary>
[ProtoContract]
public sealed class Mail : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public string Title { get; set; } = "";
    [ProtoMember(3)] public string TitleParagraph { get; set; } = "";

    /// <summary>The line in the list; {0} is the content.</summary>
    [ProtoMember(4)] public string Outline { get; set; } = "";

    /// <summary>Bundle and picture, joined by "|".</summary>
    [ProtoMember(5)] public string OutlineIcon { get; set; } = "";

    /// <inheritdoc cref="OutlineIcon"/>
    [ProtoMember(6)] public string DescImg { get; set; } = "";

    /// <summary>Where the letter's button leads.</summary>
    [ProtoMember(7)] public int GotoType { get; set; }

    [ProtoMember(8)] public int GotoId { get; set; }
    [ProtoMember(9)] public string Content { get; set; } = "";
    [ProtoMember(10)] public int RewardId { get; set; }
    [ProtoMember(11)] public int RewardNum { get; set; }

    /// <summary>1 = the letter says how long it stays.</summary>
    [ProtoMember(12)] public int ShowCountDown { get; set; }

    [ProtoMember(13)] public int StartTime { get; set; }

    /// <summary>Seconds that the letter stays.</summary>
    [ProtoMember(14)] public int LastTime { get; set; }

    [ProtoMember(15)] public int Sort { get; set; }

    /// <summary>Not 0 = the reward has been taken.</summary>
    [ProtoMember(16)] public int IsGet { get; set; }

    /// <summary>The number of the layout that it is shown in, from 1.</summary>
    [ProtoMember(17)] public int Layout { get; set; }

    /// <summary>From this level on the player sees it.</summary>
    [ProtoMember(18)] public int Level { get; set; }
}
