/*
 * Marks buildings by presence alone: a row carries nothing but the building's id, so a building
 * belongs to the set when GetRow finds a row under that id.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A building whose recipes the server names.</summary>
[ProtoContract]
public sealed class DynamicUnlockBuildingConfig : TableRow<int, DynamicUnlockBuildingConfig, DynamicUnlockBuildingList>
{
    [ProtoMember(1), RefersTo<MapBuildingConfig>] public int id { get; set; }

    public override int Key => id;
}

[ProtoContract]
public sealed class DynamicUnlockBuildingList : IRowList<DynamicUnlockBuildingConfig>
{
    [ProtoMember(1)] public List<DynamicUnlockBuildingConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(DynamicUnlockBuildingList))]
partial class TableModel;
