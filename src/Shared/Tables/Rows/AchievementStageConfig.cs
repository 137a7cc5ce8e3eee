/*
 * Holds the goods paid for one achievement stage, as pairs of id and amount.
 * AchievementConfig.sub_stage.reward_id leads here.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What a stage of an achievement pays.</summary>
[ProtoContract]
public sealed class AchievementStageConfig : TableRow<int, AchievementStageConfig, AchievementStageList>
{
    [ProtoMember(1)] public int id { get; set; }
    /// <summary>
    /// The progress that earns these goods is not kept here but in num of the stage that points to
    /// the row.
    /// </summary>
    [ProtoMember(2)] public List<sub_reward> reward { get; set; } = [];

    public override int Key => id;

    [ProtoContract]
    public sealed class sub_reward
    {
        [ProtoMember(1), Goods] public int ids { get; set; }
        [ProtoMember(2)] public int nums { get; set; }
    }
}

[ProtoContract]
public sealed class AchievementStageList : IRowList<AchievementStageConfig>
{
    [ProtoMember(1)] public List<AchievementStageConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(AchievementStageList))]
partial class TableModel;
