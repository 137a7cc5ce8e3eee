using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>The stars of single levels of the pass. All of them cost the same, so it is empty.</summary>
[ProtoContract]
public sealed class BattlePassLevelConfig : TableRow<int, BattlePassLevelConfig, BattlePassLevelList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int exp { get; set; }
    [ProtoMember(3)] public int level { get; set; }

    public override int Key => id;
}

[ProtoContract]
public sealed class BattlePassLevelList : IRowList<BattlePassLevelConfig>
{
    [ProtoMember(1)] public List<BattlePassLevelConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(BattlePassLevelList))]
partial class TableModel;
