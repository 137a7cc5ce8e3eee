using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A message board that all players read.</summary>
[ProtoContract]
public sealed class MessageBoardConfig : TableRow<int, MessageBoardConfig, MessageBoardList>
{
    [ProtoMember(1)] public int id { get; set; }
    // groups of MessageBoardTemplate: sentences, and the words that fill them
    [ProtoMember(2, IsPacked = true)] public int[] template { get; set; } = [];
    [ProtoMember(3, IsPacked = true)] public int[] filling_word { get; set; } = [];
    [ProtoMember(4), TextKey("messageboard.letter.{0}")] public string npc_letter { get; set; } = "";

    public override int Key => id;
}

[ProtoContract]
public sealed class MessageBoardList : IRowList<MessageBoardConfig>
{
    [ProtoMember(1)] public List<MessageBoardConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(MessageBoardList))]
partial class TableModel;
