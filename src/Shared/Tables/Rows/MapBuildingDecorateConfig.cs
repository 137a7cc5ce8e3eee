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

    /// <summary>The cost of the next look; 0 when all are done.</summary>
    public int CostOf(int status) => cost.ElementAtOrDefault(status - 1);

    /// <summary>The status after the next look; 0 = all are done.</summary>
    public int After(int status) => status < cost.Length ? status + 1 : 0;

    /// <summary>What it can turn into at this status; 0 = nothing. The last place is that of a building that is decorated all over.</summary>
    public int ChangeFrom(int status) => change_to.Length == 0 ? 0 : change_to[(status + cost.Length) % change_to.Length];
}

[ProtoContract]
public sealed class MapBuildingDecorateList : IRowList<MapBuildingDecorateConfig>
{
    [ProtoMember(1)] public List<MapBuildingDecorateConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(MapBuildingDecorateList))]
partial class TableModel;
