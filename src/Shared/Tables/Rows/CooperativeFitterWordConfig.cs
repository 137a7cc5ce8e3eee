/*
 * Stores the forbidden words as protobuf rows. The key is a number and not the word, so checking a
 * text means going through the rows; the list class carries them and is registered on TableModel.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A word that nobody may write where others read it.</summary>
[ProtoContract]
public sealed class CooperativeFitterWordConfig : TableRow<int, CooperativeFitterWordConfig, CooperativeFitterWordList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public string word { get; set; } = "";

    public override int Key => id;
}

[ProtoContract]
public sealed class CooperativeFitterWordList : IRowList<CooperativeFitterWordConfig>
{
    [ProtoMember(1)] public List<CooperativeFitterWordConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(CooperativeFitterWordList))]
partial class TableModel;
