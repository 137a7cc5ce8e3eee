using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(GlobalAd))]
[ProtoSerializable(typeof(GlobalAdWatchCount))]
[ProtoSerializable(typeof(ADInfo))]
[ProtoSerializable(typeof(AdvertHistory))]
partial class MessageModel;

/// <summary>Where in the game an advert can be watched for a good turn.</summary>
public enum AdsUIType
{
    None = 0,
    ComposeSpeed = 1,
    ComposeQueue = 2,
    OrderBoard = 3,
    MrathonOrderBoard = 4,
    BusinessmanMarket = 5,
    Power = 6,
    Worker = 7,
    Maze = 8,
    TradeShip = 9,
    Railway = 10,
    Island = 11,
}

public enum AdsStatusType
{
    None = 0,
    Activate = 1,
    HaveToWatch = 2,
}

/// <summary>The one advert that is on offer.</summary>
[ProtoContract]
public sealed class GlobalAd : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>An <see cref="AdsUIType"/>.</summary>
    [ProtoMember(2)] public int AdType { get; set; }

    [ProtoMember(3)] public int Expiration { get; set; }

    /// <summary>An <see cref="AdsStatusType"/>.</summary>
    [ProtoMember(4)] public int GlobalAdStatus { get; set; }

    /// <summary>What it is for: a building, an order, a train; 0 where the place says it all.</summary>
    [ProtoMember(5)] public int BuildingId { get; set; }
}

/// <summary>How many adverts the player may still watch.</summary>
[ProtoContract]
public sealed class GlobalAdWatchCount : Extensible
{
    [ProtoMember(1)] public List<GlobalAdWatchCountItem> GlobalAdWatchCountItems { get; } = [];
}

[ProtoContract]
public sealed class GlobalAdWatchCountItem : Extensible
{
    /// <summary>An <see cref="AdsUIType"/>; 0 = all together.</summary>
    [ProtoMember(1)] public int AdType { get; set; }

    [ProtoMember(2)] public int WatchCount { get; set; }
}

/// <summary>The gift on the main menu that an advert opens.</summary>
[ProtoContract]
public sealed class ADInfo : Extensible
{
    /// <summary>It has just come.</summary>
    [ProtoMember(1)] public bool IsNew { get; set; }

    [ProtoMember(2)] public int EndTime { get; set; }
}

/// <summary>What only the server knows of a player's adverts: when the next may come.</summary>
[ProtoContract]
public sealed class AdvertHistory : Extensible
{
    /// <summary>Seconds of play since the last offer.</summary>
    [ProtoMember(1)] public int Played { get; set; }

    /// <summary>When the player last did something.</summary>
    [ProtoMember(2)] public int SeenTime { get; set; }

    /// <summary>The day that the offers are counted for.</summary>
    [ProtoMember(3)] public int Day { get; set; }

    /// <summary>When the last gift came.</summary>
    [ProtoMember(4)] public int GiftTime { get; set; }
}
