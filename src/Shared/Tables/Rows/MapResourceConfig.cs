/*
 * Describes the resources that stand on a map: what clearing one costs and yields, what it leaves
 * behind, how it looks, and whether and when it grows back. Rows are read from one protobuf
 * message, MapResourceList, and are keyed by id. CheckSelf goes over the loaded rows and looks up
 * their references in the item and chest model tables, so its outcome depends on those tables too.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What is cleared, mined or harvested on a map, crops included.</summary>
[ProtoContract]
public sealed class MapResourceConfig : TableRow<int, MapResourceConfig, MapResourceList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int kind { get; set; }    // 1: grows back
    [ProtoMember(3)] public int type { get; set; }    // the rift swaps resources of one type
    [ProtoMember(4)] public int group { get; set; }
    [ProtoMember(5)] public int mine_type { get; set; }    // effect and sound of the tool; 0: cannot be mined
    [ProtoMember(6), TextKey("resource.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(7), TextKey("resource.desc.{0}")] public string desc { get; set; } = "";
    [ProtoMember(8), Asset("r{0}", "r{0}")] public List<string> res_name { get; set; } = [];
    [ProtoMember(9), Asset] public List<string> simple_res_name { get; set; } = [];
    [ProtoMember(10)] public int unlock_fog { get; set; }
    [ProtoMember(11), Asset("itemicon", "{0}")] public List<string> icon { get; set; } = [];
    [ProtoMember(12)] public int size_x { get; set; }
    [ProtoMember(13)] public int size_y { get; set; }
    [ProtoMember(14)] public int cost { get; set; }    // energy to clear it
    [ProtoMember(15, IsPacked = true), RefersTo<ItemConfig>] public int[] output_id { get; set; } = [];
    /// <summary>
    /// Belongs to output_id by position, as does output_num_upper: with output_id 5, 6 and
    /// output_num 1, 2, the 2 is for item 6. Insert or remove an entry in all three lists at once.
    /// </summary>
    [ProtoMember(16, IsPacked = true), ParallelTo(nameof(output_id))] public int[] output_num { get; set; } = [];
    [ProtoMember(17, IsPacked = true), ParallelTo(nameof(output_id))] public int[] output_num_upper { get; set; } = [];
    /// <summary>
    /// The tags jump from 17 to 24 here, and 27 is left out below. Serialized data knows a field
    /// only by its tag, so closing the gaps would make existing tables fill the wrong properties.
    /// </summary>
    [ProtoMember(24, IsPacked = true), MapObject] public int[] change_id { get; set; } = [];
    [ProtoMember(25, IsPacked = true), LeftBehind] public int[] change_to_id { get; set; } = [];
    [ProtoMember(26, IsPacked = true), RefersTo<MapChestModelConfig>] public int[] chest_model_id { get; set; } = [];
    /// <summary>
    /// Has a meaning only where GrowsAgain holds, that is for kind 1.
    /// </summary>
    [ProtoMember(28)] public int repair_time { get; set; }    // seconds until it has grown back
    [ProtoMember(29)] public List<sub_time_res_name> time_res_name { get; set; } = [];    // models until so many seconds of that have passed
    [ProtoMember(30)] public List<sub_time_simple_res_name> time_simple_res_name { get; set; } = [];

    public override int Key => id;

    /// <summary>Once cleared, it comes back after its repair time.</summary>
    public bool GrowsAgain => kind == 1;

    /// <summary>
    /// The checks are joined with | and not ||, so all five run for a row even when the first has
    /// already failed. With || a row with a dangling output would hide its missing assets until the
    /// output was mended.
    /// </summary>
    public static bool CheckSelf() => SelfCheck.AnyFails(config.Values, row =>
        SelfCheck.Dangles(row.output_id, ItemConfig.config.ContainsKey)
        | SelfCheck.Dangles(row.change_to_id, SelfCheck.IsLeftBehind)
        | SelfCheck.Dangles(row.chest_model_id, MapChestModelConfig.config.ContainsKey)
        | SelfCheck.LacksAsset(row.id, row.res_name, "MapResource")
        | SelfCheck.LacksAsset(row.id, row.simple_res_name, "MapResource"));

    /// <summary>
    /// A message of its own inside the row, with its own tags: 1 to 3 here do not collide with 1 to
    /// 3 of the resource.
    /// </summary>
    [ProtoContract]
    public sealed class sub_time_res_name
    {
        [ProtoMember(1)] public int time { get; set; }    // seconds
        [ProtoMember(2)] public string b_name { get; set; } = "";
        [ProtoMember(3)] public string a_name { get; set; } = "";
    }

    [ProtoContract]
    public sealed class sub_time_simple_res_name
    {
        [ProtoMember(1)] public int time { get; set; }
        [ProtoMember(2)] public string b_name { get; set; } = "";
        [ProtoMember(3)] public string a_name { get; set; } = "";
    }
}

[ProtoContract]
public sealed class MapResourceList : IRowList<MapResourceConfig>
{
    [ProtoMember(1)] public List<MapResourceConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(MapResourceList))]
partial class TableModel;
