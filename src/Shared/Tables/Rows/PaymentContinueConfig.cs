using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A triple gift: its packs, and what there is for who takes all of them.</summary>
[ProtoContract]
public sealed class PaymentContinueConfig : TableRow<int, PaymentContinueConfig, PaymentContinueList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2, IsPacked = true), RefersTo<PaymentConfig>] public int[] packs { get; set; } = [];    // three
    [ProtoMember(7), Goods] public int item_id { get; set; }
    [ProtoMember(8)] public int item_num { get; set; }
    [ProtoMember(9), TextKey] public string title { get; set; } = "";
    [ProtoMember(10), TextKey] public string desc { get; set; } = "";
    [ProtoMember(11), Asset] public List<string> picture { get; set; } = [];    // each pack has a third of it on its back

    /// <summary>The place of the pack that costs nothing.</summary>
    public const int Free = 1;

    public override int Key => id;
}

[ProtoContract]
public sealed class PaymentContinueList : IRowList<PaymentContinueConfig>
{
    [ProtoMember(1)] public List<PaymentContinueConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(PaymentContinueList))]
partial class TableModel;
