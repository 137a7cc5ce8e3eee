using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A ready-made sentence of the message boards, or a word that fills one.</summary>
[ProtoContract]
public sealed class MessageBoardTemplateConfig : TableRow<int, MessageBoardTemplateConfig, MessageBoardTemplateList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int template_id { get; set; }    // the group it belongs to
    [ProtoMember(3), TextKey("messageboard.word.{0}")] public string word { get; set; } = "";

    public override int Key => id;
}

[ProtoContract]
public sealed class MessageBoardTemplateList : IRowList<MessageBoardTemplateConfig>
{
    [ProtoMember(1)] public List<MessageBoardTemplateConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(MessageBoardTemplateList))]
partial class TableModel;
