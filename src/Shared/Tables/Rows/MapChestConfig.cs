/*
 * Describes chests by id: what they hold, the models they are shown with and what they leave
 * behind. Contents pairs the two output arrays for callers, and CheckSelf tests the loaded rows
 * against the tables that they refer to.
 */
using Player;
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What a chest on a map holds.</summary>
[ProtoContract]
public sealed class MapChestConfig : TableRow<int, MapChestConfig, MapChestList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), TextKey] public string name { get; set; } = "";
    [ProtoMember(3, IsPacked = true), RefersTo<ItemConfig, MapBuildingConfig>] public int[] output_id { get; set; } = [];
    [ProtoMember(4, IsPacked = true), ParallelTo(nameof(output_id))] public int[] output_num { get; set; } = [];
    [ProtoMember(5)] public int group_id { get; set; }
    [ProtoMember(6), RefersTo<MapChestModelConfig>(Required = true)] public int show_model_id { get; set; }
    [ProtoMember(8, IsPacked = true), LeftBehind] public int[] change_to_id { get; set; } = [];
    [ProtoMember(9, IsPacked = true), RefersTo<MapChestModelConfig>] public int[] chest_model_id { get; set; } = [];
    [ProtoMember(11)] public int hide_tips { get; set; }

    public override int Key => id;

    /// <summary>
    /// Zip stops at the shorter array, so an id without a count would be dropped silently;
    /// CheckSelf therefore compares the lengths. The pairs are built anew at each enumeration.
    /// </summary>
    public IEnumerable<StructIDNum> Contents => output_id.Zip(output_num, static (id, count) => new StructIDNum { ItemId = id, ItemNum = count });

    /// <summary>
    /// The condition is true for a faulty row. The single | does not short-circuit, so all checks
    /// run on a row even after one has failed. Outputs may be items or buildings.
    /// </summary>
    public static bool CheckSelf() => SelfCheck.AnyFails(config.Values, row =>
        row.output_id.Length != row.output_num.Length
        | SelfCheck.Dangles(row.change_to_id, SelfCheck.IsLeftBehind)
        | SelfCheck.Dangles(row.chest_model_id, MapChestModelConfig.config.ContainsKey)
        | SelfCheck.Dangles(row.output_id, id => ItemConfig.config.ContainsKey(id) || MapBuildingConfig.config.ContainsKey(id)));
}

[ProtoContract]
public sealed class MapChestList : IRowList<MapChestConfig>
{
    [ProtoMember(1)] public List<MapChestConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(MapChestList))]
partial class TableModel;
