using Player;
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>An achievement and its stages.</summary>
[ProtoContract]
public sealed class AchievementConfig : TableRow<int, AchievementConfig, AchievementList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), TextKey("achievement.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(3), TextKey("achievement.desc.{0}")] public string desc { get; set; } = "";
    [ProtoMember(4), TextKey] public string show_desc { get; set; } = "";
    [ProtoMember(5)] public int info_show { get; set; }    // 1: shown on the profile card
    [ProtoMember(6)] public int order { get; set; }
    [ProtoMember(7), Asset("itemicon", "achievement{0}")] public List<string> icon { get; set; } = [];
    [ProtoMember(8)] public int hide { get; set; }    // 1: listed only once its first stage is reached
    [ProtoMember(9)] public int goto_id { get; set; }
    [ProtoMember(10), Holds<GoalKind>] public int type { get; set; }    // what counts for it
    [ProtoMember(11, IsPacked = true)] public int[] target_ids { get; set; } = [];    // what it is about; none: whatever it is
    [ProtoMember(12)] public List<sub_stage> stage { get; set; } = [];

    public override int Key => id;

    public GoalKind Kind => (GoalKind)type;

    /// <summary>Whether the next stage is reached.</summary>
    public bool CanClaim(AchievementInfo of) => of.ClaimedStage < stage.Count && of.Progress >= stage[of.ClaimedStage].num;

    [ProtoContract]
    public sealed class sub_stage
    {
        [ProtoMember(1)] public int num { get; set; }    // progress at which it is reached
        [ProtoMember(2), RefersTo<AchievementStageConfig>(Required = true)] public int reward_id { get; set; }
    }
}

[ProtoContract]
public sealed class AchievementList : IRowList<AchievementConfig>
{
    [ProtoMember(1)] public List<AchievementConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(AchievementList))]
partial class TableModel;
