/*
 * Holds the exchange lists of events, a row per id, as ids with their amounts. It is data only,
 * read from one protobuf message that is registered with TableModel.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What an operator's event exchanges. There has been none yet.</summary>
[ProtoContract]
public sealed class OperationActivityChangeConfig : TableRow<int, OperationActivityChangeConfig, OperationActivityChangeList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2, IsPacked = true)] public int[] change_id { get; set; } = [];
    /// <summary>
    /// Matched to change_id by position: the amount at index 1 goes with the id at index 1, so both
    /// lists have to keep the same length and order.
    /// </summary>
    [ProtoMember(3, IsPacked = true), ParallelTo(nameof(change_id))] public int[] change_num { get; set; } = [];

    public override int Key => id;
}

[ProtoContract]
public sealed class OperationActivityChangeList : IRowList<OperationActivityChangeConfig>
{
    [ProtoMember(1)] public List<OperationActivityChangeConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(OperationActivityChangeList))]
partial class TableModel;
