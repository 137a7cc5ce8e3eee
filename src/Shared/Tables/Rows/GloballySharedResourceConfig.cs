using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A building to which everybody brings something. Its key is the building's row.</summary>
[ProtoContract]
public sealed class GloballySharedResourceConfig : TableRow<int, GloballySharedResourceConfig, GloballySharedResourceList>
{
    [ProtoMember(1), RefersTo<MapBuildingConfig>] public int id { get; set; }
    [ProtoMember(2), RefersTo<ItemConfig>] public int cost_id { get; set; }    // what is brought
    [ProtoMember(3, IsPacked = true)] public int[] cost_num { get; set; } = [];    // the progress at which each step is reached
    [ProtoMember(4)] public List<sub_rewards> rewards { get; set; } = [];    // by step
    [ProtoMember(5)] public List<sub_icon> icon { get; set; } = [];    // by the number of steps reached

    /// <summary>Pieces that one tap hands over.</summary>
    public const int Handful = 5;

    public override int Key => id;

    /// <summary>How many steps are reached.</summary>
    public int StageAt(int progress) => Array.FindLastIndex(cost_num, it => it <= progress) + 1;

    [ProtoContract]
    public sealed class sub_rewards
    {
        [ProtoMember(1), Goods] public int id { get; set; }
        [ProtoMember(2)] public int num { get; set; }
    }

    [ProtoContract]
    public sealed class sub_icon
    {
        [ProtoMember(1)] public string bundle_name { get; set; } = "";
        [ProtoMember(2)] public string asset_name { get; set; } = "";
    }
}

[ProtoContract]
public sealed class GloballySharedResourceList : IRowList<GloballySharedResourceConfig>
{
    [ProtoMember(1)] public List<GloballySharedResourceConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(GloballySharedResourceList))]
partial class TableModel;
