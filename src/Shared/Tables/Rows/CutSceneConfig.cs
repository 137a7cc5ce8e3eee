/*
 * Lists the pictures for scene changes as protobuf rows looked up by id. The picture lists start
 * empty, so a row without them gives an empty list and not null.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A picture between two scenes.</summary>
[ProtoContract]
public sealed class CutSceneConfig : TableRow<int, CutSceneConfig, CutSceneList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), Asset] public List<string> icon { get; set; } = [];
    [ProtoMember(3), Asset] public List<string> res { get; set; } = [];

    public override int Key => id;
}

[ProtoContract]
public sealed class CutSceneList : IRowList<CutSceneConfig>
{
    [ProtoMember(1)] public List<CutSceneConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(CutSceneList))]
partial class TableModel;
