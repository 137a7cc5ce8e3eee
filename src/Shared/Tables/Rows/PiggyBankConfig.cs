using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A piggy bank: what it saves, for which deeds, and what opens it.</summary>
[ProtoContract]
public sealed class PiggyBankConfig : TableRow<int, PiggyBankConfig, PiggyBankList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), TextKey] public string name_i18n { get; set; } = "";
    [ProtoMember(3), RefersTo<PaymentConfig>(Required = true)] public int payGoodsId { get; set; }
    [ProtoMember(4), RefersTo<ItemConfig>] public int rewardId { get; set; }    // 0: gems
    [ProtoMember(5, IsPacked = true)] public int[] progress { get; set; } = [];    // from how many on it can be opened, and how many it holds
    [ProtoMember(7)] public int power_step { get; set; }    // energy spent for one of them
    [ProtoMember(8)] public int order_board_step { get; set; }    // how many an order brings
    [ProtoMember(9)] public int order_train_step { get; set; }
    [ProtoMember(10)] public int order_ship_step { get; set; }

    public override int Key => id;

    public int Min => progress[0];
    public int Max => progress[1];

    /// <summary>What is in it.</summary>
    public int SavedItem => rewardId == 0 ? ItemIds.Gem : rewardId;
}

[ProtoContract]
public sealed class PiggyBankList : IRowList<PiggyBankConfig>
{
    [ProtoMember(1)] public List<PiggyBankConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(PiggyBankList))]
partial class TableModel;
