using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(AchievementList))]
[ProtoSerializable(typeof(ActivityAchievementList))]
partial class MessageModel;

/// <summary>Achievements: all of them, or those that have changed.</summary>
[ProtoContract]
public sealed class AchievementList : Extensible
{
    [ProtoMember(1)] public List<AchievementInfo> AchievementInfoes { get; } = [];
}

[ProtoContract]
public sealed class AchievementInfo : Extensible
{
    [ProtoMember(1)] public int AchId { get; set; }
    [ProtoMember(2)] public int Progress { get; set; }

    /// <summary>How many stages have been claimed, and so also the place of the next one.</summary>
    [ProtoMember(3)] public int ClaimedStage { get; set; }
}

/// <summary>Sets of things that are found while an event runs.</summary>
[ProtoContract]
public sealed class ActivityAchievementList : Extensible
{
    [ProtoMember(1)] public List<ActivityAchievementInfo> ActivityAchievementInfoes { get; } = [];
}

[ProtoContract]
public sealed class ActivityAchievementInfo : Extensible
{
    [ProtoMember(1)] public int MapId { get; set; }

    /// <summary>The contest that the set belongs to; 0 = the map itself.</summary>
    [ProtoMember(2)] public int ActId { get; set; }

    /// <summary>What has been found, and other prizes of the event that are worth coins the next time; null = nothing yet.</summary>
    [ProtoMember(3, IsPacked = true)] public int[]? GotItems { get; set; }

    [ProtoMember(4)] public bool ClaimedReward { get; set; }

    /// <summary>0 = as the map's row says.</summary>
    [ProtoMember(5)] public int StartTime { get; set; }

    public bool IsOfMap(int mapId) => ActId == 0 && MapId == mapId;

    public bool Has(int item) => GotItems != null && Array.IndexOf(GotItems, item) >= 0;

    /// <param name="set">What there is to be found.</param>
    public bool CanClaim(int[] set) => !ClaimedReward && set.Length > 0 && Array.TrueForAll(set, Has);
}
