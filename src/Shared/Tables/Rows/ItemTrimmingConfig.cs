/*
 * Lists the pieces for a statue, keyed by item id, each with its TrimmingType stored as a plain
 * int and two lists of asset names.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A piece to dress a statue with.</summary>
[ProtoContract]
public sealed class ItemTrimmingConfig : TableRow<int, ItemTrimmingConfig, ItemTrimmingList>
{
    [ProtoMember(1), RefersTo<ItemConfig>] public int id { get; set; }
    [ProtoMember(2), Holds<TrimmingType>] public int type { get; set; }
    [ProtoMember(3), Asset] public List<string> build_icon { get; set; } = [];
    [ProtoMember(4), Asset] public List<string> mirror_build_icon { get; set; } = [];

    public override int Key => id;
}

/// <summary>
/// The type column of the table holds these numbers, so changing one gives existing rows another
/// kind, while renaming a member leaves the data valid.
/// </summary>
public enum TrimmingType
{
    None = 0,
    Wing = 1,
    Face = 2,
    Cloak = 3,
    Cap = 4,
    Pedestal = 5,
}

[ProtoContract]
public sealed class ItemTrimmingList : IRowList<ItemTrimmingConfig>
{
    [ProtoMember(1)] public List<ItemTrimmingConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ItemTrimmingList))]
partial class TableModel;
