using Player;
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A daily present. They come in series, one after the other; the last one is repeated.</summary>
[ProtoContract]
public sealed class SignInConfig : TableRow<int, SignInConfig, SignInList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int loop_id { get; set; }
    [ProtoMember(3, IsPacked = true), Goods] public int[] reward_ids { get; set; } = [];
    [ProtoMember(4, IsPacked = true), ParallelTo(nameof(reward_ids))] public int[] reward_nums { get; set; } = [];
    [ProtoMember(5)] public int is_special { get; set; }

    public override int Key => id;

    public IEnumerable<StructIDNum> Contents => reward_ids.Zip(reward_nums, static (id, count) => new StructIDNum { ItemId = id, ItemNum = count });

    /// <summary>The days of a series, in their order.</summary>
    public static List<SignInConfig> DaysOf(int loop, IEnumerable<SignInConfig> rows) => [.. rows.Where(it => it.loop_id == loop).OrderBy(static it => it.id)];
}

[ProtoContract]
public sealed class SignInList : IRowList<SignInConfig>
{
    [ProtoMember(1)] public List<SignInConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(SignInList))]
partial class TableModel;
