using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A game in which moles look out of their holes, and whoever taps them scores. Its key is the building that starts it.</summary>
[ProtoContract]
public sealed class WhackAMoleConfig : TableRow<int, WhackAMoleConfig, WhackAMoleList>
{
    /// <summary>Seconds in which the board counts down, before the first mole comes.</summary>
    public const int Intro = 3;

    [ProtoMember(1), RefersTo<MapBuildingConfig>(Required = true)] public int id { get; set; }
    [ProtoMember(2), RefersTo<ItemConfig>] public int ticket_id { get; set; }
    [ProtoMember(3), RefersTo<MapBuildingConfig>(Required = true)] public int building_id { get; set; }    // the holes
    [ProtoMember(4), RefersTo<MapBuildingConfig>(Required = true)] public int display_id { get; set; }    // the board
    [ProtoMember(5), Asset] public List<string> display_ioc { get; set; } = [];    // on the board
    [ProtoMember(6)] public int upper_limit { get; set; }    // of holes out of which somebody looks at once
    [ProtoMember(7, IsPacked = true)] public int[] duration { get; set; } = [];
    [ProtoMember(8)] public List<sub_resource> resource { get; set; } = [];
    [ProtoMember(9)] public int win_parameter { get; set; }    // points that win
    // what winning changes on the map, and into what
    [ProtoMember(10, IsPacked = true), MapObject] public int[] change_id { get; set; } = [];
    [ProtoMember(11, IsPacked = true), LeftBehind, ParallelTo(nameof(change_id))] public int[] change_to_id { get; set; } = [];
    [ProtoMember(12, IsPacked = true), RefersTo<MapChestModelConfig>] public int[] chest_model_id { get; set; } = [];
    [ProtoMember(14)] public int timing { get; set; }    // seconds that the board counts

    public override int Key => id;

    /// <summary>Once a second somebody may look out, but not in the last one.</summary>
    public int Ticks => timing - 1;

    /// <summary>Who looks out.</summary>
    [ProtoContract]
    public sealed class sub_resource
    {
        [ProtoMember(1)] public int resource_id { get; set; }    // names the states of a hole's model: "1" and "1hit"
        [ProtoMember(2)] public int weight { get; set; }
        [ProtoMember(3)] public int reward_number { get; set; }    // points; below 0 for whom one should leave alone
    }
}

[ProtoContract]
public sealed class WhackAMoleList : IRowList<WhackAMoleConfig>
{
    [ProtoMember(1)] public List<WhackAMoleConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(WhackAMoleList))]
partial class TableModel;
