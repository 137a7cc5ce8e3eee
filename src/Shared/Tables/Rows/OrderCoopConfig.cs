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

    public override int Key => id;

    /// <summary>What is to be done, in the player's language; null for a kind that nobody knows.</summary>
    public string? GetDesc() => type switch
    {
        1 when TableHost.MakerOf(target_id) is { } maker => Text("complete.description.composite", maker.name, Item.name),
        1 => "产出错误",
        2 or 3 => Text("complete.description.output", Item.name),
        4 => Text("complete.description.order"),
        5 => Text("complete.description.shiporder"),
        6 => Text("complete.description.collection", Resource.name),
        7 => Text("co-op_activities.127"),
        8 => Text("co-op_activities.129"),
        9 => Text("co-op_activities.128"),
        _ => null,
    };

    /// <summary>Bundle and asset of the picture that stands for it.</summary>
    public string[] GetIcon() => type switch
    {
        >= 1 and <= 3 => [.. Item.icon],
        6 => [.. Resource.icon],
        >= 4 and <= 9 => [.. MapBuildingConfig.GetRow(target_id)!.icon],
        _ => ["itemicon", "555"],
    };

    private ItemConfig Item => ItemConfig.GetRow(target_id)!;

    private MapResourceConfig Resource => MapResourceConfig.GetRow(tmp_id)!;

    /// <param name="names">keys of texts as well</param>
    private static string Text(string key, params string[] names) => TableHost.Text(key, Array.ConvertAll(names, static it => TableHost.Text(it, [])));
}

[ProtoContract]
public sealed class OrderCoopList : IRowList<OrderCoopConfig>
{
    [ProtoMember(1)] public List<OrderCoopConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(OrderCoopList))]
partial class TableModel;
