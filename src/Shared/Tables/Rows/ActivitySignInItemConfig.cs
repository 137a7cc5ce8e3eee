/*
 * Lists what one day's present contains and offers it as StructIDNum pairs through Contents.
 * ActivitySignInConfig.sign_days points to these rows, one for each day.
 */
using Player;
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A present of an event.</summary>
[ProtoContract]
public sealed class ActivitySignInItemConfig : TableRow<int, ActivitySignInItemConfig, ActivitySignInItemList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), Asset] public List<string> icon { get; set; } = [];    // without one it looks like the first thing in it
    [ProtoMember(3)] public List<sub_rewards> rewards { get; set; } = [];
    [ProtoMember(4)] public int is_special { get; set; }

    public override int Key => id;

    /// <summary>
    /// Select is lazy: each pass over the result builds its StructIDNum values anew from rewards,
    /// so a change made to one is not found on the next pass. No rewards give an empty sequence,
    /// not null.
    /// </summary>
    public IEnumerable<StructIDNum> Contents => rewards.Select(static it => new StructIDNum { ItemId = it.id, ItemNum = it.num });

    [ProtoContract]
    public sealed class sub_rewards
    {
        [ProtoMember(1), Goods] public int id { get; set; }
        [ProtoMember(2)] public int num { get; set; }
    }
}

[ProtoContract]
public sealed class ActivitySignInItemList : IRowList<ActivitySignInItemConfig>
{
    [ProtoMember(1)] public List<ActivitySignInItemConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(ActivitySignInItemList))]
partial class TableModel;
