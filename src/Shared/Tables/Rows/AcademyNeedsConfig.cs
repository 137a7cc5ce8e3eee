/*
 * Prices an academy upgrade as two parallel columns, item ids and amounts;
 * AcademyConfig.upgrade_needs_id points to these rows by id.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>The materials of one academy upgrade.</summary>
[ProtoContract]
public sealed class AcademyNeedsConfig : TableRow<int, AcademyNeedsConfig, AcademyNeedsList>
{
    /// <summary>All that upgrades take.</summary>
    public static readonly int[] Materials = [10544, 10545, 10546, 10547];

    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2, IsPacked = true), RefersTo<ItemConfig>] public int[] item_id { get; set; } = [];
    /// <summary>
    /// Paired with item_id by position: ids [10544, 10546] with amounts [3, 1] mean three of 10544
    /// and one of 10546. Insert or remove in both columns together.
    /// </summary>
    [ProtoMember(3, IsPacked = true), ParallelTo(nameof(item_id))] public int[] item_num { get; set; } = [];

    public override int Key => id;
}

[ProtoContract]
public sealed class AcademyNeedsList : IRowList<AcademyNeedsConfig>
{
    [ProtoMember(1)] public List<AcademyNeedsConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(AcademyNeedsList))]
partial class TableModel;
