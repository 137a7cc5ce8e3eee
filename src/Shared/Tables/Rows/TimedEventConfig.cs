using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>Something that comes round every four weeks: the <see cref="Calendar"/> knows when, and the calendar's window tells of it.</summary>
[ProtoContract]
public sealed class TimedEventConfig : TableRow<int, TimedEventConfig, TimedEventList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int first_week { get; set; }    // of the four, 0 to 3
    [ProtoMember(15)] public int first_day { get; set; }    // of that week, 0 = Monday
    [ProtoMember(3)] public int weeks { get; set; }   // that it lasts, 1 to 4
    [ProtoMember(16)] public int level { get; set; }    // nobody hears of it before they have reached it
    [ProtoMember(4), RefersTo<MapConfig>] public int map_id { get; set; }    // open meanwhile; the next time nobody has been there yet
    [ProtoMember(5), RefersTo<RankActivityConfig>] public int rank_activity_id { get; set; }    // the contest that goes with it
    [ProtoMember(6)] public int closed { get; set; }    // 1: nobody can play it yet, and nobody hears of it
    [ProtoMember(7), Asset] public List<string> picture { get; set; } = [];
    [ProtoMember(8), TextKey("event.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(9), TextKey("event.preview.{0}")] public string preview { get; set; } = "";    // before it begins
    [ProtoMember(10)] public List<sub_detail> details { get; set; } = [];    // what there is to do, once it has begun

    [ProtoMember(11), RefersTo<ActivitySignInConfig>] public int sign_in_id { get; set; }    // the presents that go with it, one a day
    [ProtoMember(12), RefersTo<PiggyBankConfig>] public int piggy_bank_id { get; set; }    // the bank that fills meanwhile
    [ProtoMember(13), RefersTo<PaymentContinueConfig>] public int triple_gift_id { get; set; }    // the packs that are on offer meanwhile
    [ProtoMember(14, IsPacked = true), RefersTo<ItemRecycleConfig>] public int[] leftovers { get; set; } = [];    // swapped when it is over

    public override int Key => id;

    [ProtoContract]
    public sealed class sub_detail
    {
        [ProtoMember(1), Asset] public List<string> icon { get; set; } = [];
        [ProtoMember(2), TextKey] public string text { get; set; } = "";
        [ProtoMember(3), RefersTo<MapConfig>] public int map_id { get; set; }    // where it leads
        [ProtoMember(4), RefersTo<ActivityCalendarIDConfig>] public int view_id { get; set; }    // or what it opens
        [ProtoMember(5), Goods] public int reward_id { get; set; }    // what a tap on it tells of
    }
}

[ProtoContract]
public sealed class TimedEventList : IRowList<TimedEventConfig>
{
    [ProtoMember(1)] public List<TimedEventConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(TimedEventList))]
partial class TableModel;
