using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A map on which light is led over mirrors, and the buildings that take part.</summary>
[ProtoContract]
public sealed class LaserConfig : TableRow<int, LaserConfig, LaserList>
{
    [ProtoMember(1), RefersTo<MapConfig>] public int id { get; set; }
    // by their place they face ahead, back, left or right, and 0 leaves a place free; light leaves a lamp behind
    [ProtoMember(2, IsPacked = true), RefersTo<MapBuildingConfig>] public int[] output_ids { get; set; } = [];
    // the first takes light that goes ahead or back, the second what goes left or right
    [ProtoMember(3, IsPacked = true), RefersTo<MapBuildingConfig>] public int[] input_ids { get; set; } = [];
    // how they stand at first, by their place
    [ProtoMember(4, IsPacked = true), RefersTo<MapBuildingConfig>] public int[] mirror_ids { get; set; } = [];
    [ProtoMember(5)] public List<sub_block> block { get; set; } = [];    // the blue one, which can become a mirror, and the red one

    public override int Key => id;

    /// <summary>What a building is to the light; None for most.</summary>
    public LaserObjType KindOf(int building) =>
        input_ids.Contains(building) ? LaserObjType.In
        : output_ids.Contains(building) ? LaserObjType.Out
        : mirror_ids.Contains(building) ? LaserObjType.Column
        : block.FindIndex(it => it.block_id == building) switch { 0 => LaserObjType.BlockBlue, 1 => LaserObjType.BlockRed, _ => LaserObjType.None };

    /// <summary>Where it faces as long as nobody has turned it.</summary>
    public LaserDirect FacingOf(int building) => KindOf(building) switch
    {
        LaserObjType.In => Array.IndexOf(input_ids, building) == 0 ? LaserDirect.Forward : LaserDirect.Right,
        LaserObjType.Out => (LaserDirect)(Array.IndexOf(output_ids, building) + 1),
        LaserObjType.Column => (LaserDirect)(Array.IndexOf(mirror_ids, building) + 1),
        _ => LaserDirect.None,
    };

    [ProtoContract]
    public sealed class sub_block
    {
        [ProtoMember(1), RefersTo<MapBuildingConfig>] public int block_id { get; set; }
        [ProtoMember(2)] public int count { get; set; }
    }
}

[ProtoContract]
public sealed class LaserList : IRowList<LaserConfig>
{
    [ProtoMember(1)] public List<LaserConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(LaserList))]
partial class TableModel;
