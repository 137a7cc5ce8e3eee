using Player;
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What there is to do on an event map that is open again, and the coins for it.</summary>
[ProtoContract]
public sealed class RetroTaskConfig : TableRow<int, RetroTaskConfig, RetroTaskList>
{
    [ProtoMember(1), RefersTo<MapConfig>] public int id { get; set; }
    [ProtoMember(2)] public List<sub_achieve_target> achieve_target { get; set; } = [];
    [ProtoMember(3, IsPacked = true), ParallelTo(nameof(achieve_target))] public int[] currency_num { get; set; } = [];    // coins by target
    [ProtoMember(4), RefersTo<OrderRewardConfig>] public int last_reward { get; set; }    // for all targets together

    public override int Key => id;

    /// <summary>Whether the coins of a target can be taken.</summary>
    public bool CanClaim(RetroTask target) =>
        target.IsClaim == 0 && achieve_target.Exists(it => it.task_id == target.TaskId && it.count <= target.CurrentNum);

    /// <summary>Whether what there is for all targets together can be taken. Their coins may still wait.</summary>
    public bool CanClaimLast(Player.RetroTaskList of) =>
        of.LastRewardStatus != 1 && achieve_target.Count > 0 
        && achieve_target.TrueForAll(it => of.RetroTasks.Exists(target => target.TaskId == it.task_id && it.count <= target.CurrentNum));

    [ProtoContract]
    public sealed class sub_achieve_target
    {
        [ProtoMember(1), RefersTo<RetroTaskTypeConfig>(Required = true)] public int task_id { get; set; }
        [ProtoMember(2)] public int count { get; set; }
    }
}

[ProtoContract]
public sealed class RetroTaskList : IRowList<RetroTaskConfig>
{
    [ProtoMember(1)] public List<RetroTaskConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(RetroTaskList))]
partial class TableModel;
