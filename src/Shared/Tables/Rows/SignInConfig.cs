using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A day of the daily sign-in.</summary>
[ProtoContract]
public sealed class SignInConfig : TableRow<int, SignInConfig, SignInList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int loop_id { get; set; }
    [ProtoMember(3, IsPacked = true), Goods] public int[] reward_ids { get; set; } = [];
    [ProtoMember(4, IsPacked = true), ParallelTo(nameof(reward_ids))] public int[] reward_nums { get; set; } = [];
    [ProtoMember(5)] public int is_special { get; set; }

    public override int Key => id;
}

[ProtoContract]
public sealed class SignInList : IRowList<SignInConfig>
{
    [ProtoMember(1)] public List<SignInConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(SignInList))]
partial class TableModel;
