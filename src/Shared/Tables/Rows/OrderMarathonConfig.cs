using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>An order of a marathon: it has to be full before its time is over.</summary>
[ProtoContract]
public sealed class OrderMarathonConfig : TableRow<int, OrderMarathonConfig, OrderMarathonList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), Holds<typeEnum>] public int type { get; set; }
    [ProtoMember(3), RefersTo<ItemConfig, MapBuildingConfig>] public int target_id { get; set; }    // an item for the first three types, a building for the others
    [ProtoMember(4)] public int target_num { get; set; }
    [ProtoMember(5)] public int points { get; set; }
    [ProtoMember(8)] public int last_time { get; set; }    // minutes
    [ProtoMember(9), RefersTo<MapResourceConfig>] public int tmp_id { get; set; }    // what is to be cleared
    [ProtoMember(10), Holds<TaskGotoType>] public int goto_type { get; set; }
    [ProtoMember(11)] public int goto_param { get; set; }

    public override int Key => id;

    /// <inheritdoc cref="Errands.GoalOf"/>
    public (GoalKind Kind, int Target) Goal => Errands.GoalOf(type, target_id, tmp_id);

    /// <inheritdoc cref="Errands.Describe"/>
    public string? GetDesc() => Errands.Describe(type, target_id, tmp_id);

    /// <inheritdoc cref="Errands.IconOf"/>
    public string[] GetIcon() => Errands.IconOf(type, target_id, tmp_id);

    public enum typeEnum { compose = 1, animal = 2, crops = 3, order_board = 4, merchant_ship = 5, mine = 6, island = 8 }
}

[ProtoContract]
public sealed class OrderMarathonList : IRowList<OrderMarathonConfig>
{
    [ProtoMember(1)] public List<OrderMarathonConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(OrderMarathonList))]
partial class TableModel;
