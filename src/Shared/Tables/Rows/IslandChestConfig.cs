/*
 * Describes drifting sea chests: how they look, where and how often they come, what they cost and
 * what may be inside. Contents are not stored here but as ids of OrderRewardConfig rows. Positions
 * and costs are small nested messages with their own field numbering.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A chest that drifts on the sea between the islands.</summary>
[ProtoContract]
public sealed class IslandChestConfig : TableRow<int, IslandChestConfig, IslandChestList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int kind { get; set; }
    [ProtoMember(3), Asset] public List<string> res { get; set; } = [];
    [ProtoMember(4), Asset("itemicon", "seachest{0}")] public List<string> icon { get; set; } = [];
    [ProtoMember(5)] public List<sub_position> position { get; set; } = [];
    /// <summary>
    /// The field numbers jump from 5 to 8. Protobuf matches data by these numbers, so they must
    /// stay as they are when members are moved or added.
    /// </summary>
    [ProtoMember(8)] public int interval { get; set; }    // seconds after which it comes again
    [ProtoMember(9)] public int max { get; set; }    // times a day
    [ProtoMember(10)] public List<sub_cost> cost { get; set; } = [];
    [ProtoMember(11, IsPacked = true), RefersTo<OrderRewardConfig>] public int[] reward { get; set; } = [];    // one of them is in it

    public override int Key => id;

    [ProtoContract]
    public sealed class sub_position
    {
        [ProtoMember(1)] public int x { get; set; }
        [ProtoMember(2)] public int y { get; set; }
    }

    [ProtoContract]
    public sealed class sub_cost
    {
        /// <summary>
        /// Restricted to ItemConfig ids, unlike the unlock costs of islands, which are marked
        /// Goods.
        /// </summary>
        [ProtoMember(1), RefersTo<ItemConfig>] public int id { get; set; }
        [ProtoMember(2)] public int num { get; set; }
    }
}

[ProtoContract]
public sealed class IslandChestList : IRowList<IslandChestConfig>
{
    [ProtoMember(1)] public List<IslandChestConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(IslandChestList))]
partial class TableModel;
