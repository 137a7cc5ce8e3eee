/*
 * Describes the look of chests: name, pictures and size, keyed by id. The rows of chests and
 * buildings refer to these ids, and their own checks look them up here, so a model still in use
 * must not be removed.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>How a chest looks.</summary>
[ProtoContract]
public sealed class MapChestModelConfig : TableRow<int, MapChestModelConfig, MapChestModelList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), TextKey("chest.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(3), Asset("chest{0}", "chest{0}")] public List<string> res_name { get; set; } = [];
    [ProtoMember(4), Asset("itemicon", "chest{0}")] public List<string> icon { get; set; } = [];
    [ProtoMember(5)] public int size_x { get; set; }
    [ProtoMember(6)] public int size_y { get; set; }

    public override int Key => id;

    /// <summary>
    /// A row without any res_name fails at once, and || then skips LacksAsset, which is asked only
    /// when there are names to look up.
    /// </summary>
    public static bool CheckSelf() => SelfCheck.AnyFails(config.Values, row =>
        row.res_name.Count == 0 || SelfCheck.LacksAsset(row.id, row.res_name, "MapChestModel"));
}

[ProtoContract]
public sealed class MapChestModelList : IRowList<MapChestModelConfig>
{
    [ProtoMember(1)] public List<MapChestModelConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(MapChestModelList))]
partial class TableModel;
