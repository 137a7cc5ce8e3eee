using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A plain item. Ids from 20000 on are buildings and from 80000 on chests: those have tables of their own.</summary>
[ProtoContract]
public sealed class ItemConfig : TableRow<int, ItemConfig, ItemList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), TextKey("item.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(3), Asset("itemicon", "{0}")] public List<string> icon { get; set; } = [];
    [ProtoMember(4), TextKey("item.desc.{0}")] public string desc { get; set; } = "";
    [ProtoMember(5)] public int order { get; set; }    // higher values come first in the bag
    [ProtoMember(6)] public int type { get; set; }    // 1-4 and 12 are pages of the bag, 6 rift key, 8 avatar, 9 medal
    [ProtoMember(7)] public int unlock { get; set; }    // player level
    [ProtoMember(8)] public int level { get; set; }    // gems for one; 0: not for sale
    [ProtoMember(9)] public int sell_price { get; set; }    // gold; 0: cannot be sold
    [ProtoMember(10)] public int energy_value { get; set; }    // what furnaces and the wishing pond count it for
    [ProtoMember(11)] public int power_value { get; set; }    // energy it restores
    [ProtoMember(13)] public int cost_gold { get; set; }    // as an ingredient it is paid in gold instead of taken from the bag
    [ProtoMember(14)] public int spe_collect_counter { get; set; }    // picture beside it in the special collections
    [ProtoMember(15), Asset] public List<string> photo_image { get; set; } = [];    // the bag shows this photo instead of the tips
    [ProtoMember(16), TextKey] public string details { get; set; } = "";    // the bag shows this text instead of the tips

    /// <summary>Type of what is made of other things.</summary>
    public const int MadeGoods = 12;

    public override int Key => id;

    public static bool CheckSelf() => SelfCheck.AnyFails(config.Values, row => SelfCheck.LacksIcon(row.id, row.icon, "Item"));
}

[ProtoContract]
public sealed class ItemList : IRowList<ItemConfig>
{
    [ProtoMember(1)] public List<ItemConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ItemList))]
partial class TableModel;
