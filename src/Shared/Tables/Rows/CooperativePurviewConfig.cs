using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What a post in a cooperative allows; 1 is yes. Post 4 is that of players who are in none.</summary>
[ProtoContract]
public sealed class CooperativePurviewConfig : TableRow<int, CooperativePurviewConfig, CooperativePurviewList>
{
    [ProtoMember(1)] public int id { get; set; }
    // posts of those whom it may promote, and send away
    [ProtoMember(2, IsPacked = true), RefersTo<CooperativePurviewConfig>] public int[] appoint { get; set; } = [];
    [ProtoMember(3, IsPacked = true), RefersTo<CooperativePurviewConfig>] public int[] kick_out { get; set; } = [];
    [ProtoMember(4)] public int invite_and_agaree { get; set; }
    [ProtoMember(5)] public int modify_announcement { get; set; }
    [ProtoMember(6)] public int send_all_mail { get; set; }
    [ProtoMember(7)] public int modify_status { get; set; }
    [ProtoMember(8)] public int modify_join_level { get; set; }
    [ProtoMember(9)] public int modify_lang { get; set; }
    [ProtoMember(10)] public int modify_avatar { get; set; }
    [ProtoMember(11)] public int reserve_task { get; set; }
    [ProtoMember(12)] public int statistics_display { get; set; }
    [ProtoMember(13)] public int delete_task { get; set; }
    [ProtoMember(14), TextKey] public string name { get; set; } = "";
    [ProtoMember(15), TextKey] public string desc { get; set; } = "";

    /// <summary>Whether there is any setting of the cooperative that it may change.</summary>
    public bool MayEdit => modify_announcement == 1 || modify_status == 1 || modify_join_level == 1 || modify_lang == 1 || modify_avatar == 1;

    public override int Key => id;
}

[ProtoContract]
public sealed class CooperativePurviewList : IRowList<CooperativePurviewConfig>
{
    [ProtoMember(1)] public List<CooperativePurviewConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(CooperativePurviewList))]
partial class TableModel;
