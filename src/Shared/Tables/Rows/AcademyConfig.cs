using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A building or an island that the academy upgrades.</summary>
[ProtoContract]
public sealed class AcademyConfig : TableRow<int, AcademyConfig, AcademyList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int building_type { get; set; }    // 1 building, 2 island
    [ProtoMember(3, IsPacked = true), RefersTo<AcademyTypeConfig>] public int[] type { get; set; } = [];    // its upgrades
    [ProtoMember(4), Asset] public List<string> icon { get; set; } = [];
    [ProtoMember(5), TextKey] public string name { get; set; } = "";
    [ProtoMember(6, IsPacked = true), ParallelTo(nameof(type))] public int[] upgrade_value { get; set; } = [];    // what one level is worth
    [ProtoMember(7, IsPacked = true), RefersTo<AcademyNeedsConfig>] public int[] upgrade_needs_id { get; set; } = [];    // by academy level
    [ProtoMember(8)] public List<PBintArray> upgrade_limits { get; set; } = [];    // by academy level, then by upgrade

    public override int Key => id;

    public bool IsIsland => building_type == 2;

    /// <summary>What one level of an upgrade is worth; 0 when it has none of this kind.</summary>
    public int ValueOf(AcademyUpgrade upgrade) => upgrade_value.ElementAtOrDefault(Array.IndexOf(type, (int)upgrade));

    /// <summary>How far an upgrade can go at a level of the building; -1 when it has none of this kind, or is at its top.</summary>
    public int LimitOf(AcademyUpgrade upgrade, int level) =>
        Array.IndexOf(type, (int)upgrade) is var place and not -1 && level <= upgrade_limits.Count ? upgrade_limits[level - 1].Items[place] : -1;

    /// <summary>The first level of the building at which an upgrade can go beyond what it has; 0 when there is none.</summary>
    public int LevelBeyond(AcademyUpgrade upgrade, int has) =>
        Array.IndexOf(type, (int)upgrade) is var place and not -1 ? upgrade_limits.FindIndex(it => has < it.Items[place]) + 1 : 0;
}

[ProtoContract]
public sealed class AcademyList : IRowList<AcademyConfig>
{
    [ProtoMember(1)] public List<AcademyConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(AcademyList))]
partial class TableModel;
