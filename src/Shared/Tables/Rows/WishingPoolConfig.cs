using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A pond that takes things for a wish, and what it gives for them. Its key is the building's row.</summary>
[ProtoContract]
public sealed class WishingPoolConfig : TableRow<int, WishingPoolConfig, WishingPoolList>
{
    [ProtoMember(1), RefersTo<MapBuildingConfig>] public int id { get; set; }
    [ProtoMember(2)] public int bg { get; set; }
    [ProtoMember(3, IsPacked = true), RefersTo<ItemConfig>(Required = true)] public int[] cost_ids { get; set; } = [];    // what it takes; the first one stands for it
    [ProtoMember(4, IsPacked = true), RefersTo<ItemConfig>, ParallelTo(nameof(cost_ids))] public int[] under_ids { get; set; } = [];    // how that looks on its ground
    [ProtoMember(5)] public int cost_count { get; set; }    // things for one wish
    [ProtoMember(6, IsPacked = true)] public int[] normal_rewards_needs { get; set; } = [];    // the worth from which each treasure comes up, and the worth at which the last one ends
    [ProtoMember(7, IsPacked = true), RefersTo<OrderRewardConfig>, ParallelTo(nameof(wish_count_ids))] public int[] normal_rewards { get; set; } = [];    // by treasure; 0: a piece of the pond's set
    [ProtoMember(8, IsPacked = true), Goods] public int[] wish_count_ids { get; set; } = [];    // what is seen of each treasure
    [ProtoMember(9, IsPacked = true)] public int[] wish_count { get; set; } = [];    // wishes for each gift
    [ProtoMember(10)] public List<sub_wish_count_rewards> wish_count_rewards { get; set; } = [];
    [ProtoMember(11, IsPacked = true)] public int[] egg_needs { get; set; } = [];    // a worth that brings up something else when it is met exactly
    [ProtoMember(12, IsPacked = true), RefersTo<OrderRewardConfig>(Required = true), ParallelTo(nameof(egg_needs))] public int[] egg_rewards { get; set; } = [];
    [ProtoMember(13, IsPacked = true), Goods, ParallelTo(nameof(egg_needs))] public int[] egg_ids { get; set; } = [];    // what is seen of that

    public override int Key => id;

    /// <summary>What a wish brings up.</summary>
    /// <param name="worth">of all that was thrown in; outside all bands it is the last treasure</param>
    /// <returns>what is seen of it, and a bundle of rewards: 0 for a piece of the pond's set</returns>
    public (int Picture, int Reward) TreasureFor(int worth)
    {
        int band = Array.FindLastIndex(normal_rewards_needs, it => it <= worth), last = wish_count_ids.Length - 1;
        if (band < 0 || band > last) band = last;
        var (picture, reward) = (wish_count_ids[band] != 0 ? wish_count_ids[band] : wish_count_ids[last], normal_rewards.ElementAtOrDefault(band));
        int egg = Array.IndexOf(egg_needs, worth);
        return egg < 0 ? (picture, reward) : (egg_ids[egg] != 0 ? egg_ids[egg] : picture, egg_rewards.ElementAtOrDefault(egg));
    }

    /// <summary>How many gifts the pond has given out by now, taken or not.</summary>
    public int GiftsAt(int wishes) => Array.FindLastIndex(wish_count, it => it <= wishes) + 1;

    [ProtoContract]
    public sealed class sub_wish_count_rewards
    {
        [ProtoMember(1), Goods] public int reward_id { get; set; }
        [ProtoMember(2)] public int num { get; set; }
    }
}

[ProtoContract]
public sealed class WishingPoolList : IRowList<WishingPoolConfig>
{
    [ProtoMember(1)] public List<WishingPoolConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(WishingPoolList))]
partial class TableModel;
