using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>The steps in which a building is decorated.</summary>
[ProtoContract]
public sealed class MapBuildingDecorateConfig : TableRow<int, MapBuildingDecorateConfig, MapBuildingDecorateList>
{
    [ProtoMember(1), RefersTo<MapBuildingConfig>] public int id { get; set; }
    [ProtoMember(2, IsPacked = true), RefersTo<MapBuildingCostConfig>(Required = true)] public int[] cost { get; set; } = [];    // by stage
    // what it can turn into, by stage
    [ProtoMember(4, IsPacked = true), RefersTo<MapBuildingConfig>] public int[] change_to { get; set; } = [];

    public override int Key => id;
}

[ProtoContract]
public sealed class MapBuildingDecorateList : IRowList<MapBuildingDecorateConfig>
{
    [ProtoMember(1)] public List<MapBuildingDecorateConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(MapBuildingDecorateList))]
partial class TableModel;
