/*
 * Keeps the colours a cooperative badge can take, as protobuf rows looked up by id. The list class
 * wraps the rows for serialization and is registered on the partial class TableModel.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A colour of badges.</summary>
[ProtoContract]
public sealed class CooperativeColorConfig : TableRow<int, CooperativeColorConfig, CooperativeColorList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), Asset("coop_badge", "colour{0}")] public List<string> icon_no_selected { get; set; } = [];
    [ProtoMember(3), Asset("coop_badge", "colour{0}_on")] public List<string> icon_current { get; set; } = [];
    // RRGGBB
    [ProtoMember(4)] public string mode_color { get; set; } = "";    // the background
    /// <summary>
    /// Written in the same RRGGBB text form as mode_color. When the data leaves it out it is an
    /// empty string, not null.
    /// </summary>
    [ProtoMember(5)] public string badge_color { get; set; } = "";    // the emblem

    public override int Key => id;
}

[ProtoContract]
public sealed class CooperativeColorList : IRowList<CooperativeColorConfig>
{
    [ProtoMember(1)] public List<CooperativeColorConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(CooperativeColorList))]
partial class TableModel;
