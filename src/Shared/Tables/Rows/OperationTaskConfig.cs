/*
 * Holds the tasks of events: their texts and icon, the targets to meet and the numbers paid in
 * currency. A row can have several targets, which are nested messages and not parallel lists, so
 * an id cannot get separated from its count.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What an operator's event asks for. There has been none yet.</summary>
[ProtoContract]
public sealed class OperationTaskConfig : TableRow<int, OperationTaskConfig, OperationTaskList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), Asset] public List<string> icon { get; set; } = [];
    [ProtoMember(3), TextKey] public string name { get; set; } = "";
    [ProtoMember(4), TextKey] public string describle { get; set; } = "";
    /// <summary>
    /// Stays an empty list, not null, when the data has no targets, so it can be looped over
    /// without a check.
    /// </summary>
    [ProtoMember(5)] public List<sub_achieve_target> achieve_target { get; set; } = [];
    [ProtoMember(6, IsPacked = true)] public int[] currency_num { get; set; } = [];
    [ProtoMember(7)] public int last_reward { get; set; }

    public override int Key => id;

    /// <summary>
    /// Its tags count from 1 on their own, apart from those of the row.
    /// </summary>
    [ProtoContract]
    public sealed class sub_achieve_target
    {
        [ProtoMember(1)] public int task_id { get; set; }
        [ProtoMember(2)] public int count { get; set; }
    }
}

[ProtoContract]
public sealed class OperationTaskList : IRowList<OperationTaskConfig>
{
    [ProtoMember(1)] public List<OperationTaskConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(OperationTaskList))]
partial class TableModel;
