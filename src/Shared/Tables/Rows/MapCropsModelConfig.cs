/*
 * Lists the models a crop shows, a row per crop id and an entry per growth stage. The rows arrive
 * as one protobuf message that is registered with TableModel, and CheckSelf then looks through the
 * loaded rows for missing assets.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>How a crop looks while it grows.</summary>
[ProtoContract]
public sealed class MapCropsModelConfig : TableRow<int, MapCropsModelConfig, MapCropsModelList>
{
    [ProtoMember(1), RefersTo<ItemConfig, MapResourceConfig>] public int id { get; set; }
    [ProtoMember(2), Asset] public List<PBstringArray> res_name { get; set; } = [];    // first stage first

    public override int Key => id;

    /// <summary>
    /// Two levels, because a row has a list of stages: the inner call tests the models stage by
    /// stage, and its result becomes the verdict on the row.
    /// </summary>
    public static bool CheckSelf() => SelfCheck.AnyFails(config.Values, row =>
        SelfCheck.AnyFails(row.res_name, model => SelfCheck.LacksAsset(row.id, model.Items, "MapCropsModel")));
}

[ProtoContract]
public sealed class MapCropsModelList : IRowList<MapCropsModelConfig>
{
    [ProtoMember(1)] public List<MapCropsModelConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(MapCropsModelList))]
partial class TableModel;
