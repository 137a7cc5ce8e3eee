/*
 * Describes the energy pot level by level, with the level itself as the key. A row holds the
 * limits that apply at its level and the cost of reaching it.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A level of the energy pot.</summary>
[ProtoContract]
public sealed class EnergyPotLevelConfig : TableRow<int, EnergyPotLevelConfig, EnergyPotLevelList>
{
    [ProtoMember(1)] public int level { get; set; }
    [ProtoMember(2)] public int max_energy { get; set; }
    /// <summary>
    /// A time per unit, not a rate: at 300, ten energy take 3000 seconds. Test for 0 before
    /// dividing by it.
    /// </summary>
    [ProtoMember(3)] public int renew_time { get; set; }    // seconds for one energy; 0: none
    // the steps from the level below
    [ProtoMember(4, IsPacked = true), RefersTo<MapBuildingCostConfig>(Required = true)] public int[] levelup_cost { get; set; } = [];
    [ProtoMember(5), Asset] public List<string> icon { get; set; } = [];
    [ProtoMember(6), Asset] public List<string> res_name { get; set; } = [];

    public override int Key => level;
}

[ProtoContract]
public sealed class EnergyPotLevelList : IRowList<EnergyPotLevelConfig>
{
    [ProtoMember(1)] public List<EnergyPotLevelConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(EnergyPotLevelList))]
partial class TableModel;
