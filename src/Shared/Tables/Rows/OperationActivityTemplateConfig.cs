/*
 * Describes an event by its start, its currency and its goods for sale. The goods are spread over
 * three lists that are read side by side, and the rows come from one protobuf message.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>An operator's event, and what its coin buys. There has been none yet.</summary>
[ProtoContract]
public sealed class OperationActivityTemplateConfig : TableRow<int, OperationActivityTemplateConfig, OperationActivityTemplateList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int start_time { get; set; }
    [ProtoMember(3), RefersTo<ItemConfig>] public int currency_id { get; set; }
    [ProtoMember(4, IsPacked = true), Goods] public int[] item_id { get; set; } = [];
    [ProtoMember(5, IsPacked = true), ParallelTo(nameof(item_id))] public int[] item_num { get; set; } = [];
    /// <summary>
    /// Price in currency_id for the entry at the same index. With item_id 7, 8, item_num 1, 5 and
    /// cost_num 10, 30, the second offer is five of item 8 for 30.
    /// </summary>
    [ProtoMember(6, IsPacked = true), ParallelTo(nameof(item_id))] public int[] cost_num { get; set; } = [];

    public override int Key => id;
}

[ProtoContract]
public sealed class OperationActivityTemplateList : IRowList<OperationActivityTemplateConfig>
{
    [ProtoMember(1)] public List<OperationActivityTemplateConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(OperationActivityTemplateList))]
partial class TableModel;
