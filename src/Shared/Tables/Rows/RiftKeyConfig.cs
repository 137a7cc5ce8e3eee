using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A key to the rift; its id is that of its item.</summary>
[ProtoContract]
public sealed class RiftKeyConfig : TableRow<int, RiftKeyConfig, RiftKeyList>
{
    [ProtoMember(1), RefersTo<ItemConfig>] public int id { get; set; }
    [ProtoMember(4), TextKey("item.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(7), RefersTo<ItemConfig>] public int price_id { get; set; }    // gems or gold
    [ProtoMember(8)] public int price_num { get; set; }
    [ProtoMember(9)] public int refresh_time { get; set; }    // seconds until it washes up at the gate
    [ProtoMember(10)] public List<sub_rare_res> rare_res { get; set; } = [];
    [ProtoMember(11)] public int limited_time { get; set; }    // seconds in which the limited reward can be earned
    [ProtoMember(12)] public List<sub_limited_reward> limited_reward { get; set; } = [];

    public override int Key => id;

    [ProtoContract]
    public sealed class sub_rare_res
    {
        [ProtoMember(1)] public int type { get; set; }    // of resources
        [ProtoMember(2)] public int ratio { get; set; }    // it is so many times as likely more than any other type
        [ProtoMember(3)] public int min_ratio { get; set; }
    }

    [ProtoContract]
    public sealed class sub_limited_reward
    {
        [ProtoMember(1), Goods] public int id { get; set; }
        [ProtoMember(2)] public int num { get; set; }
    }
}

[ProtoContract]
public sealed class RiftKeyList : IRowList<RiftKeyConfig>
{
    [ProtoMember(1)] public List<RiftKeyConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(RiftKeyList))]
partial class TableModel;
