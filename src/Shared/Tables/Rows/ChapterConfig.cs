/*
 * Groups maps into a chapter with its name, icon and open flag. GDSManager loads the table at the
 * start, together with MapConfig, to which map_ids refers.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>The maps of a chapter.</summary>
[ProtoContract]
public sealed class ChapterConfig : TableRow<int, ChapterConfig, ChapterList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), TextKey("chapter.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(3)] public int type { get; set; }    // 1: normal
    /// <summary>
    /// A row whose data leaves this column out keeps the empty array set here, so a chapter without
    /// maps has a length of 0 and not null.
    /// </summary>
    [ProtoMember(4, IsPacked = true), RefersTo<MapConfig>] public int[] map_ids { get; set; } = [];
    [ProtoMember(5), Asset("chaptericon", "{0}")] public List<string> icon { get; set; } = [];
    [ProtoMember(6)] public bool is_open { get; set; }

    public override int Key => id;
}

[ProtoContract]
public sealed class ChapterList : IRowList<ChapterConfig>
{
    [ProtoMember(1)] public List<ChapterConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ChapterList))]
partial class TableModel;
