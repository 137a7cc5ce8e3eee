/*
 * Uses each word as its own key, so GetRow finds exact matches only, and a word that the file
 * lists twice makes a single row.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A word that no name may contain.</summary>
[ProtoContract]
public sealed class WordFilterConfig : TableRow<string, WordFilterConfig, WordFilterList>
{
    [ProtoMember(1)] public string id { get; set; } = "";

    public override string Key => id;
}

[ProtoContract]
public sealed class WordFilterList : IRowList<WordFilterConfig>
{
    [ProtoMember(1)] public List<WordFilterConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(WordFilterList))]
partial class TableModel;
