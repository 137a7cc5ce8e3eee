using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A season of the pass.</summary>
[ProtoContract]
public sealed class BattlePassConfig : TableRow<int, BattlePassConfig, BattlePassList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), TextKey("pass.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(5)] public int interval_level_exp { get; set; }    // stars for a level
    // the rewards that come round again after the last level
    [ProtoMember(6), RefersTo<BattlePassRewardConfig>] public int loop_min { get; set; }
    [ProtoMember(7), RefersTo<BattlePassRewardConfig>] public int loop_max { get; set; }
    [ProtoMember(8), TextKey("pass.desc.{0}")] public string reward_desc { get; set; } = "";

    public override int Key => id;
}

[ProtoContract]
public sealed class BattlePassList : IRowList<BattlePassConfig>
{
    [ProtoMember(1)] public List<BattlePassConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(BattlePassList))]
partial class TableModel;
