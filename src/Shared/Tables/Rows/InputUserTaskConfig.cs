/*
 * Maps tasks of another game to rewards in this one. Rows are looked up by id, while gameId and
 * taskId identify the task on the other side. Rewards joins the two reward arrays into item and
 * count pairs for the callers.
 */
using Player;
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A task in the maker's other game, and its reward here.</summary>
[ProtoContract]
public sealed class InputUserTaskConfig : TableRow<int, InputUserTaskConfig, InputUserTaskList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int gameId { get; set; }
    [ProtoMember(3)] public int invalid { get; set; }    // 1: no longer on offer
    [ProtoMember(4)] public int taskId { get; set; }    // what it is called there
    [ProtoMember(5), TextKey("inputuser.task.{0}")] public string title { get; set; } = "";
    [ProtoMember(6), Asset] public List<string> icon { get; set; } = [];
    [ProtoMember(7), TextKey("inputuser.task.{0}.desc")] public string desc { get; set; } = "";
    [ProtoMember(8)] public string descParam { get; set; } = "";
    [ProtoMember(9, IsPacked = true), Goods] public int[] rewardIds { get; set; } = [];
    [ProtoMember(10, IsPacked = true), ParallelTo(nameof(rewardIds))] public int[] rewardNums { get; set; } = [];

    public override int Key => id;

    /// <summary>
    /// Pairs by position: ids [5, 9] with counts [10, 1] give 10 of item 5 and 1 of item 9. Zip
    /// stops at the shorter array, so the two must be equally long. The pairs are built anew
    /// whenever the result is enumerated.
    /// </summary>
    public IEnumerable<StructIDNum> Rewards => rewardIds.Zip(rewardNums, static (id, count) => new StructIDNum { ItemId = id, ItemNum = count });
}

[ProtoContract]
public sealed class InputUserTaskList : IRowList<InputUserTaskConfig>
{
    [ProtoMember(1)] public List<InputUserTaskConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(InputUserTaskList))]
partial class TableModel;
