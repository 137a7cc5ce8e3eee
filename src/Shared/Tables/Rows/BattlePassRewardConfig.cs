using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What a level of the pass pays.</summary>
[ProtoContract]
public sealed class BattlePassRewardConfig : TableRow<int, BattlePassRewardConfig, BattlePassRewardList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), RefersTo<BattlePassConfig>] public int pass_id { get; set; }
    [ProtoMember(3)] public int level { get; set; }
    [ProtoMember(4)] public List<sub_free_reward> free_reward { get; set; } = [];
    [ProtoMember(5)] public List<sub_pay_reward> pay_reward { get; set; } = [];    // for who has bought the pass
    [ProtoMember(6)] public int stage { get; set; }    // 1: a milestone
    [ProtoMember(7)] public int show { get; set; }    // which rewards the season is proud of: 1 the free ones, 2 the paid ones, 3 both

    public override int Key => id;

    [ProtoContract]
    public sealed class sub_free_reward
    {
        [ProtoMember(1), Goods] public int id { get; set; }
        [ProtoMember(2)] public int num { get; set; }
    }

    [ProtoContract]
    public sealed class sub_pay_reward
    {
        [ProtoMember(1), Goods] public int id { get; set; }
        [ProtoMember(2)] public int num { get; set; }
    }
}

[ProtoContract]
public sealed class BattlePassRewardList : IRowList<BattlePassRewardConfig>
{
    [ProtoMember(1)] public List<BattlePassRewardConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(BattlePassRewardList))]
partial class TableModel;
