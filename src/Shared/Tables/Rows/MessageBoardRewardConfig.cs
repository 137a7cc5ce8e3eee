/*
 * Sets the steps at which likes pay out: a total of likes to reach, and the goods and number given
 * for it.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What likes on the message boards earn.</summary>
[ProtoContract]
public sealed class MessageBoardRewardConfig : TableRow<int, MessageBoardRewardConfig, MessageBoardRewardList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int target_score { get; set; }    // likes received in all
    [ProtoMember(3), Goods] public int reward_id { get; set; }
    [ProtoMember(4)] public int reward_num { get; set; }

    /// <summary>
    /// Rows are keyed by id and not by target_score, so finding the steps that a number of likes
    /// has reached means going through the rows.
    /// </summary>
    public override int Key => id;
}

[ProtoContract]
public sealed class MessageBoardRewardList : IRowList<MessageBoardRewardConfig>
{
    [ProtoMember(1)] public List<MessageBoardRewardConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(MessageBoardRewardList))]
partial class TableModel;
