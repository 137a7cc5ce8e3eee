using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>The presents of an event, one a day.</summary>
[ProtoContract]
public sealed class ActivitySignInConfig : TableRow<int, ActivitySignInConfig, ActivitySignInList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(4, IsPacked = true), RefersTo<ActivitySignInItemConfig>] public int[] sign_days { get; set; } = [];    // one for each day; the last is the great one

    /// <summary>Of the player, from which on they come.</summary>
    public const int Level = 9;

    public override int Key => id;
}

[ProtoContract]
public sealed class ActivitySignInList : IRowList<ActivitySignInConfig>
{
    [ProtoMember(1)] public List<ActivitySignInConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ActivitySignInList))]
partial class TableModel;
