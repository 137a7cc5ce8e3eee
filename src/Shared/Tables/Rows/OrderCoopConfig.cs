using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A task that members of a cooperative can take from its board.</summary>
[ProtoContract]
public sealed class OrderCoopConfig : TableRow<int, OrderCoopConfig, OrderCoopList>
{
    [ProtoMember(1)] public int id { get; set; }
    // 1 make, 2 collect from animals, 3 harvest, 4 fill orders, 5 fill ships, 6 clear, 7 send trains, 8 sail to islands, 9 help members
    [ProtoMember(2)] public int type { get; set; }
    [ProtoMember(3), RefersTo<ItemConfig, MapBuildingConfig>] public int target_id { get; set; }    // an item for 1-3, a building for the others
    [ProtoMember(4)] public int target_num { get; set; }
    [ProtoMember(5)] public int points { get; set; }    // for the cooperative
    [ProtoMember(6)] public int coin { get; set; }    // for the member
    [ProtoMember(7)] public int open_level { get; set; }
    [ProtoMember(8)] public int last_time { get; set; }    // minutes
    [ProtoMember(9), RefersTo<MapResourceConfig>] public int tmp_id { get; set; }    // what is to be cleared
    [ProtoMember(10), Holds<TaskGotoType>] public int goto_type { get; set; }
    [ProtoMember(11)] public int goto_param { get; set; }

    // PERF: cards ask for it whenever their list moves
    private string[]? icon;

    public override int Key => id;

    /// <inheritdoc cref="Errands.GoalOf"/>
    public (GoalKind Kind, int Target) Goal => Errands.GoalOf(type, target_id, tmp_id);

    /// <inheritdoc cref="Errands.Describe"/>
    public string? GetDesc() => Errands.Describe(type, target_id, tmp_id);

    /// <inheritdoc cref="Errands.IconOf"/>
    public string[] GetIcon() => icon ??= Errands.IconOf(type, target_id, tmp_id);
}

[ProtoContract]
public sealed class OrderCoopList : IRowList<OrderCoopConfig>
{
    [ProtoMember(1)] public List<OrderCoopConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(OrderCoopList))]
partial class TableModel;
