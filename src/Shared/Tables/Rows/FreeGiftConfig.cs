using Player;
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What the daily gift holds, by the day of the week: 1 is Monday.</summary>
[ProtoContract]
public sealed class FreeGiftConfig : TableRow<int, FreeGiftConfig, FreeGiftList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2, IsPacked = true), Goods] public int[] reward_ids { get; set; } = [];
    [ProtoMember(3, IsPacked = true), ParallelTo(nameof(reward_ids))] public int[] reward_nums { get; set; } = [];

    /// <summary>Of the player, from which on it comes.</summary>
    public const int Level = 7;

    public override int Key => id;

    public IEnumerable<StructIDNum> Contents => reward_ids.Zip(reward_nums, static (id, count) => new StructIDNum { ItemId = id, ItemNum = count });
}

[ProtoContract]
public sealed class FreeGiftList : IRowList<FreeGiftConfig>
{
    [ProtoMember(1)] public List<FreeGiftConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(FreeGiftList))]
partial class TableModel;
